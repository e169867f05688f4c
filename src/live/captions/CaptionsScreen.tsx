/*
 * Shows the captions of one session with a picker for the reader's language below them. A choice
 * takes two ways: it goes to the front of the local `languages`, by which each caption's text is
 * picked at once, and it is sent over the socket so that the session's shared list includes it.
 * The changed list comes back through the session in the store, which is how a lost choice is
 * noticed. The captions themselves come from `useReceiveTranslations`, which follows the same
 * session.
 */
import { use, useCallback, useEffect, useEffectEvent, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useRouteParams } from '../../app/hooks/useRouteParams';
import { SocketContext } from '../../app/requests/SocketProvider';
import type { AppState } from '../../app/store';
import { getUserDisplayName } from '../../app/texts/texts';
import { translate } from '../../app/texts/TranslationService';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { SheetPicker } from '../../components/inputs/Dropdown';
import { NewestList } from '../../components/lists/NewestList';
import { Container } from '../../components/screen/Container';
import { EmptyView } from '../../components/screen/EmptyView';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { LargeText } from '../../components/text/texts';
import { readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { textStyles } from '../../components/theme/textStyles';
import { keepAwake } from '../../platform/device/keepAwake';
import { getVirtualSessionById } from '../virtualState';
import type { VirtualEventSession } from '../virtualTypes';
import { textOf, type Caption } from './captionList';
import { CaptionMessage } from './CaptionMessage';
import { DEFAULT_LANGUAGE, TARGET_LANGUAGES } from './targetLanguages';
import { useReceiveTranslations } from './useReceiveTranslations';

/** What is said in a session, as it is said, in the language that the reader chooses. */
export function CaptionsScreen() {
  const { itemId = '', itemName = '' } = useRouteParams<'Captions'>();
  useNavigationScreenOptions({ title: translate('captionsTitle'), useDefaultHeaderLeft: true });
  const session = useSelector((state: AppState) => getVirtualSessionById(state, itemId));
  const { languages, choose } = useLanguages(itemId, session);
  const isOnAir = session?.status === 'broadcasting';
  // What `keepAwake` returns becomes the effect's cleanup, so it runs when the session goes off
  // air or the screen closes.
  useEffect(() => (isOnAir ? keepAwake() : undefined), [isOnAir]);
  return (
    <Container backgroundColor={Palette.WHITE}>
      <View style={styles.header}>
        <LargeText text={itemName} numberOfLines={3} style={styles.title} />
      </View>
      <CaptionList {...{ itemId, session, languages }} />
      <View style={styles.picker}>
        <SheetPicker
          data={TARGET_LANGUAGES}
          placeholder={translate('captionsTitle')}
          chosen={TARGET_LANGUAGES.find(({ value }) => value === languages[0])!}
          onPick={({ value }) => choose(value)}
          isBoxed
        />
      </View>
    </Container>
  );
}

/** The languages that the reader has chosen, the latest first: older captions may lack it. */
function useLanguages(itemId: string, session: VirtualEventSession | null) {
  const { socket } = use(SocketContext);
  const [languages, setLanguages] = useState([DEFAULT_LANGUAGE]);
  // Drawn once per mount, from 1000 up to 3000 ms, so that readers whose choices clashed do not
  // all ask again together: a random 0.25 gives 1500 ms.
  const [patience] = useState(() => 1000 + 2000 * Math.random());
  const wanted = session?.attendeeCaptionLanguages;

  // Sends the whole list, not just the new entry: with `wanted` as ['de'], asking for 'fr' emits
  // ['de', 'fr']. The set keeps a listed language from appearing twice, and an undefined `wanted`
  // counts as empty.
  const ask = (language: string) => {
    // The platform translates into what this list holds.
    const attendeeCaptionLanguages = [...new Set(wanted).add(language)];
    const virtualEventSession = { attendeeCaptionLanguages };
    socket?.emit('updateData', { objectId: itemId, virtualEventSession });
  };
  // Moves the language to the front without repeating it: ['fr', 'en'] becomes ['en', 'fr'] when
  // 'en' is picked. The earlier choices stay as fallbacks for captions without a text in the new
  // one.
  const choose = (language: string) => {
    ask(language);
    setLanguages((chosen) => [language, ...chosen.filter((one) => one !== language)]);
  };

  // Readers who choose in the same moment overwrite each other's list.
  const askAgain = useEffectEvent(() => ask(languages[0]));
  // Also true for a moment after each new choice, until the store shows the longer list. The
  // default language is never asked for again.
  const isForgotten = languages[0] !== DEFAULT_LANGUAGE && !wanted?.includes(languages[0]);
  // A list that arrives with the language in it cancels the timer, and one that still lacks it
  // starts the wait anew. As an effect event, `askAgain` reads the list of the latest render when
  // the timer fires, so it adds to what others chose meanwhile.
  useEffect(() => {
    if (!isForgotten) return;
    const timer = setTimeout(() => askAgain(), patience);
    return () => clearTimeout(timer);
  }, [isForgotten, wanted, patience]);
  return { languages, choose };
}

type CaptionListProps = {
  itemId: string;
  session: VirtualEventSession | null;
  languages: readonly string[];
};

/**
 * Outside the component, so that the list gets the same function on each render.
 */
const keyOf = ({ id }: Caption) => id;

function CaptionList({ itemId, session, languages }: CaptionListProps) {
  const { messages, progress, load } = useReceiveTranslations({
    virtualEventSession: session,
    itemId,
  });
  // The map runs from oldest to newest. Spreading it makes a fresh array, so `reverse` does not
  // touch the state.
  const newestFirst = useMemo(() => [...messages.values()].reverse(), [messages]);
  const speakers = session?.VirtualEventUsers;
  const renderEntry = useCallback(
    (caption: Caption, before: Caption | undefined) => {
      // Without a caption before it, undefined differs from the speaker's id and a run starts.
      // Speakers 1, 1, 2 start runs at the first and third caption.
      const startsRun = before?.participantId !== caption.participantId;
      const speaker = speakers?.find(({ UserId }) => UserId === caption.participantId);
      return (
        <CaptionMessage
          text={textOf(caption, languages)}
          name={startsRun && speaker?.User ? getUserDisplayName(speaker.User) : undefined}
          startsRun={startsRun}
        />
      );
    },
    [speakers, languages],
  );
  // Progress is shown only while there are no captions. Once some are held, a reload or a failure
  // leaves them on screen.
  if (newestFirst.length === 0) {
    return (
      <View style={styles.empty}>
        {progress === 'loading' && <ActivityIndicator />}
        {progress === 'failed' && <NotLoaded onRefresh={load} />}
        {progress === 'loaded' && (
          <EmptyView
            iconName="closed-caption"
            title={translate('captionsEmpty')}
            showTapToRefresh={false}
          />
        )}
      </View>
    );
  }
  return <NewestList entries={newestFirst} keyOf={keyOf} renderEntry={renderEntry} />;
}

const styles = StyleSheet.create({
  header: { padding: spacing.l, borderBottomWidth: 1, borderBottomColor: Palette.LIGHTGRAY3 },
  title: { ...textStyles.largeTextBold, textAlign: 'center' },
  empty: { flex: 1, justifyContent: 'center' },
  picker: { ...readableColumn, padding: spacing.l },
});
