/*
 * Puts each message, question, banner and action sheet behind a button, so that it appears on a
 * press and not while the page is drawn. The alerts and the sheet are calls made from the press
 * handlers and keep no state here. The banner is a component instead, and its visibility is a flag
 * held next to the button that raises it.
 */
import { useState } from 'react';
import { DefaultButton } from '../../src/components/buttons/DefaultButton';
import { NotificationInApp } from '../../src/news/banner/NotificationInApp';
import { showActionSheet, showAlert } from '../../src/platform/dialogs/dialog';
import type { Examples } from '../examples';
import { samplePicture } from '../samplePicture';

/**
 * Receives the answer of the action sheet and ignores it, so choosing 'Remove' there changes
 * nothing.
 */
const nothing = () => undefined;

function Banner() {
  const [isVisible, setIsVisible] = useState(false);
  // Serves both a press on the banner and its own hiding. Either way the flag goes back to false,
  // and the button can raise the banner again.
  const hide = () => setIsVisible(false);
  return (
    <>
      <DefaultButton title="Receive news" onPress={() => setIsVisible(true)} />
      <NotificationInApp
        isVisible={isVisible}
        message={NEWS}
        iconUrl={PICTURE}
        showIcon
        onPress={hide}
        onHide={hide}
      />
    </>
  );
}

/**
 * Banner reads these two constants only when it is drawn, after the module has finished loading,
 * so they may stand below it. Being outside the component, they are the same values on every draw.
 */
const PICTURE = samplePicture('#8fc1c4', '#1d6a70').uri;
const NEWS = { subject: 'The keynote moves to the Great Hall' };

/**
 * The button indexes of the action sheet count from zero in its options: 0 is 'Cancel' and 3 is
 * 'Remove'. Reordering the options means changing both numbers.
 */
export const dialogs: Examples = {
  Message: () => (
    <DefaultButton
      title="No connection"
      onPress={() => showAlert('You are offline', 'The programme on this device still works.')}
    />
  ),
  'Message from outside': () => <Banner />,
  // The answers carry a text and a style but no handler, so neither of them does more than answer
  // the dialog.
  Question: () => (
    <DefaultButton
      title="Remove event"
      onPress={() =>
        showAlert('Remove this event?', 'Your notes and saved sessions go with it.', [
          { text: 'Keep', style: 'cancel' },
          { text: 'Remove', style: 'destructive' },
        ])
      }
    />
  ),
  'Long answers': () => (
    <DefaultButton
      title="Leave the room"
      onPress={() =>
        showAlert('Leave the virtual room?', 'Others will no longer see or hear you.', [
          { text: 'Leave and open the profile' },
          { text: 'Stay in the room', style: 'cancel' },
        ])
      }
    />
  ),
  'Action sheet': () => (
    <DefaultButton
      title="Event menu"
      onPress={() =>
        showActionSheet(
          {
            title: 'Annual meeting 2027',
            options: ['Cancel', 'Open', 'Information', 'Remove'],
            cancelButtonIndex: 0,
            destructiveButtonIndex: 3,
          },
          nothing,
        )
      }
    />
  ),
};
