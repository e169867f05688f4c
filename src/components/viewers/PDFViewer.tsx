/*
 * Shows a PDF and chooses what stands in its place when it can't be drawn. A failure is kept
 * together with the network state in which it happened, and counts only while that state lasts. A
 * document that the browser may still show gets a link there; other failures get a message.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { getIsOnline } from '../../app/requests/networkState';
import { getCurrentEvent } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { tryToOpenUrl } from '../../platform/pages/tryToOpenUrl';
import { Icon } from '../icons/Icon';
import { later } from '../later';
import { EmptyView } from '../screen/EmptyView';
import { Error } from '../screen/Error';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';
import { OPEN_OUTSIDE } from './OutsidePage';

/**
 * The dynamic import leaves the PDF code unloaded until it is asked for.
 */
const PdfView = later(async () => (await import('../../platform/media/PdfView')).default);

type PDFViewerProps = {
  url: string;
  /** Keep the downloaded file. */
  cache?: boolean;
  /**
   * Marks a preview as well: its failures show no button.
   */
  singlePage?: boolean;
  onLoadComplete?: (pageCount: number) => void;
};

/** A PDF document as wide as the screen. In a box without a size it only counts the pages. */
export function PDFViewer({ url, cache = true, singlePage, onLoadComplete }: PDFViewerProps) {
  const { colors } = useTheme();
  // Without an open event the id is an empty string, not undefined.
  const { id: eventId = '' } = useSelector(getCurrentEvent);
  const isOnline = useSelector(getIsOnline);
  const [failed, setFailed] = useState<{ how: 'broken' | 'outside'; isOnline: boolean }>();
  // It is tried again once the network is back.
  const failure = failed?.isOnline === isOnline ? failed.how : undefined;
  // A failure noted offline as { how: 'broken', isOnline: false } no longer matches when isOnline
  // turns true. Then failure is undefined and PdfView is mounted again, without any reset of the
  // state.
  if (failure === 'outside') return <OutsideDocument url={url} isPreview={singlePage} />;
  if (failure) {
    const text = translate('pdfFailedToLoadErrorMessage');
    if (singlePage) return <Error text={text} />;
    // Clearing the failure mounts the viewer again at once, also when the network hasn't changed.
    return <EmptyView title={text} onRefresh={() => setFailed(undefined)} />;
  }
  return (
    <View style={styles.column}>
      <PdfView
        url={url}
        eventId={eventId}
        cache={cache}
        singlePage={singlePage}
        color={colors.contrast}
        onLoad={onLoadComplete}
        onError={(mayBrowserShow) =>
          setFailed({ how: mayBrowserShow ? 'outside' : 'broken', isOnline })
        }
      />
    </View>
  );
}

/** Stands for a document that this page may not read, though the browser may. */
function OutsideDocument({ url, isPreview }: { url: string; isPreview?: boolean }) {
  // A preview gets a bare icon.
  if (isPreview) {
    return (
      <View style={[styles.column, styles.preview]}>
        <Icon type="material-community" name="file-pdf-box" size={40} color={Palette.BLACK_38} />
      </View>
    );
  }
  // The refresh button of the empty view serves as the link here: it opens the address and loads
  // nothing again.
  return (
    <EmptyView
      iconName="file-pdf-box"
      title="This document opens in your browser"
      tapToRefreshTitle={OPEN_OUTSIDE}
      onRefresh={() => tryToOpenUrl(url)}
    />
  );
}

const styles = StyleSheet.create({
  column: { flex: 1, alignItems: 'center', justifyContent: 'flex-start' },
  preview: { justifyContent: 'center' },
});
