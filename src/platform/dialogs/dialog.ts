import {
  dialogQueue,
  type ActionSheetOptions,
  type AlertButton,
  type AlertOptions,
} from './dialogQueue';

export type { ActionSheetOptions, AlertButton, AlertOptions };

/** Shows a message and its buttons in the order given; without buttons an "OK". */
export function showAlert(
  title: string,
  message?: string,
  buttons?: AlertButton[],
  options?: AlertOptions,
): void {
  const given = buttons?.length ? buttons : [{ text: 'OK' }];
  dialogQueue.add({ kind: 'alert', title, message, buttons: given, ...options });
}

/** Calls `onSelect` with the index of the chosen option; leaving the sheet chooses its cancel entry. */
export function showActionSheet(
  options: ActionSheetOptions,
  onSelect: (index: number) => void,
): void {
  dialogQueue.add({ kind: 'sheet', ...options, onSelect });
}
