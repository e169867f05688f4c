export const INSTALLATION_STEPS = { DOWNLOAD: 1, IMPORT: 2, DOWNLOAD_IMAGES: 3 } as const;

/** Each value is the message of the error and the key of the text that the user sees. */
export const INSTALLATION_ERRORS = {
  NO_INTERNET: 'installation_error_internet',
  DOWNLOAD: 'installation_error',
  GENERAL: 'installation_error_general',
  SERVER_TIMEOUT: 'installation_error_servertimeout',
  INSTALLING_DATA: 'installation_error_data',
  DOWNLOADING_IMAGES: 'installation_error_imagetimeout',
  CANCELED_BY_USER: 'installation_error_canceled_by_user',
} as const;

export type InstallationStep = (typeof INSTALLATION_STEPS)[keyof typeof INSTALLATION_STEPS];
