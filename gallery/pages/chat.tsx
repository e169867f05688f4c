/*
 * Shows the chat with a conversation that can grow at both ends, with messages in unusual states,
 * and empty and closed. Messages are computed from their number, so a range of numbers is all the
 * state the conversation needs, and the same number gives the same message again.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { DefaultButton } from '../../src/components/buttons/DefaultButton';
import { Chat } from '../../src/chat/messages/Chat';
import type { ShownMessage } from '../../src/chat/messages/shownMessage';
import { radii } from '../../src/components/theme/layout';
import type { Examples } from '../examples';
import { samplePicture } from '../samplePicture';

/**
 * This id is also passed to the chat as ownId, which is how the reader's own messages are told
 * from the others'.
 */
const OWN = { _id: 7, name: 'Ada Okafor' };
const INES = {
  _id: 8,
  name: 'Inés Moreau',
  firstName: 'Inés',
  lastName: 'Moreau',
  color: '#0f6f73',
};
const TOMAS = {
  _id: 9,
  name: 'Tomás Keane',
  firstName: 'Tomás',
  lastName: 'Keane',
  avatar: samplePicture('#7b4b94', '#d64550').uri,
};

const TEXTS = [
  'Is the key on page 12?',
  'Yes, at the bottom. The table beside it lists what grows above the tree line, with the heights of every place where somebody has seen it.',
  '👍',
  'Thanks!',
  'See you at the poster. It hangs in hall B, and there is a copy at https://example.org/posters/42.',
];

const MINUTE = 60_000;

/** Message number `place`, counted from the oldest. */
function sample(place: number): ShownMessage {
  // Numbers 0, 1 and 2 fall at minutes 0, 1 and 2, then 3, 4 and 5 at 21, 22 and 23. That gives
  // close groups of three with long gaps, and time still rises with the number. The month 11 is
  // December, as months count from 0.
  const time = Date.UTC(2026, 11, 1) + place * 7 * MINUTE - (place % 3) * 6 * MINUTE;
  return {
    _id: place,
    text: `${TEXTS[place % TEXTS.length]}${place % 5 === 2 ? '' : ` (${place})`}`,
    createdAt: new Date(time),
    timestamp: time * 1000,
    user: [INES, OWN, TOMAS, INES, OWN][place % 5],
  };
}

/**
 * Newest first, with `to` left out: samples(1000, 1003) gives 1002, 1001, 1000.
 */
const samples = (from: number, to: number) =>
  Array.from({ length: to - from }, (_, place) => sample(to - 1 - place));

const nothing = () => undefined;

const LOOK = {
  ownId: OWN._id,
  timeFormat: 'HH:mm',
  onLongPress: nothing,
  onRetry: nothing,
  draftKey: 'gallery',
};

const OUTGOING = {
  isPrivate: false,
  conversation: { id: 1, jid: '' },
  messageType: 'chat',
} as const;

/**
 * Listed newest first as well: the first two are stamped with the present, one millisecond apart,
 * and the rest with 4, 3 and 2, which serve only to keep the order. Each gets an _id of its own in
 * place of the sample's number.
 */
const states: ShownMessage[] = [
  ...(['failed', 'sending'] as const).map((progress, place) => ({
    _id: progress,
    text: progress === 'failed' ? 'Are you in the hall already?' : 'I will be there at ten.',
    createdAt: new Date(),
    timestamp: (Date.now() - place) * 1000,
    user: OWN,
    outgoing: { ...OUTGOING, id: progress, text: '', time: 0, progress },
  })),
  {
    ...sample(4),
    _id: 'removed',
    user: undefined,
    system: true,
    text: 'Message deleted',
    timestamp: 4,
  },
  {
    ...sample(3),
    _id: 'long',
    timestamp: 3,
    text: `Donaudampfschifffahrtselektrizitätenhauptbetriebswerkbauunterbeamtengesellschaft\n\n${'long '.repeat(40)}`,
  },
  { ...sample(2), _id: 'hostile', timestamp: 2, text: '<img src=x onerror=alert(1)> & "quotes"' },
];

/** `?messages=` says how many there are; the button brings older and newer ones. */
function Conversation() {
  // Numbers start at 1000 to leave room for older messages. Each load takes 25 more, so from goes
  // 975, 950, 925, 900, and there hasMore turns false.
  const count = Number(new URLSearchParams(globalThis.location?.search).get('messages') ?? 30);
  const [range, setRange] = useState({ from: 1000, to: 1000 + count });
  return (
    <>
      <DefaultButton
        title="Somebody writes"
        onPress={() => setRange(({ from, to }) => ({ from, to: to + 1 }))}
      />
      <View style={styles.screen}>
        <Chat
          {...LOOK}
          withNames
          messages={samples(range.from, range.to)}
          isLoading={false}
          hasMore={range.from > 900}
          onLoadMore={() => setRange(({ from, to }) => ({ from: Math.max(900, from - 25), to }))}
          onSendMessage={() => setRange(({ from, to }) => ({ from, to: to + 1 }))}
        />
      </View>
    </>
  );
}

/**
 * A chat that never changes: the handlers do nothing, and hasMore is false so that it does not ask
 * for older messages.
 */
const Still = (props: { messages: ShownMessage[]; closedText?: string }) => (
  <View style={styles.screen}>
    <Chat
      {...LOOK}
      {...props}
      withNames={false}
      isLoading={false}
      hasMore={false}
      onLoadMore={nothing}
      onSendMessage={nothing}
    />
  </View>
);

export const chat: Examples = {
  Conversation,
  'Ways of a message': () => <Still messages={states} />,
  'Nobody has written': () => <Still messages={[]} closedText="Topic is closed." />,
};

/**
 * The chat needs a height of its own here, since the gallery page scrolls and would not limit it.
 */
const styles = StyleSheet.create({
  screen: { height: 560, borderWidth: 1, borderColor: '#ddd', borderRadius: radii.m },
});
