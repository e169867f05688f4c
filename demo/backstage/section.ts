import type { DemoState } from '../state.ts';
import type { Demo } from '../demo.ts';

/** What one feature shows on the backstage page. */
export type Section = {
  title: string;
  /** HTML; what members have typed goes through `escape`. `app` is the address of the web app. */
  html(state: DemoState, app: string): string;
  /** What the forms do: `<form method="post" action="/backstage/NAME">` runs the one of that name. */
  actions?: Record<string, (demo: Demo, fields: Record<string, string>) => void>;
};

export const escape = (text: string) =>
  text.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/"/g, '&quot;');
