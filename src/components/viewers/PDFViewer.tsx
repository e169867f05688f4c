import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { later } from '../later';
import { Error } from '../screen/Error';
import { useTheme } from '../theme/ThemeProvider';

const PdfView = later(async () => (await import('../../platform/media/PdfView')).default);

type PDFViewerProps = {
  url: string;
  /** Keep the downloaded file. */
  cache?: boolean;
  singlePage?: boolean;
  onLoadComplete?: (pageCount: number) => void;
};

/** A PDF document as wide as the screen. In a box without a size it only counts the pages. */
export function PDFViewer({ url, cache = true, singlePage, onLoadComplete }: PDFViewerProps) {
  const { colors } = useTheme();
  const [error, setError] = useState('');
  if (error) return <Error text={error} />;
  return (
    <View style={styles.column}>
      <PdfView
        url={url}
        cache={cache}
        singlePage={singlePage}
        color={colors.contrast}
        onLoad={onLoadComplete}
        onError={() => setError(translate('pdfFailedToLoadErrorMessage'))}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1, alignItems: 'center', justifyContent: 'flex-start' },
});
