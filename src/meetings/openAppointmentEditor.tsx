/*
 * Opens the meeting form in a shared modal, either at once or by way of the sign-in check. Both
 * ways navigate to the same target, built in one place, whose params carry the title and the form
 * element itself.
 */
import { NavigationService } from '../app/NavigationService';
import { translate } from '../app/texts/TranslationService';
import { navigateIfLoggedIn } from '../components/buttons/navigateIfLoggedIn';
import { later } from '../components/later';
import type { AppointmentEditorProps } from './editor/AddEditAppointment';

/**
 * The import sits inside a function, so loading this module does not load the form's.
 */
const AddEditAppointment = later<AppointmentEditorProps>(
  async () => (await import('./editor/AddEditAppointment')).AddEditAppointment,
);

/**
 * Only a given appointment makes the title that of editing; whatever else is given, it stays that
 * of adding.
 */
const editorWith = (given: AppointmentEditorProps) => ({
  stackName: 'CommonModalStack' as const,
  screenName: 'CommonModal' as const,
  params: {
    title: translate(given.appointment ? 'appointmentEditEntry' : 'addAppointment'),
    children: <AddEditAppointment {...given} />,
  },
});

/** Opens the form for a new meeting, or for a given one. */
export const openAppointmentEditor = (given: AppointmentEditorProps = {}) =>
  NavigationService.navigate(editorWith(given));

/** Who is signed out signs in first. */
export const openAppointmentEditorOnceSignedIn = (given: AppointmentEditorProps) =>
  navigateIfLoggedIn(editorWith(given));
