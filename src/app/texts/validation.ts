const EMAIL =
  /^([^\s@"<>()[\]\\.,;:]+(\.[^\s@"<>()[\]\\.,;:]+)*|".+")@(\[\d{1,3}(\.\d{1,3}){3}\]|([a-z\d-]+\.)+[a-z]{2,})$/i;
const WEB_ADDRESS = /[a-z\d@:%._+~#=-]{1,256}\.[a-z\d()]{1,6}\b/i;

export const validateEmail = (text: string): boolean => EMAIL.test(text);

/** Looks for a name, a dot and an ending anywhere in the text. */
export const validateUrl = (text: string): boolean => WEB_ADDRESS.test(text);

export const validatePhoneCountryCode = (text: string): boolean =>
  /^(\+?\d{1,3}|\d{4})$/m.test(text);

export const validatePhoneNumber = (text: string): boolean => /^\d+$/.test(text);

export const checkIfStringNotEmpty = (text?: string | null): boolean => !!text && /\S/.test(text);

/** What comes out of a letter, or from a phone's keyboard, may have a space at its end. */
export const isSecret = (given: string, secret: string): boolean =>
  given === secret || given.trim() === secret;

export const stringStartsWithChar = (text: string | null | undefined, char: string): boolean =>
  !!text && text[0] === char;
