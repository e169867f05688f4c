import { NativeModules } from 'react-native';

type SourceCode = { getConstants?(): { scriptURL?: string | null } };

const { scriptURL } = (NativeModules.SourceCode as SourceCode | undefined)?.getConstants?.() ?? {};

/** The host that serves a debug build its code. "" for all others: theirs is a file of their own. */
export const codeServer = /^https?:\/\/([^:/]+)/.exec(scriptURL ?? '')?.[1] ?? '';
