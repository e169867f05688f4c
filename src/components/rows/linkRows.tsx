/*
 * Draws links in two looks: a list row with a leading icon, and a resource row with a bold name
 * and an icon in a coloured square. Both take their behaviour from linkProps, so access, password
 * and PDF handling stay the same in the two. They differ in their icon tables and in what happens
 * to a type that no table knows.
 */
import { StyleSheet, View } from 'react-native';
import { ownMember } from '../../app/ownMember';
import { userHasAccessToPage } from '../../content/pages/pageAccess';
import { lockOfLink } from '../../content/queries/contentLocks';
import { Icon } from '../icons/Icon';
import { Link } from '../links/Link';
import { LargeText } from '../text/texts';
import { getBlackOrWhiteCalculated } from '../theme/colors';
import { radii } from '../theme/layout';
import { Palette } from '../theme/palette';
import { textStyles } from '../theme/textStyles';
import { useTheme } from '../theme/ThemeProvider';
import { rowStyles } from './rowStyles';
import type { ContentItem } from './contentItem';

type LinkRowProps = {
  item: Pick<ContentItem, 'id' | 'name' | 'url' | 'mimeType' | 'hasPassword' | 'password'>;
};

/**
 * Keys are whole types or the part before a slash: 'interactive/quiz' is not found as a whole,
 * then 'interactive' gives 'question-answer'.
 */
const ICONS: Record<string, string> = {
  ask_speaker: 'help',
  evaluation: 'assignment',
  like_abstract: 'thumbs-up',
  interactive: 'question-answer',
  send_email_to_speaker: 'email',
  eposter: 'insert-drive-file',
  voting: 'checkbox',
  'text/html': 'language',
};
const LIST_ICONS: Record<string, string> = {
  ...ICONS,
  'application/pdf': 'picture-as-pdf',
  'video/mp4': 'play-box-outline',
};
/**
 * It has no entry for 'video/mp4', so a video among the resources gets the general icon.
 */
const RESOURCE_ICONS: Record<string, string> = { ...ICONS, 'application/pdf': 'file-download' };

/** By the exact type, else by its part before the slash. */
const iconFor = (icons: Record<string, string>, mimeType?: string | null): string | undefined =>
  ownMember(icons, mimeType) ?? ownMember(icons, mimeType?.split('/')[0]);

/**
 * The lock is looked up when mayOpen is called, not while the row is drawn, so drawing never waits
 * for it.
 */
const linkProps = ({ item }: LinkRowProps) => ({
  url: item.url ?? undefined,
  title: item.name ?? undefined,
  hasPassword: !!item.hasPassword,
  password: item.password,
  // Lists and searches show it, too, where its own place is closed.
  mayOpen: async () => userHasAccessToPage({ accessRestrictions: await lockOfLink(item.id) }),
  forcePdf: !!item.mimeType?.includes('pdf'),
  style: rowStyles.whole,
});

/** A link of the event's content. */
export function LinkListItem(props: LinkRowProps) {
  const { mimeType, name } = props.item;
  // There is no fallback here: 'image/png' finds nothing, and the row begins with its name.
  const icon = iconFor(LIST_ICONS, mimeType);
  // The video icon's name belongs to this icon set; undefined leaves the choice of set to Icon for
  // the others.
  const type = mimeType === 'video/mp4' ? 'material-community' : undefined;
  return (
    <Link {...linkProps(props)}>
      {!!icon && <Icon name={icon} type={type} color={Palette.BLACK_87} />}
      <LargeText text={name} style={styles.name} />
    </Link>
  );
}

/** A download or page of an exhibitor. */
export function LinkResourceItem(props: LinkRowProps) {
  // This colour fills the square, and the icon's black or white is calculated from it, so the two
  // must stay the same value.
  const { contrast } = useTheme().colors;
  const icon = iconFor(RESOURCE_ICONS, props.item.mimeType) ?? 'open-in-new';
  return (
    <Link {...linkProps(props)}>
      <LargeText text={props.item.name} style={[styles.name, styles.resourceName]} />
      <View style={[styles.square, { backgroundColor: contrast }]}>
        <Icon name={icon} color={getBlackOrWhiteCalculated(contrast)} />
      </View>
    </Link>
  );
}

const styles = StyleSheet.create({
  name: { flex: 1, minWidth: 0 },
  resourceName: textStyles.mediumTextBold,
  square: {
    width: 40,
    height: 40,
    borderRadius: radii.m,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
