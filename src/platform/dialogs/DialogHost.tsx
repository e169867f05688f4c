/*
 * Shows the first dialog of the queue, and the next one only when that has left. An answer first
 * sets `open` to false, which starts the way out; `onHidden` then removes the dialog from the
 * queue, and the host draws its successor.
 */
import { useState, useSyncExternalStore } from 'react';
import { ActionSheetPanel, AlertPanel } from './DialogPanels';
import { dialogQueue, type Dialog } from './dialogQueue';
import { Overlay } from './Overlay';

/** Draws every alert, question and action sheet. `tintColor` must be readable on white. */
export function DialogHost({ tintColor = '#0960a0' }: { tintColor?: string }) {
  const dialog = useSyncExternalStore(dialogQueue.subscribe, dialogQueue.first, dialogQueue.first);
  // The key gives each dialog a state of its own. Without it the next one would take over `open`
  // as false and stay hidden.
  return dialog ? <DialogView key={dialog.id} dialog={dialog} tintColor={tintColor} /> : null;
}

function DialogView({ dialog, tintColor }: { dialog: Dialog; tintColor: string }) {
  const [open, setOpen] = useState(true);
  const close = (answer?: () => void) => {
    // The panel can still be tapped while it moves out; a dialog that is closed already takes no
    // second answer.
    if (!open) return;
    setOpen(false);
    answer?.();
  };
  const leave = leaveAction(dialog);
  return (
    <Overlay
      visible={open}
      placement={dialog.kind === 'sheet' ? 'bottom' : 'center'}
      label={dialog.title || (dialog.kind === 'alert' ? dialog.message : undefined)}
      onRequestClose={leave && (() => close(leave))}
      onHidden={() => dialogQueue.remove(dialog.id)}
    >
      {dialog.kind === 'alert' ? (
        <AlertPanel alert={dialog} tintColor={tintColor} close={close} />
      ) : (
        <ActionSheetPanel sheet={dialog} tintColor={tintColor} close={close} />
      )}
    </Overlay>
  );
}

// What a tap outside, Escape or the back button does; nothing where an answer is needed.
function leaveAction(dialog: Dialog): (() => void) | undefined {
  if (dialog.kind === 'sheet') {
    const { cancelButtonIndex: index, onSelect } = dialog;
    return index === undefined ? () => undefined : () => onSelect(index);
  }
  const { buttons, cancelable, onDismiss } = dialog;
  if (cancelable) return () => onDismiss?.();
  // A single button is the way out whatever its style. Two buttons of which none is a cancel give
  // undefined, so the overlay gets no `onRequestClose`.
  const cancel = buttons.length === 1 ? buttons[0] : buttons.find((b) => b.style === 'cancel');
  return cancel && (() => cancel.onPress?.());
}
