/** A browser on another computer than the servers' is not for debugging. */
export const codeServer = '';
