/*
 * Renders VoteCard against the demo server, with an EventEmitter as the live socket, and plays a
 * moderator who changes the poll. It follows the loads that each message causes and checks that an
 * option chosen but not sent stays checked through a failed load, a closed vote and a reconnect.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { act, render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { EventEmitter } from 'node:events';
import { Provider } from 'react-redux';

import { SocketContext, type LiveSocket } from '../../app/requests/SocketProvider';
import { ThemeProvider } from '../../components/theme/ThemeProvider';
import { setEventInfo } from '../../content/eventConfigurationState';
import { createTestStore } from '../../root/testing/createTestStore';
import { VoteCard } from './VoteCard';
import type { PollSet } from './voteApi';

runDemoServer();

/**
 * Statuses in the order of the requests, so one comparison shows both how many loads there were
 * and how they ended.
 */
const loads = async () =>
  (await demo.requests()).filter(({ path }) => path.includes('/pollSets/')).map((r) => r.status);

test('a poll follows its moderator, and stays with its choice while loads fail', async () => {
  const { stage = '' } = await demo.rooms();
  const store = createTestStore();
  store.dispatch(setEventInfo({ id: '6a11c0a57e00000000000002', name: '' }));
  // One emitter carries both directions: what the card emits, such as joinPolls, can be heard
  // here, and what the test emits reaches the card's listeners.
  const channel = Object.assign(new EventEmitter(), { connected: true });
  const joined: unknown[] = [];
  channel.on('joinPolls', ({ objectId }) => joined.push(objectId));
  const hear = (event: string, payload?: object) => act(async () => channel.emit(event, payload));
  await render(
    <Provider store={store}>
      <SocketContext value={{ socket: channel as unknown as LiveSocket }}>
        <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
          <VoteCard itemId={stage} itemName="" itemType="Timeslot" />
        </ThemeProvider>
      </SocketContext>
    </Provider>,
  );
  const second = (await screen.findAllByRole('radio'))[1]!;
  await userEvent.press(second);
  // Once more after joining.
  await waitFor(async () => expect(await loads()).toEqual([200, 200]));

  // Another member's vote must not cause a load. If it did, the list of statuses below would have
  // one entry too many.
  await hear('updatePollSet', { action: 'addVote' });
  await demo.misbehave({ path: '/pollSets/', how: 'status', times: 1 });
  await hear('updatePollSet', { action: 'updatePollSet' });
  await waitFor(async () => expect(await loads()).toEqual([200, 200, 500]));
  // No vote has been sent, so the check mark comes from PollView's own state. It would be lost if
  // the card were replaced by an error or a spinner.
  expect(second).toBeChecked();

  const { pollSets } = (await demo.state()) as { pollSets: Record<string, PollSet> };
  await demo.has({ pollSets: { [stage]: { ...pollSets[stage], state: 'closed' } } });
  // Coming back has to join the set again and load it again, because the change to 'closed' was
  // not announced by any message.
  await hear('disconnect');
  await hear('connect');
  expect(await screen.findByText('Waiting for voting to start')).toBeVisible();
  expect(second).toBeChecked();
  expect(joined).toEqual([pollSets[stage]!.id, pollSets[stage]!.id]);
});
