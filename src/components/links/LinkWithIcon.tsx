/*
 * Lays out a link as a row with an optional image and a title, and leaves access, password and
 * opening to `Link`. Its own props are turned into those of `Link`: `screenName` becomes `screen`,
 * and `authOnly` becomes a restriction text.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { Image } from '../images/Image';
import { ImageWithId } from '../images/ImageWithId';
import { LargeText } from '../text/texts';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { Link, type LinkProps } from './Link';

type LinkWithIconProps = Pick<
  LinkProps,
  'url' | 'hasPassword' | 'password' | 'isExternal' | 'linkType' | 'extraParams' | 'webpageId'
> & {
  title: string;
  screenName?: string;
  /**
   * Wins over `imageId`; with neither, the title starts the row.
   */
  imageUrl?: string;
  imageId?: string;
  authOnly?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** A link as a row of a list. */
export function LinkWithIcon(props: LinkWithIconProps) {
  // When there is a `url`, `screen` is passed empty. The row then opens the address, and whether
  // it needs a sign-in depends on `authOnly` alone.
  const { title, url, screenName, webpageId, imageUrl, imageId, authOnly, style, ...link } = props;
  return (
    <Link
      {...link}
      title={title}
      url={url}
      screen={url ? '' : screenName}
      webpageId={webpageId || undefined}
      accessRestrictions={authOnly ? 'pravik' : ''}
      style={[styles.row, style]}
    >
      {imageUrl ? (
        <Image source={{ uri: imageUrl }} resizeMode="contain" style={styles.image} />
      ) : (
        !!imageId && <ImageWithId id={imageId} resizeMode="contain" style={styles.image} />
      )}
      <LargeText text={title} style={styles.title} />
    </Link>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.m, minHeight: TOUCH_TARGET },
  image: { width: 24, height: 24 },
  title: { flex: 1, minWidth: 0 },
});
