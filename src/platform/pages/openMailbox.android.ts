import { startActivityAsync } from 'expo-intent-launcher';

/** The mail program stands beside this app, not over its screen. */
const NEW_TASK = 0x10000000;

/** Leads to the inbox; where there is no mail program, nowhere. */
export const openMailbox: (() => void) | undefined = () => {
  const program = { category: 'android.intent.category.APP_EMAIL', flags: NEW_TASK };
  startActivityAsync('android.intent.action.MAIN', program).catch(() => undefined);
};
