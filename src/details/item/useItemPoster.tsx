/*
 * Finds the file shown as an item's poster, counts its pages and opens it. The count comes from a
 * hidden viewer, which the caller has to mount; its result returns through state and completes the
 * poster.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { NavigationService } from '../../app/NavigationService';
import type { AppState } from '../../app/store';
import { PDFViewer } from '../../components/viewers/PDFViewer';
import type { DetailItem } from '../../content/queries/detailItem';
import { getVirtualSessionById } from '../../live/virtualState';

export type ItemPoster = {
  name: string;
  url: string;
  /** Nothing until the document has been read. */
  pageCount?: number;
};

/**
 * One shared object, so that passing it repeatedly doesn't look like a changed prop.
 */
export const NO_POSTER: ItemPoster = { name: '', url: '' };

type PosterItem = Pick<DetailItem, 'objectType' | 'posterPdf'> & { id?: string };

/** What a presenter uploaded comes before the file that came with the event. */
function useFile({ id = '', objectType, posterPdf }: PosterItem) {
  // Takes the first user of the session who has an uploaded file.
  const presenter = useSelector((state: AppState) =>
    getVirtualSessionById(state, id)?.VirtualEventUsers?.find(
      (user) => user.uploadedPresentationUrl,
    ),
  );
  // Where the type doesn't release posters, neither file is given out, not even a presenter's
  // upload.
  if (!objectType?.posterAvailableToAttendees) return undefined;
  return presenter
    ? { name: presenter.uploadedPresentationFilename, url: presenter.uploadedPresentationUrl }
    : posterPdf;
}

/** The poster or the slides of a session, and an element that draws nothing but counts the pages. */
export function useItemPoster(item: PosterItem) {
  const file = useFile(item);
  const [counted, setCounted] = useState<{ url: string; pages: number }>();
  const name = file?.name ?? '';
  const url = file?.url ?? '';
  // The count is stored with its url, so when the file changes the old number is dropped at once
  // instead of describing the new file.
  const pageCount = counted?.url === url ? counted.pages : undefined;
  const poster = useMemo((): ItemPoster => ({ name, url, pageCount }), [name, url, pageCount]);
  // Keyed by the url, so another file gets a new viewer. It takes no room on the page and is
  // hidden from screen readers.
  const counter = !!url && (
    <View key={url} aria-hidden style={styles.nowhere}>
      <PDFViewer url={url} onLoadComplete={(pages) => setCounted({ url, pages })} />
    </View>
  );
  return { poster, counter };
}

export function openPoster({ name, url }: ItemPoster, itemId: string): void {
  void AnalyticsService.addSample('pdf', itemId, { url }, { url });
  NavigationService.navigate({
    stackName: 'CommonModalStack',
    screenName: 'CommonModal',
    params: { title: name, children: <PDFViewer url={url} /> },
  });
}

const styles = StyleSheet.create({
  nowhere: { position: 'absolute', width: 0, height: 0, overflow: 'hidden' },
});
