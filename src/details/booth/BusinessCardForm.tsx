/*
 * Shows the user's card with a message field and sends both to the exhibitor's address. The text
 * lives twice: in the component's state, which draws it, and in the map `unsent`, which outlasts
 * the component. A successful sending empties both, shows a message and reports the achievement; a
 * failed one leaves the text for another try.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useBusy } from '../../app/hooks/useBusy';
import { failureTeller } from '../../app/requests/tellFailure';
import { getCurrentEvent } from '../../app/selectors';
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { setSnackbarMessage } from '../../app/uiState';
import { getCurrentUser } from '../../auth/authState';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { CurrentUserCard } from '../../components/cards/CurrentUserCard';
import { TextArea } from '../../components/inputs/TextArea';
import { SectionHeader } from '../../components/lists/SectionHeader';
import { spacing } from '../../components/theme/layout';
import { useTheme } from '../../components/theme/ThemeProvider';
import type { DetailItem } from '../../content/queries/detailItem';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementUser } from '../../gamification/gamificationActions';
import { detailsApi } from './detailsApi';

/** By member and exhibitor. The form goes with a look at the exhibitor's people, its text stays. */
const unsent = new Map<string, string>();

/** Leaves the member's name and address with an exhibitor. */
export function BusinessCardForm({ exhibitor }: { exhibitor: DetailItem }) {
  const { contrast } = useTheme().colors;
  const { email } = useSelector(getCurrentUser);
  const { name: eventName = '' } = useSelector(getCurrentEvent);
  const dispatch = useAppDispatch();
  // The email is part of the key so that another member on the same device does not find this
  // one's text.
  const key = `${email} ${exhibitor.id}`;
  const [text, setText] = useState(() => unsent.get(key) ?? '');
  // Changes go through here, so that the map and the state stay in step.
  const type = (next: string) => {
    unsent.set(key, next);
    setText(next);
  };
  const { isBusy, whileBusy } = useBusy();

  // `text` is the value at the press, while the map has the latest. If "Hello" was sent and "Hello
  // there" stands in the field by then, the two differ and the newer text stays.
  const send = async () => {
    const tellFailure = failureTeller();
    // Taken ahead of the request, so that the achievement is reported with the state in which the
    // card was sent, even if the store changes meanwhile.
    const before = store.getState();
    try {
      // An empty message goes out as a single space; a missing name or address goes as an empty
      // string.
      await detailsApi.sendExhibitorBusinessCard({
        title: exhibitor.name ?? '',
        email: exhibitor.params?.businessCardEmail ?? '',
        message: text || ' ',
        eventName,
        userProfileURL: `${email} - from mobile`,
      });
      // On a slow network the member may have written on.
      if ((unsent.get(key) ?? '') === text) type('');
      dispatch(setSnackbarMessage(translate('institutionBusinessCardSentSuccess')));
      // Not awaited, so the form does not stay busy until the achievement has been reported.
      void dispatch(trackAchievementUser(GAMIFICATION.types.BUSINESS_CARD, undefined, before));
    } catch {
      // The text stays.
      void tellFailure();
    }
  };
  return (
    <View>
      <SectionHeader title={translate('institutionBusinessCardSectionTitle')} />
      <View style={styles.form}>
        <CurrentUserCard />
        <TextArea
          value={text}
          onChangeText={type}
          maxLength={255}
          placeholder={translate('institutionBusinessCardMessagePlaceholder')}
        />
        <DefaultButton
          filled
          title={translate('institutionBusinessCardMessageSubmit')}
          tintColor={contrast}
          disabled={isBusy}
          disableContainerDefaultStyle
          onPress={() => void whileBusy(send)}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ form: { gap: spacing.l, paddingHorizontal: spacing.l } });
