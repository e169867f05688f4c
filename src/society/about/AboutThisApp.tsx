/*
 * Lays out the page about the app from its props alone: versions on top, then the legal pages,
 * then the footer and the social links. It keeps no state and asks nobody for data; flags decide
 * what appears, and each press goes back to the caller through a callback. Labels travel as text
 * keys and are translated where they are drawn, in `Line` and `VersionRow`.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import type { BUILD_INFO } from '../../app/build/properties';
import { translate } from '../../app/texts/TranslationService';
import { Touchable } from '../../components/buttons/Touchable';
import { Container } from '../../components/screen/Container';
import { PlatformFooter } from '../../components/screen/PlatformFooter';
import { MediumText } from '../../components/text/texts';
import { readableColumn, spacing, TOUCH_TARGET } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { SocialButtons } from './SocialButtons';
import { VersionRow } from './VersionRow';

/**
 * The `show…` flags add or remove a line, whereas the `…ShouldUpdate` flags leave the row in place
 * and only switch its button. `dataShouldUpdate` thus has no effect while
 * `showEventDataVersionInfo` is false.
 */
type AboutThisAppProps = {
  buildInfo: typeof BUILD_INFO;
  /**
   * A release of 0 is still shown, as "0": `VersionRow` blanks only null and undefined.
   */
  currentRelease: number;
  appShouldUpdate: boolean;
  dataShouldUpdate: boolean;
  showEventDataVersionInfo: boolean;
  showTermsAndConditions: boolean;
  showPrivacyPolicy: boolean;
  onAppUpdate: () => void;
  onUpdateEvent: () => void;
  onNavigateToTermsAndConditions: () => void;
  onNavigateToPrivacyPolicy: () => void;
};

/**
 * `title` is a text key, not the finished text: a translated string passed here would be looked up
 * a second time.
 */
const Line = ({ title, onPress }: { title: string; onPress: () => void }) => (
  <Touchable role="link" style={styles.link} onPress={onPress}>
    <MediumText text={translate(title)} />
  </Touchable>
);

/** The versions on this device, and who is behind the app. */
export function AboutThisApp(props: AboutThisAppProps) {
  const { buildInfo, currentRelease, appShouldUpdate, dataShouldUpdate } = props;
  return (
    <Container navBarColor={Palette.WHITE} backgroundColor={Palette.WHITE}>
      <ScrollView contentContainerStyle={styles.content}>
        <VersionRow
          label="appVersionText"
          version={buildInfo.buildVersion}
          canUpdate={appShouldUpdate}
          onUpdate={props.onAppUpdate}
        />
        {props.showEventDataVersionInfo && (
          <VersionRow
            label="dataVersionText"
            version={currentRelease}
            canUpdate={dataShouldUpdate}
            onUpdate={props.onUpdateEvent}
          />
        )}
        <View style={styles.rule} />
        <View>
          {props.showTermsAndConditions && (
            <Line
              title="termsAndConditionsLabelButton"
              onPress={props.onNavigateToTermsAndConditions}
            />
          )}
          {props.showPrivacyPolicy && (
            <Line title="privacyLabelButton" onPress={props.onNavigateToPrivacyPolicy} />
          )}
        </View>
        <View style={styles.rule} />
        <PlatformFooter isCentred />
        <SocialButtons />
      </ScrollView>
    </Container>
  );
}

/**
 * The `gap` sets the distances, so the rules need no margins. The view around the two links stays
 * even when both are hidden, which keeps both rules on the page. `minHeight` lets a link grow with
 * larger text.
 */
const styles = StyleSheet.create({
  content: { ...readableColumn, gap: spacing.l, padding: spacing.l },
  rule: { height: 1, backgroundColor: Palette.LIGHTGRAY3 },
  link: { minHeight: TOUCH_TARGET, justifyContent: 'center' },
});
