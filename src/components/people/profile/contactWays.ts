import { tryToOpenUrl } from '../../../platform/pages/tryToOpenUrl';

/** How a member can be reached besides the app. */
export type ContactRecord = {
  email?: string | null;
  phone?: string | null;
  phoneCode?: string | number | null;
};

export const callNumber = (number: string) => tryToOpenUrl(`tel:${number.replace(/\s/g, '')}`);

export const writeMail = (email: string) =>
  tryToOpenUrl(`mailto:${encodeURIComponent(email).replace('%40', '@')}?subject=&body=`);

/** "+33 1 99 00 47 11": without its sign a country's code would be dialled as part of the number. */
export const phoneText = ({ phoneCode, phone }: ContactRecord) =>
  [String(phoneCode ?? '').replace(/^\s*(?=\d)/, '+'), phone ?? '']
    .map((part) => part.trim())
    .filter(Boolean)
    .join(' ');
