/*
 * Switches between an exhibitor's booth, its representatives and its chat with a bar of buttons.
 * sectionsOf decides which buttons exist, the chosen section lives in local state, and the section
 * on display is derived from that state and the sign-in state. A press runs through choose, which
 * either stores the section or opens the sign-in. The bar is drawn only when there is more than
 * the booth to pick from.
 */
import { useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { openSignIn } from '../../app/openSignIn';
import { translate } from '../../app/texts/TranslationService';
import { getIsAuthenticated } from '../../auth/authState';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { later } from '../../components/later';
import { getBlackOrWhiteCalculated } from '../../components/theme/colors';
import { readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import type { DetailItem } from '../../content/queries/detailItem';
import { getInteractivityForItem } from '../../content/queries/getInteractivityForItem';
import { representativesOf } from '../representatives';
import { ExhibitorBooth } from './ExhibitorBooth';
import { ExhibitorRepresentatives } from './ExhibitorRepresentatives';

/**
 * The chat code is imported on demand instead of with this module, so visitors who stay on the
 * booth need not load it. The inner function picks the named export out of the loaded module.
 */
const GroupChatTabs = later(
  async () => (await import('../../chat/rooms/GroupChatTabs')).GroupChatTabs,
);

/**
 * Titles are translation keys, resolved at render so that they follow the current language. Each
 * icon name must also exist with the suffix "-outline", which SectionButton appends for a section
 * that is not chosen.
 */
const SECTIONS = {
  booth: { title: 'institutionBoothTitle', icon: 'home' },
  representatives: { title: 'institutionRepresentativesTitle', icon: 'account' },
  chat: { title: 'institutionChatTitle', icon: 'message' },
};

type SectionName = keyof typeof SECTIONS;

/**
 * The order of this array is the order of the buttons. The booth is always first, so the result is
 * never empty; an exhibitor with chat but no people gives booth and chat.
 */
function sectionsOf(exhibitor: DetailItem): SectionName[] {
  const hasPeople = representativesOf(exhibitor).length > 0;
  const { hasChat } = getInteractivityForItem(exhibitor);
  return [
    'booth',
    ...(hasPeople ? (['representatives'] as const) : []),
    ...(hasChat ? (['chat'] as const) : []),
  ];
}

/** There its representatives are marked. */
function roomOf(exhibitor: DetailItem) {
  // The room takes the exhibitor's own id, so the same exhibitor leads to the same conversation.
  // Representatives are reduced to their user ids.
  const { id, name, kind } = exhibitor;
  const representatives = representativesOf(exhibitor).map((person) => ({ userId: person.id }));
  return { roomId: id, title: name, externalObject: { id, name, kind, representatives } };
}

/** An exhibitor with a booth: the booth itself, its people, and its chat. */
export function ExhibitorProfile({ exhibitor }: { exhibitor: DetailItem }) {
  const isAuthenticated = useSelector(getIsAuthenticated);
  // Keeps the user's last choice even while signed out. Someone who was in the chat, signs out and
  // signs in again is back in the chat, unless the booth was pressed in between.
  const [chosen, setChosen] = useState<SectionName>('booth');
  const names = sectionsOf(exhibitor);
  // Keeps the conversation object identical across renders for the same exhibitor, so that a
  // change of section does not hand the chat a new one.
  const room = useMemo(() => roomOf(exhibitor), [exhibitor]);
  // Who signs out sees the booth again.
  const shown = isAuthenticated ? chosen : 'booth';
  const choose = (name: SectionName) => {
    // The booth is open to everybody. For the other sections a signed-out press stores nothing, so
    // the booth is still on display after signing in and the section has to be pressed again.
    if (isAuthenticated || name === 'booth') setChosen(name);
    else openSignIn();
  };
  return (
    <View style={styles.fill}>
      {names.length > 1 && (
        <View style={styles.bar}>
          <ScrollView
            horizontal
            keyboardShouldPersistTaps="handled"
            showsHorizontalScrollIndicator={false}
            style={readableColumn}
            contentContainerStyle={styles.buttons}
          >
            {names.map((name) => (
              <SectionButton
                key={name}
                name={name}
                isChosen={name === shown}
                onPress={() => choose(name)}
              />
            ))}
          </ScrollView>
        </View>
      )}
      {shown === 'booth' && <ExhibitorBooth exhibitor={exhibitor} />}
      {shown === 'representatives' && <ExhibitorRepresentatives exhibitor={exhibitor} />}
      {shown === 'chat' && (
        <GroupChatTabs hideHeader conversation={room} onCancelStart={() => setChosen('booth')} />
      )}
    </View>
  );
}

type SectionButtonProps = { name: SectionName; isChosen: boolean; onPress: () => void };

function SectionButton({ name, isChosen, onPress }: SectionButtonProps) {
  const { contrast = Palette.BLACK1 } = useTheme().colors;
  const { title, icon } = SECTIONS[name];
  // On the chosen button the background is the theme's contrast colour, which can be light or
  // dark, so black or white is calculated from it. The light grey of the other buttons takes plain
  // black.
  const color = isChosen ? getBlackOrWhiteCalculated(contrast) : Palette.BLACK;
  return (
    <DefaultButton
      filled
      noBorder
      title={translate(title)}
      icon={isChosen ? icon : `${icon}-outline`}
      iconProps={{ color }}
      tintColor={isChosen ? contrast : Palette.LIGHTGRAY4}
      titleStyle={{ color }}
      aria-pressed={isChosen}
      onPress={onPress}
    />
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  bar: { borderBottomWidth: 1, borderBottomColor: Palette.LIGHTGRAY3 },
  buttons: { gap: spacing.s, padding: spacing.l },
});
