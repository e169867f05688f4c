/*
 * Shows a page's links as rows, or an empty page when none of them is filled. Menu picks the
 * filled items once, Items waits for their pictures, and toRow cuts each item down to what a row
 * needs.
 */
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { Item } from '../../components/rows/Item';
import { Container } from '../../components/screen/Container';
import { EmptyPage } from '../../components/screen/EmptyPage';
import { readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { asyncForEach } from '../../content/queries/detailItem';
import { feedItemWithImage } from '../../content/queries/images';
import type { Page, PageItem } from '../../content/schemas';

/**
 * A shared constant, so that the fallback is the same array each time.
 */
const NONE: readonly PageItem[] = [];

/** Organisers add rows that they never fill. */
const isFilled = ({ commonTitle, imageId }: PageItem) => !!commonTitle || !!imageId;

/** A page of links. */
export function Menu({ data }: { data: Page }) {
  // Kept in state so that the array stays the same between renders: the effect in Items depends on
  // it and would load the pictures again for a new one.
  const [items] = useState(() => (data.params?.items ?? NONE).filter(isFilled));
  return (
    <Container backgroundColor={Palette.WHITE}>
      {items.length ? <Items items={items} /> : <EmptyPage />}
    </Container>
  );
}

/** The rows come with their pictures, all at once. */
function Items({ items }: { items: readonly PageItem[] }) {
  // Starts empty, so nothing is drawn until the pictures have been dealt with.
  const [rows, setRows] = useState(NONE);
  useEffect(() => {
    // Success and failure both show the rows, since links work without pictures too. The same item
    // objects are passed on, so a picture's address has to be on them by then.
    asyncForEach(items, feedItemWithImage).then(
      () => setRows(items),
      () => setRows(items),
    );
  }, [items]);
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.list}>
      {rows.map((item, index) => (
        <Item key={index} item={toRow(item)} />
      ))}
    </ScrollView>
  );
}

function toRow(item: PageItem & { imageUrl?: string }) {
  const { authOnly, commonTitle, imageUrl, password, screenName, url, isExternal, link } = item;
  // The row gets the password and, beside it, a plain flag that is false for an empty one.
  const hasPassword = !!password;
  const protection = { authOnly, password, hasPassword };
  return { commonTitle, imageUrl, screenName, url, isExternal, link, ...protection };
}

const styles = StyleSheet.create({
  list: { ...readableColumn, paddingVertical: spacing.l },
});
