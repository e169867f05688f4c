/*
 * Loads the member's settings for the current event, shows them in a form and saves what was
 * changed. `Settings` decides between the error page, the spinner and the form, and lets the form
 * appear only once the stored settings belong to this event. The form lays the touched values over
 * the saved ones. On Save the switches go to the backend first; the time zone follows by its own
 * way, since it restarts the event.
 */
import { useCallback, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { CHAT_ENABLED } from '../../app/build/properties';
import { TIMEZONE_DIALOG_VISIBILITY } from '../../app/constants';
import { getEventTimezoneName, getLocalTimezoneName } from '../../app/dates/dates';
import { setTimezoneSettings } from '../../app/dates/timezoneActions';
import { canChooseTimezone, getTimezoneSettings } from '../../app/dates/timezoneState';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useCloseScreen } from '../../app/hooks/useCloseScreen';
import { useRetry } from '../../app/hooks/useRetry';
import { getConfiguration } from '../../app/selectors';
import type { AppState } from '../../app/store';
import { screenInFront } from '../../app/screenInFront';
import { translate } from '../../app/texts/TranslationService';
import { toggleTimezoneDialog } from '../../app/uiState';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { useNavigationModalOptions } from '../../components/header/useNavigationModalOptions';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { Container } from '../../components/screen/Container';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { resetEvent } from '../../content/eventActions';
import { showAlert } from '../../platform/dialogs/dialog';
import { loadUserSettings, updateUserSettings } from '../../profile/userSettingsActions';
import { getUserSettings } from '../../profile/userSettingsState';
import { Item, ItemMultiple } from './settingRows';

/** Who has found the settings need not be asked for the time zone. */
function useLoad(eventId: string) {
  const dispatch = useAppDispatch();
  const load = useCallback(async () => {
    const { HIDE } = TIMEZONE_DIALOG_VISIBILITY;
    // Without an event there is no dialog to hide, but the settings are loaded all the same.
    if (eventId) dispatch(toggleTimezoneDialog({ eventId, displayTimezoneDialog: HIDE }));
    await dispatch(loadUserSettings(eventId));
  }, [dispatch, eventId]);
  // `load` is a new function whenever the event changes, so this runs again for the next event.
  useEffect(() => void load(), [load]);
  return load;
}

/** How the member appears in an event, and in which time it is shown. */
export function Settings() {
  const { currentEvent } = useSelector(getConfiguration);
  const saved = useSelector(getUserSettings);
  const load = useLoad(currentEvent.id);
  useNavigationModalOptions({ title: translate('settingsEditTitle') });
  // The store may still hold the settings of another event; comparing the ids keeps them off the
  // form.
  const isLoaded = saved.eventId === currentEvent.id;
  // An error counts only while nothing is there for this event. If a later load fails, the
  // settings that were loaded before stay in use.
  const hasFailed = !!saved.getError && !isLoaded;
  useRetry(hasFailed, load);
  if (hasFailed) return <NotLoaded onRefresh={() => void load()} />;
  // While a load runs the spinner takes the form's place, and values that were touched but not
  // saved go with it.
  if (saved.getLoading || !isLoaded) return <ActivityIndicator />;
  // The key gives another event a new form, so choices touched for one are not carried over to the
  // next.
  return (
    <Container backgroundColor={Palette.WHITE}>
      <Form key={currentEvent.id} />
    </Container>
  );
}

/**
 * Cancel has no handler: the form stays open with its choice, and the time zone is not set.
 */
const askToReload = (reload: () => void) =>
  showAlert(
    translate('settingsTimezoneReloadEvent'),
    translate('settingsTimezoneResetEventMessage'),
    [
      { text: translate('cancel'), style: 'cancel' },
      { text: translate('ok'), onPress: reload },
    ],
  );

type Values = { chatAvailable: boolean; profileVisible: boolean; isLocal: boolean };

/** What nobody touches shows what is in force, and is not saved. */
function Form() {
  const { currentEvent, networkingEnabled } = useSelector(getConfiguration);
  const { chatAvailable, profileVisible, updateLoading } = useSelector(getUserSettings);
  const saved: Values = {
    chatAvailable,
    profileVisible,
    isLocal: useSelector(getTimezoneSettings),
  };
  const canChoose = useSelector((state: AppState) => canChooseTimezone(state, currentEvent.id));
  const dispatch = useAppDispatch();
  const close = useCloseScreen();
  // Holds just the keys that were changed. With `isLocal: true` saved and `{ isLocal: false }`
  // touched, `pending` has `isLocal: false` and the saved values for the rest.
  const [touched, setTouched] = useState<Partial<Values>>({});
  const pending = { ...saved, ...touched };
  const change = (changes: Partial<Values>) => setTouched({ ...touched, ...changes });
  const isEvent = !!currentEvent.id;

  // Built from `pending` on each render, so `reload` sends the choice that was on the form when
  // Save was pressed.
  const choice = { eventId: currentEvent.id, useLocalTimezone: pending.isLocal };
  const reload = () => {
    // A slow server would close what the member has opened by then.
    void dispatch(setTimezoneSettings(choice));
    void dispatch(resetEvent());
  };
  /** What can't be saved is told, and stays. The time zone goes out by itself once it can. */
  const save = async () => {
    // Taken before the request, so that the check after it is about the screen on which Save was
    // pressed.
    const screen = screenInFront();
    // The time zone is split off because it doesn't go out with the user settings.
    const { isLocal, ...changes } = touched;
    // Goes by the keys and not the values: a switch turned on and off again is still sent.
    const hasChanges = Object.keys(changes).length > 0;
    // A falsy result ends the save here: the form stays open, `touched` is kept, and pressing Save
    // again sends the same changes.
    if (hasChanges && !(await dispatch(updateUserSettings(changes)))) return;
    // Compares values, so going to the event's time and back to local time counts as no change and
    // closes at once. Otherwise the member is asked, because the event restarts; if the member has
    // left the screen meanwhile, the choice is set without a question and without a restart.
    if (pending.isLocal === saved.isLocal) close();
    else if (screen.isInFront()) askToReload(reload);
    else void dispatch(setTimezoneSettings(choice));
  };
  // The first two rows need an event, the chat row doesn't. Leaving out `onChange` is what locks
  // the time zone row when the member can't choose.
  return (
    <ScrollView contentContainerStyle={styles.page}>
      {isEvent && (
        <ItemMultiple
          iconName="airplanemode-active"
          title={translate('settingsTimezoneTitle')}
          subtitle={translate('settingsTimezoneMessage')}
          actionTitle={translate('settingsTimezoneActionTitle')}
          options={[
            `${translate('settingsTimezoneLocal')} (${getLocalTimezoneName()})`,
            `${translate('settingsTimezoneEvent')} (${getEventTimezoneName()})`,
          ]}
          chosen={pending.isLocal ? 0 : 1}
          onChange={canChoose ? (index) => change({ isLocal: index === 0 }) : undefined}
        />
      )}
      {isEvent && networkingEnabled && (
        <Item
          iconName="remove-red-eye"
          title={translate('profileVisibleAtteendee')}
          subtitle={translate('profileVisibleAtteendeeDescription')}
          switchValue={pending.profileVisible}
          onChange={(isOn) => change({ profileVisible: isOn })}
        />
      )}
      {networkingEnabled && CHAT_ENABLED && (
        <Item
          iconName="question-answer"
          title={translate('profileAllowChatTitle')}
          subtitle={translate('profileAllowChatDescription')}
          switchValue={pending.chatAvailable}
          onChange={(isOn) => change({ chatAvailable: isOn })}
        />
      )}
      <View style={styles.save}>
        <DefaultButton
          filled
          title={translate('saveButton')}
          disabled={updateLoading}
          disableContainerDefaultStyle
          onPress={() => void save()}
        />
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { ...readableColumn, paddingVertical: spacing.s },
  save: { padding: spacing.l },
});
