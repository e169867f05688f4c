/**
 * Browsers keep the open app as it was when a change can't be compiled: this says why. The development
 * server's client throws what is wrong, and calls this global name once a later change is in place.
 */
export function showCompileErrors(): void {
  const note = document.createElement('pre');
  note.style.cssText = `position: fixed; inset: 0 0 auto; z-index: 1; margin: 0; padding: 1em;
    background: white; white-space: pre-wrap; overflow-wrap: anywhere`;
  note.onclick = () => note.remove();
  addEventListener('error', ({ error }) => {
    if (error?.originalMessage === undefined) return;
    note.textContent = `${error.message}\n\nTap to close`;
    document.body.append(note);
  });
  Object.assign(globalThis, { __expo_dev_resetErrors: () => note.remove() });
}
