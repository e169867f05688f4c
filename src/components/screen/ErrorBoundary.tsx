import { Component, type ErrorInfo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ErrorService } from '../../app/ErrorService';
import { translate } from '../../app/texts/TranslationService';
import { restartApp } from '../../platform/device/device';
import { DefaultButton } from '../buttons/DefaultButton';
import { LargeText } from '../text/texts';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';

type ErrorBoundaryProps = {
  children?: ReactNode;
  showReload?: boolean;
  /**
   * Drawn in place of the failed part, until that changes. A row of a list leaves no trace, with
   * null: the others must show.
   */
  instead?: ReactNode;
};

/** Reports a failure to draw and says so in place of the failed part, until that is tried again. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { hasError: boolean }> {
  override state = { hasError: false };
  private hasReported = false;

  static getDerivedStateFromError() {
    return { hasError: true };
  }

  /** Lists use the place of one row for another. */
  override componentDidUpdate({ children }: ErrorBoundaryProps) {
    if (this.state.hasError && this.props.instead !== undefined && children !== this.props.children)
      this.setState({ hasError: false });
  }

  /** Once: a broken row is tried again whenever its list is drawn, as while it scrolls. */
  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    if (this.hasReported) return;
    this.hasReported = true;
    ErrorService.sendCrashReport({ error, componentStack: JSON.stringify(componentStack) });
  }

  override render() {
    if (!this.state.hasError) return this.props.children;
    const { instead, showReload } = this.props;
    if (instead !== undefined) return instead;
    return (
      <View style={styles.screen} role="alert">
        <LargeText text={translate('screenErrorMessage')} style={styles.text} />
        <DefaultButton
          title={translate(
            showReload ? 'screenErrorReloadButton' : 'warningReloadScreenButtonTitle',
          )}
          tintColor={Palette.BLACK1}
          onPress={() => (showReload ? void restartApp() : this.setState({ hasError: false }))}
          containerStyle={styles.button}
        />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xl,
    padding: spacing.xl,
    backgroundColor: Palette.WHITE,
  },
  text: { textAlign: 'center', maxWidth: 480 },
  button: { alignSelf: 'center' },
});
