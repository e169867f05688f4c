export type AlertButton = {
  text?: string;
  onPress?: () => void;
  style?: 'default' | 'cancel' | 'destructive';
  /** What most people want, where no answer is marked as a refusal. */
  isPreferred?: boolean;
};

export type AlertOptions = { cancelable?: boolean };

export type ActionSheetOptions = {
  title?: string;
  options: string[];
  cancelButtonIndex?: number;
  destructiveButtonIndex?: number;
};

export type Alert = {
  kind: 'alert';
  title: string;
  message?: string;
  buttons: AlertButton[];
  /** It leaves with the screen below, for which the browser's back button is meant. */
  leavesWithScreen?: boolean;
} & AlertOptions;
export type ActionSheet = {
  kind: 'sheet';
  onSelect: (index: number) => void;
} & ActionSheetOptions;
export type Dialog = (Alert | ActionSheet) & { id: number };

let dialogs: readonly Dialog[] = [];
let lastId = 0;
const listeners = new Set<() => void>();

function change(next: readonly Dialog[]) {
  dialogs = next;
  listeners.forEach((listener) => listener());
}

/** Dialogs wait here, one after the other, also while no host is mounted yet. */
export const dialogQueue = {
  /** Answers its id. */
  add(dialog: Alert | ActionSheet): number {
    change([...dialogs, { ...dialog, id: ++lastId }]);
    return lastId;
  },
  remove: (id: number) => change(dialogs.filter((dialog) => dialog.id !== id)),
  first: () => dialogs[0],
  subscribe(listener: () => void) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};
