export const INSTALLATION_STEPS = { DOWNLOAD: 1, IMPORT: 2, DOWNLOAD_IMAGES: 3 } as const;

/** Each value is the message of the error and the key of the text that the user sees. */
export const INSTALLATION_ERRORS = {
  NO_INTERNET: 'installation_error_internet',
  DOWNLOAD: 'installation_error',
  GENERAL: 'installation_error_general',
  SERVER_TIMEOUT: 'installation_error_servertimeout',
  INSTALLING_DATA: 'installation_error_data',
  DOWNLOADING_IMAGES: 'installation_error_imagetimeout',
  NO_ROOM: 'notSavedMessage',
  CANCELED_BY_USER: 'installation_error_canceled_by_user',
} as const;

/** A failure that the user is told about: its message is the key of a text. */
export class InstallationError extends Error {}

export type InstallationStep = (typeof INSTALLATION_STEPS)[keyof typeof INSTALLATION_STEPS];

export type StepEntry = {
  step: InstallationStep;
  /** The part of the whole progress that it moves. */
  from: number;
  to: number;
  /** What the user is told when it fails. */
  error: string;
};

const { DOWNLOAD, IMPORT, DOWNLOAD_IMAGES } = INSTALLATION_STEPS;

/** In their order. What each does is in installationWork.ts. */
export const STEP_TABLE: readonly StepEntry[] = [
  { step: DOWNLOAD, from: 0.1, to: 0.5, error: INSTALLATION_ERRORS.DOWNLOAD },
  { step: IMPORT, from: 0.5, to: 0.75, error: INSTALLATION_ERRORS.INSTALLING_DATA },
  { step: DOWNLOAD_IMAGES, from: 0.75, to: 1, error: INSTALLATION_ERRORS.DOWNLOADING_IMAGES },
];
