/*
 * Shows the newest messages of the chat room that belongs to a session, or an invitation to sign
 * in for guests. For members, useRoom loads the messages, repeats the load after a failure, and
 * joins and leaves the room as the card comes and goes. RoomCard reads the rows from the store and
 * chooses between them, a spinner, an error and an empty note. A press on the card looks up the
 * session and opens its group chat.
 */
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRetry } from '../../app/hooks/useRetry';
import { screenInFront } from '../../app/screenInFront';
import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { openSignIn } from '../../app/openSignIn';
import { getIsAuthenticated } from '../../auth/authState';
import { Card } from '../../components/cards/Card';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { MediumText } from '../../components/text/texts';
import { getItemById } from '../../content/queries/queries';
import { getConversationWithRoomId } from '../conversationSelectors';
import { loadTimeslotChatCardLastMessages } from '../loading/historyActions';
import { joinRooms, leaveRooms } from '../loading/roomActions';
import { toRoomObject } from '../loading/roomRecords';
import { getLoadChatMessagesError } from '../messageSelectors';
import { getTimeslotChatCardLastMessages } from './cardSelectors';
import { MessagePreview } from './MessagePreview';

type TimeslotChatCardProps = { itemId: string; itemType?: 'Timeslot' | 'Programelement' };

/**
 * Without an itemType the id is looked up as a Timeslot first, and as a Programelement only if
 * that finds nothing.
 */
const findObject = async ({ itemId, itemType }: TimeslotChatCardProps) =>
  itemType
    ? getItemById(itemType, itemId)
    : ((await getItemById('Timeslot', itemId)) ?? getItemById('Programelement', itemId));

async function openRoom(props: TimeslotChatCardProps) {
  // Taken before the first await, so that it is the screen in front at the time of the press, not
  // the one in front once the lookup has ended.
  const screen = screenInFront();
  const object = await findObject(props);
  const externalObject = object && toRoomObject(object);
  // If no object is found the chat still opens, by its roomId alone, with neither title nor
  // externalObject.
  const conversation = { roomId: props.itemId, title: object?.name, externalObject };
  screen.openNext({ screenName: 'GroupChat', params: { conversation } });
}

/** The newest messages of a session's room, and the way in. */
export function TimeslotChatCard(props: TimeslotChatCardProps) {
  // The hooks that load and join sit in RoomCard, a component of its own, so they don't run for
  // guests.
  if (useSelector(getIsAuthenticated)) return <RoomCard {...props} />;
  return (
    <Card
      title={translate('groupChatSignInToJoinConversation')}
      submit
      submitLabel={translate('groupChatSignInButtonTitle')}
      onPress={openSignIn}
      onCardPress={openSignIn}
    />
  );
}

/** While the card is on the screen the room tells what is said. */
function useRoom(itemId: string) {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  // True only until the first load has ended. Later loads don't set it again, so a retry leaves
  // the error in place instead of flashing the spinner.
  const [isLoading, setIsLoading] = useState(true);
  const [isUnknown, setIsUnknown] = useState(false);
  const room = useSelector((state: AppState) => getConversationWithRoomId(state, itemId));
  const jid = room?.jid;
  const lacksMessages = useSelector(
    (state: AppState) => !!room && !!getLoadChatMessagesError(state, room.id, false),
  );
  // Two ways to fail: the load itself was rejected, or the store holds a loading error for the
  // room. The second can only be seen once the room is known.
  const hasFailed = isUnknown || lacksMessages;
  // Both outcomes are handled in then, so a failed load ends up in isUnknown and not as an
  // unhandled rejection. That is why callers may drop the promise.
  const load = useCallback(
    () =>
      dispatch(loadTimeslotChatCardLastMessages(itemId))
        .then(
          () => setIsUnknown(false),
          () => setIsUnknown(true),
        )
        .finally(() => setIsLoading(false)),
    [dispatch, itemId],
  );
  useEffect(() => void load(), [load]);
  // Waits for the first load to end, so that a retry doesn't run beside it.
  useRetry(hasFailed && !isLoading, load);

  // Takes the jid as an argument because the cleanup below must leave the room it was set up for,
  // while the store may already hold another.
  const leave = useEffectEvent((left: string) => dispatch(leaveRooms([{ jid: left }])));
  useEffect(() => {
    // A screen above may have left it.
    if (jid && isFocused) dispatch(joinRooms([{ jid }]));
  }, [dispatch, jid, isFocused]);
  // Kept apart from joining, and bound to the jid alone: losing focus doesn't leave the room, but
  // a new jid or the card's removal does. In one effect with isFocused, each screen opened above
  // would leave it.
  useEffect(() => (jid ? () => void leave(jid) : undefined), [jid]);
  return { room, isLoading, hasFailed, load };
}

function RoomCard(props: TimeslotChatCardProps) {
  const { room, isLoading, hasFailed, load } = useRoom(props.itemId);
  // Until the room is known its id is undefined, and the selector answers an empty list.
  const messages = useSelector((state: AppState) =>
    getTimeslotChatCardLastMessages(state, room?.id),
  );
  // Messages already in the store win over both the spinner and the error, so a failed reload
  // doesn't hide them.
  return (
    <Card title={translate('groupChatConversationTitle')} onCardPress={() => void openRoom(props)}>
      {messages.length > 0 ? (
        <MessagePreview messages={messages} />
      ) : (
        <View style={styles.empty}>
          {isLoading ? (
            <ActivityIndicator />
          ) : hasFailed ? (
            <NotLoaded showImage={false} onRefresh={() => void load()} />
          ) : (
            <MediumText text={translate('groupChatNoMessages')} />
          )}
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({ empty: { minHeight: 40, justifyContent: 'center' } });
