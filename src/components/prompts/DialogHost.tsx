/*
 * Shows the first dialog of a shared queue and takes it out once it is hidden, which lets the next
 * one appear. An answer closes the view first and then runs the caller's handler; removal waits
 * for the overlay's onHidden. Alerts go into a centred panel, sheets to the bottom edge, and both
 * share the same rules for leaving without a button.
 */
import { useState, useSyncExternalStore } from 'react';
import {
  dialogQueue,
  type Alert,
  type AlertButton,
  type Dialog,
} from '../../platform/dialogs/dialogQueue';
import { Overlay } from '../../platform/dialogs/Overlay';
import { ActionSheetPanel } from './ActionSheetPanel';
import { ModalPanel } from './ModalPanel';
import { PromptText } from './PromptText';
import { PromptButtons, type PromptButton } from './PromptButtons';

/** Draws every alert, question and action sheet, one after the other. */
export function DialogHost() {
  // The queue lives outside React, so requests made before this mounts are found on the first
  // render.
  const dialog = useSyncExternalStore(dialogQueue.subscribe, dialogQueue.first, dialogQueue.first);
  // The key gives the next dialog a fresh view; without it, open would still be false from the one
  // before.
  return dialog ? <DialogView key={dialog.id} dialog={dialog} /> : null;
}

function DialogView({ dialog }: { dialog: Dialog }) {
  const [open, setOpen] = useState(true);
  const close = (answer?: () => void) => {
    // A further press while the dialog is fading out must not answer again.
    if (!open) return;
    setOpen(false);
    answer?.();
  };
  const leave = leaveAction(dialog);
  const shared = {
    onRequestClose: leave && (() => close(leave)),
    // Removing it earlier would unmount the view before it has finished hiding.
    onHidden: () => dialogQueue.remove(dialog.id),
  };
  return dialog.kind === 'alert' ? (
    <ModalPanel
      {...shared}
      isVisible={open}
      label={dialog.title || dialog.message || ''}
      closesOutside
      letsBackThrough={dialog.leavesWithScreen}
    >
      <PromptText title={dialog.title} text={dialog.message} />
      <PromptButtons buttons={buttonsOf(dialog, close)} />
    </ModalPanel>
  ) : (
    <Overlay {...shared} visible={open} placement="bottom" label={dialog.title}>
      <ActionSheetPanel sheet={dialog} close={close} />
    </Overlay>
  );
}

const buttonsOf = ({ buttons }: Alert, close: (answer?: () => void) => void): PromptButton[] =>
  buttons.map((button, index) => ({
    title: button.text ?? 'OK',
    kind: kindOf(buttons, index),
    onPress: () => close(button.onPress),
  }));

/** The last answer that is no refusal is the one most people want; without a refusal all are equal. */
function kindOf(buttons: AlertButton[], index: number): PromptButton['kind'] {
  const { style, isPreferred } = buttons[index] ?? {};
  if (style === 'destructive') return 'destructive';
  if (isPreferred) return 'main';
  // Several buttons without a special style, such as "Yes" and "No", are a free choice, so neither
  // is stressed.
  const isChoice =
    buttons.length > 1 && buttons.every(({ style = 'default' }) => style === 'default');
  const main = buttons.findLastIndex(({ style }) => style !== 'cancel');
  // For Cancel and OK, main is 1 and OK stands out. If there are only refusals, findLastIndex
  // gives -1 and the first button is taken.
  return !isChoice && index === Math.max(main, 0) ? 'main' : undefined;
}

// What a tap outside, Escape or the back button does; nothing where an answer is needed.
function leaveAction(dialog: Dialog): (() => void) | undefined {
  if (dialog.kind === 'sheet') {
    const { cancelButtonIndex: index, onSelect } = dialog;
    // A sheet without a cancel option still closes, but its caller hears nothing.
    return index === undefined ? () => undefined : () => onSelect(index);
  }
  const { buttons, cancelable } = dialog;
  if (cancelable) return () => undefined;
  // A single button can only mean one thing, so leaving counts as pressing it, whatever its style.
  const cancel = buttons.length === 1 ? buttons[0] : buttons.find((b) => b.style === 'cancel');
  return cancel && (() => cancel.onPress?.());
}
