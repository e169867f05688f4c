import type { LiveObject } from '../../society/virtualSessions.ts';
import type { Demo } from '../../demo.ts';

/** What a moderator sees and does about one session, on its own page. */
export type LiveSection = {
  title: string;
  /** HTML, drawn again every second; what members have typed goes through `escape`. */
  html(demo: Demo, session: LiveObject): string;
  /** What the buttons do: `<form method="post" action="NAME">` runs the one of that name. */
  actions?: Record<
    string,
    (demo: Demo, session: LiveObject, fields: Record<string, string>) => void
  >;
  /** Drawn once, for what lives on the page itself, such as a camera. */
  isLasting?: boolean;
};
