import { ScrollView } from 'react-native';

import { useRouteParams } from '../../app/hooks/useRouteParams';
import { translate } from '../../app/texts/TranslationService';
import { useNavigationModalOptions } from '../../components/header/useNavigationModalOptions';
import { Image } from '../../components/images/Image';
import { Container } from '../../components/screen/Container';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { PDFViewer } from '../../components/viewers/PDFViewer';

/** What the member shows at the entrance. */
export function MyDigitalBadge() {
  const { backgroundImage = '' } = useRouteParams<'MyDigitalBadge'>();
  const { width } = useTheme().dimensions;
  useNavigationModalOptions({ title: translate('digitalBadge') });
  return (
    <Container backgroundColor={Palette.WHITE}>
      {backgroundImage.endsWith('.pdf') ? (
        <PDFViewer url={backgroundImage} />
      ) : (
        <ScrollView>
          <Image
            maintainAspectRatio
            source={{ uri: backgroundImage }}
            resizeMode="contain"
            accessibilityLabel={translate('digitalBadge')}
            style={{ width }}
          />
        </ScrollView>
      )}
    </Container>
  );
}
