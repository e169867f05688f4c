import { openUrl } from '../../../platform/pages/openUrl';

/** How a member can be reached besides the app. */
export type ContactRecord = {
  email?: string | null;
  phone?: string | null;
  phoneCode?: string | number | null;
};

/** A device without a phone or a mail program does nothing. */
const open = (address: string) => void openUrl(address).catch(() => undefined);

export const callNumber = (number: string) => open(`tel:${number.replace(/\s/g, '')}`);

export const writeMail = (email: string) =>
  open(`mailto:${encodeURIComponent(email).replace('%40', '@')}?subject=&body=`);

/** Code and number with a blank between them; "" when there is neither. */
export const phoneText = ({ phoneCode, phone }: ContactRecord) =>
  [phoneCode, phone]
    .map((part) => String(part ?? '').trim())
    .filter(Boolean)
    .join(' ');
