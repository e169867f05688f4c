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

/** Code and number with a blank between them; "" when there is neither. */
export const phoneText = ({ phoneCode, phone }: ContactRecord) =>
  [phoneCode, phone]
    .map((part) => String(part ?? '').trim())
    .filter(Boolean)
    .join(' ');
