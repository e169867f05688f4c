/*
 * Shows the badge named by the route's backgroundImage, either in the PDF viewer or as a picture
 * that scrolls. isDocument makes the choice. A picture that fails to load gives way to a view from
 * which the member can try again.
 */
import { ScrollView, StyleSheet } from 'react-native';

import { useRouteParams } from '../../app/hooks/useRouteParams';
import { translate } from '../../app/texts/TranslationService';
import { useNavigationModalOptions } from '../../components/header/useNavigationModalOptions';
import { ImageScaled } from '../../components/images/ImageScaled';
import { useMissingPicture } from '../../components/images/useMissingPicture';
import { Container } from '../../components/screen/Container';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { COLUMN_WIDTH } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { PDFViewer } from '../../components/viewers/PDFViewer';
import { isDocument } from '../area/useDigitalBadge';

/** What the member shows at the entrance. */
export function MyDigitalBadge() {
  // Falls back to a string because both viewers and isDocument are given one.
  const { backgroundImage = '' } = useRouteParams<'MyDigitalBadge'>();
  useNavigationModalOptions({ title: translate('digitalBadge') });
  return (
    <Container backgroundColor={Palette.WHITE}>
      {isDocument(backgroundImage) ? (
        <PDFViewer url={backgroundImage} />
      ) : (
        <BadgePicture uri={backgroundImage} />
      )}
    </Container>
  );
}

/**
 * A component of its own, so that the hook which follows a missing picture runs for pictures and
 * not for documents.
 */
function BadgePicture({ uri }: { uri: string }) {
  const { width } = useTheme().dimensions;
  const { isMissing, onError, tryAgain } = useMissingPicture(uri);
  if (isMissing) return <NotLoaded onRefresh={tryAgain} />;
  // The picture is as wide as the window up to COLUMN_WIDTH, and the page style centres it when
  // the window is wider.
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <ImageScaled
        uri={uri}
        width={Math.min(width, COLUMN_WIDTH)}
        resizeMode="contain"
        accessibilityLabel={translate('digitalBadge')}
        onError={onError}
      />
    </ScrollView>
  );
}

const styles = StyleSheet.create({ page: { alignItems: 'center' } });
