import document from '../../../.build/config.json';
import type { settings } from '../../../scripts/customers/settings.mjs';

/** Older builds write their switches as texts. */
export type Switch = boolean | 'true' | 'false';

export type StringEntry = { default?: unknown; [locale: string]: unknown };

/** Kinds of settings that aren't texts. */
type Kinds = { flag: boolean; switch: Switch; hosts: string[]; number: number | string };

/** The value of a setting as its description says. */
type Value<Setting> = Setting extends { members: infer Members }
  ? Group<Members>
  : Setting extends { each: infer Each }
    ? Record<string, Value<Each>>
    : Setting extends { is: infer Kind extends keyof Kinds }
      ? Kinds[Kind]
      : string;

type Group<Members> = {
  -readonly [
    Name in keyof Members as Members[Name] extends { optional: true } ? never : Name
  ]: Value<Members[Name]>;
} & {
  -readonly [
    Name in keyof Members as Members[Name] extends { optional: true } ? Name : never
  ]?: Value<Members[Name]>;
};

/** The customer's settings, with their texts beside the other properties, and what the build step adds. */
export type BuildConfig = Value<typeof settings> & {
  hasLinkService: boolean;
  screenshotting?: { ios?: boolean; android?: boolean };
};

/** What the build step wrote for the chosen customer. */
export const buildConfig = document as unknown as BuildConfig;
