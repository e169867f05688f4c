/** Shows a notification of the browser's. Answers false where a page may not. */
export function showNotification(id: string, text: string, onClick: () => void): boolean {
  try {
    if (Notification.permission !== 'granted') return false;
    const notification = new Notification(document.title, { body: text, tag: id });
    notification.onclick = () => {
      notification.close();
      window.focus();
      onClick();
    };
    return true;
  } catch {
    // Phones' browsers have the class but let no page use it.
    return false;
  }
}

/** Browsers hold it against pages that ask when the user has done nothing. */
export async function askForNotifications(): Promise<void> {
  if (!('Notification' in window) || Notification.permission !== 'default') return;
  if (navigator.userActivation?.isActive) await Notification.requestPermission();
}
