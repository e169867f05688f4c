/*
 * Lists the society's topics in their set order and opens the room of the one pressed. The topics
 * come from the store, already deleted ones are dropped, and a user who is not signed in is sent
 * to sign in instead of into the room.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useRouteParams } from '../../app/hooks/useRouteParams';
import { NavigationService } from '../../app/NavigationService';
import { openSignIn } from '../../app/openSignIn';
import { getIsAuthenticated } from '../../auth/authState';
import { Touchable } from '../../components/buttons/Touchable';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import { Icon } from '../../components/icons/Icon';
import { LongList } from '../../components/lists/LongList';
import { Container } from '../../components/screen/Container';
import { LargeText, MediumText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { textStyles } from '../../components/theme/textStyles';
import { getSocietyTopicalChat } from '../../society/societySelectors';
import type { Topic } from '../../society/societyState';

/**
 * The order may be missing or may be text: "10" sorts after "9" because both become numbers, and a
 * topic without one counts as 0, ahead of the positive ones.
 */
const orderOf = ({ order }: Topic) => Number(order ?? 0);

/**
 * The title is passed twice on purpose of the screen's check: it equals the conversation's title,
 * so `GroupChatScreen` hides the second bar. The room is left again when that screen unmounts.
 */
const openTopic = ({ _id: roomId, name: title }: Topic) =>
  NavigationService.navigate({
    screenName: 'GroupChat',
    params: { conversation: { title, roomId }, title, shouldLeaveRoomOnUnmount: true },
  });

/** The society's own rooms, one for each topic. */
export function TopicalChat() {
  const { title } = useRouteParams<'TopicalChat'>();
  useNavigationScreenOptions({ title, useDefaultHeaderLeft: true });
  // Without a topical chat in the store the list is empty and has no introduction.
  const { topics = [], topicsIntro } = useSelector(getSocietyTopicalChat) ?? {};
  const isAuthenticated = useSelector(getIsAuthenticated);
  // `filter` gives a new array, so `sort`, which works in place, does not reorder the topics in
  // the store.
  const open = topics
    .filter(({ deleted }) => !deleted)
    .sort((one, other) => orderOf(one) - orderOf(other));
  return (
    <Container>
      <LongList
        entries={open}
        keyOf={({ _id }) => _id}
        typeOf={() => 'topic'}
        header={!!topicsIntro && <MediumText text={topicsIntro} style={styles.intro} />}
        renderEntry={(topic) => (
          <TopicRow
            topic={topic}
            onPress={() => (isAuthenticated ? openTopic(topic) : openSignIn())}
          />
        )}
      />
    </Container>
  );
}

/**
 * `!!` turns an empty text into false. React Native would otherwise get a bare string inside a
 * View, where text may not stand.
 */
const TopicRow = ({ topic, onPress }: { topic: Topic; onPress: () => void }) => (
  <Touchable onPress={onPress} style={styles.row}>
    <View style={styles.texts}>
      <LargeText text={topic.name} style={styles.name} />
      {!!topic.info && <MediumText text={topic.info} style={styles.info} />}
    </View>
    <Icon name="chevron-right" color={Palette.BLACK_38} />
  </Touchable>
);

/**
 * The texts take the width that is left and may shrink below their content, which keeps the
 * chevron in the row beside a long name.
 */
const styles = StyleSheet.create({
  intro: { padding: spacing.l, backgroundColor: Palette.LIGHTGRAY1 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    minHeight: 64,
    paddingVertical: spacing.m,
    paddingHorizontal: spacing.l,
    borderBottomWidth: 1,
    borderBottomColor: Palette.LIGHTGRAY3,
  },
  texts: { flex: 1, minWidth: 0 },
  name: textStyles.largeTextBold,
  info: { color: Palette.BLACK_60 },
});
