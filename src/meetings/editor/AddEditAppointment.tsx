/*
 * Shows the form for a new or an existing meeting and saves it from a check button in the header.
 * The opening values are read once from the props and the store; after that the form lives in its
 * own state, and each row hands back the fields it changes. Saving turns the values into a record,
 * sends it, and closes the form if it is still in front. The header lies outside this component,
 * so the button reaches it through the route's params and has to be sent again when its look
 * changes.
 */
import { useNavigation, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { getEventClock } from '../../app/dates/getEventClock';
import { ErrorService } from '../../app/ErrorService';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useBusy } from '../../app/hooks/useBusy';
import { screenInFront } from '../../app/screenInFront';
import { getCurrentEvent, getSocietyEventData } from '../../app/selectors';
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { useTypedForm } from '../../app/typedForms';
import { getCurrentUser } from '../../auth/authState';
import { HeaderButton } from '../../components/header/HeaderIcons';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import type { BackendUser } from '../../components/people/UserListItem';
import { DismissKeyboard } from '../../components/screen/DismissKeyboard';
import { readableColumn, spacing, TOUCH_TARGET } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { showAlert } from '../../platform/dialogs/dialog';
import type { AppointmentDetails } from '../details/appointmentDetails';
import { saveAppointment, type AppointmentRecord } from '../saveAppointment';
import { AttendeeRow, PlaceRow } from './attendeeRows';
import { isInvitationToThePast, openingValues, toRecord, type FormValues } from './formValues';
import { IconRow, TextRow } from './IconRow';
import { TimeRows } from './TimeRows';

export type AppointmentEditorProps = {
  /** The one to change, as its details hold it. */
  appointment?: AppointmentDetails;
  /** With whom a new one is. */
  participant?: BackendUser;
  /** Who can be invited; else the event's attendees. */
  attendeeList?: { id: number | string }[];
  /** Told once the editor has closed. */
  onAppointmentSaved?: (saved: AppointmentRecord) => void;
};

/**
 * Reads the store directly instead of subscribing: a later change of event, member or clock must
 * not move what is being written. The first day is passed on only when the event has both a start
 * and an end.
 */
function readOpeningValues({ appointment, participant }: AppointmentEditorProps): FormValues {
  const state = store.getState();
  const { start, end } = getSocietyEventData(state, getCurrentEvent(state).id) ?? {};
  return openingValues({
    appointment,
    participant,
    firstDay: start && end ? new Date(start).toISOString() : undefined,
    ownId: getCurrentUser(state).id,
    clock: getEventClock(state),
  });
}

/** Answers whether it is saving. A failure leaves the form open, with what was written. */
function useSaving(values: FormValues, props: AppointmentEditorProps) {
  const { appointment, onAppointmentSaved } = props;
  const dispatch = useAppDispatch();
  const { isBusy, whileBusy } = useBusy();
  const save = async () => {
    // Applies to new meetings alone, so one that already lies in the past can still have its title
    // or note changed.
    if (!appointment && isInvitationToThePast(values))
      return showAlert('', translate('appointmentErrorPast'));
    // Taken before the request: afterwards another screen may be in front, and that one must not
    // be closed.
    const form = screenInFront();
    try {
      // Inside the try, so that values which cannot be turned into a record are reported like a
      // failed request.
      const record = toRecord(values);
      await dispatch(saveAppointment(record));
      // Who did not want to wait for a slow server has closed the form, or looks for somebody to meet.
      if (form.isInFront()) {
        // Closes first, so whatever the callback opens or shows is not closed along with the form.
        form.close();
        onAppointmentSaved?.(record);
      }
    } catch (error) {
      ErrorService.showErrorAlert({
        error,
        context: 'error saving appointment',
        message: 'appointmentError',
      });
    }
  };
  return { isSaving: isBusy, save: () => whileBusy(save) };
}

/** The form stands inside a screen that draws the header. */
function useHeaderButton(canSave: boolean, isSaving: boolean, save: () => Promise<void>) {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  // The button stays in the params while the member types on. Through this it calls the save of
  // the latest render; a plain closure would send the values from when the button was made.
  const onPress = useEffectEvent(() => void save());
  // Depends on whether there is a title and not on its text: typing "Lunch" sends a new button for
  // the "L" and none for the other letters. A layout effect has the params set before the screen
  // is painted.
  useLayoutEffect(() => {
    const button = (
      <HeaderButton
        name="check"
        label="Save"
        color={canSave ? Palette.BLACK_87 : Palette.BLACK_22}
        onPress={canSave ? () => onPress() : undefined}
      />
    );
    const headerRightIconCustom = isSaving ? <Saving /> : button;
    navigation.setParams({ headerRightIconCustom, headerRightIcons: [] });
  }, [navigation, canSave, isSaving]);
}

/**
 * Has the size of a touch target, as it stands where the button was while the request runs.
 */
const Saving = () => (
  <View style={styles.saving}>
    <ActivityIndicator />
  </View>
);

/** Where a member plans a meeting, alone or with another attendee, or changes one. */
export function AddEditAppointment(props: AppointmentEditorProps) {
  // The function form reads the store on the first render only. New props later on do not replace
  // what has been written.
  const [opening] = useState(() => readOpeningValues(props));
  const [values, setValues] = useState(opening);
  // Merges into the latest values, so two changes before the next render both hold.
  const change = (changes: Partial<FormValues>) => setValues((now) => ({ ...now, ...changes }));
  // Compares identity, not content: each change makes a new object, so a title typed and deleted
  // again still counts as typed.
  useTypedForm(values !== opening);
  const { isSaving, save } = useSaving(values, props);
  // A title of nothing but spaces is trimmed to nothing and leaves the button without an action.
  useHeaderButton(!!values.title.trim(), isSaving, save);
  const rows = { values, change };
  return (
    <DismissKeyboard customExtraHeight={150} contentContainerStyle={styles.form}>
      <IconRow icon="calendar-outline">
        <TextRow
          hint="addApointmentHintTitle"
          value={values.title}
          onChangeText={(title) => change({ title })}
        />
      </IconRow>
      <TimeRows {...rows} />
      <AttendeeRow {...rows} attendeeList={props.attendeeList} />
      <PlaceRow {...rows} />
      <IconRow icon="format-align-left">
        <TextRow
          multiline
          hint="noteHint"
          value={values.description}
          onChangeText={(description) => change({ description })}
        />
      </IconRow>
    </DismissKeyboard>
  );
}

const styles = StyleSheet.create({
  form: { ...readableColumn, paddingVertical: spacing.s },
  saving: { width: TOUCH_TARGET, height: TOUCH_TARGET },
});
