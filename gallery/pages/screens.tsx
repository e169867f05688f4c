/*
 * Shows empty, failed and prompting screens. The three prompts share one pattern: a button sets a
 * visibility flag, the modal is drawn from that flag, and its callbacks clear it again. The failed
 * screen is produced by a component that throws while rendering inside an error boundary. Headings
 * and the window size complete the set.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DefaultButton } from '../../src/components/buttons/DefaultButton';
import { AlertModal } from '../../src/components/prompts/AlertModal';
import { EmptyView } from '../../src/components/screen/EmptyView';
import { Error as FailedView } from '../../src/components/screen/Error';
import { ErrorBoundary } from '../../src/components/screen/ErrorBoundary';
import { PasswordModal } from '../../src/components/prompts/PasswordModal';
import { TermsModal } from '../../src/components/prompts/TermsModal';
import { withDimensions } from '../../src/components/screen/withDimensions';
import { CompleteProfileHeader, Subtitle, Title } from '../../src/components/text/headings';
import { SmallText } from '../../src/components/text/texts';
import type { Examples } from '../examples';

const nothing = () => undefined;

/**
 * Throws during render because an error boundary catches that, but not an error thrown in an event
 * handler. The return type never still lets it stand as a JSX element.
 */
function Breaks(): never {
  // This is the global Error. The component of the same name is imported as FailedView, since
  // otherwise it would hide the global one here.
  throw new Error('Drawn to fail, for the gallery.');
}

function PasswordPrompt() {
  const [isVisible, setIsVisible] = useState(false);
  // Outlives the modal: cancelling leaves the previous answer on show, and only another submit
  // replaces it.
  const [answer, setAnswer] = useState('');
  const close = () => setIsVisible(false);
  return (
    <View style={styles.row}>
      <DefaultButton title="Ask for the password" onPress={() => setIsVisible(true)} />
      <SmallText text={answer} />
      <PasswordModal
        isVisible={isVisible}
        subtitle="It is printed on your badge."
        onCancelPress={close}
        onSubmitPress={(password) => {
          // Only the length is kept and shown, so a password of eight characters gives "8
          // characters" and its text never reaches the page.
          setAnswer(`${password.length} characters`);
          close();
        }}
      />
    </View>
  );
}

/**
 * Accepting and cancelling run the same close, so the choice isn't recorded anywhere.
 */
function TermsPrompt() {
  const [isVisible, setIsVisible] = useState(false);
  const close = () => setIsVisible(false);
  return (
    <>
      <DefaultButton title="Show the terms" onPress={() => setIsVisible(true)} />
      <TermsModal
        isVisible={isVisible}
        termUrl="https://example.org/terms"
        onAcceptPress={close}
        onCancelPress={close}
      />
    </>
  );
}

/**
 * A local component, not the Alert of React Native. Its flag goes back to false only through the
 * two buttons, so each of them has to call close.
 */
function Alert() {
  const [isVisible, setIsVisible] = useState(false);
  const close = () => setIsVisible(false);
  return (
    <>
      <DefaultButton title="Show the message" onPress={() => setIsVisible(true)} />
      <AlertModal
        isVisible={isVisible}
        title="Time zone"
        subtitle="Show times as in the hall or as on this device?"
        buttons={[
          { title: 'In the hall', onPress: close },
          { title: 'On this device', onPress: close },
        ]}
      />
    </>
  );
}

/**
 * Wrapped once at module level. Wrapping inside a render would make a new component type each
 * time, and React would mount it afresh. Sizes can be fractions, so 411.4 by 890.6 reads "411 ×
 * 891".
 */
const SizeOfWindow = withDimensions(({ window: { width, height } }) => (
  <SmallText text={`${Math.round(width)} × ${Math.round(height)}`} />
));

/**
 * Prompts are listed as components because they use hooks. The entries written inline hold no
 * state, and reloading the empty list calls a handler that does nothing.
 */
export const screens: Examples = {
  'Empty list': () => (
    <EmptyView
      iconName="calendar-heart"
      title="No saved sessions yet"
      subtitle="Tap the bookmark of a session to find it here."
      showTapToRefresh={false}
    />
  ),
  'Empty list to reload': () => <EmptyView title="Nothing came back" onRefresh={nothing} />,
  'Failed content': () => <FailedView />,
  'Failed screen': () => (
    <ErrorBoundary showReload>
      <Breaks />
    </ErrorBoundary>
  ),
  'Password prompt': PasswordPrompt,
  'Terms prompt': TermsPrompt,
  'Alert modal': Alert,
  'Size of the window': () => <SizeOfWindow />,
  Headings: () => (
    <View>
      <Title text="Contact" withMarginTop={false} />
      <Subtitle text="Others see this on your profile." />
      <CompleteProfileHeader title="Incomplete" subtitle="Add your institution." />
    </View>
  ),
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
});
