/*
 * Shows a scrolling list of sections, each a header that opens and closes a panel of links.
 * Collapse makes one CollapseSection for each entry of `data` and, if asked, a last one with the
 * caller's own header and panel. Each section keeps its own open state, so opening one leaves the
 * others alone. Header and LinkRow draw the sections that come from data, while Collapsible moves
 * the panel.
 */
import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type ViewStyle } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { Link } from '../links/Link';
import { LargeText } from '../text/texts';
import { getReadableColor } from '../theme/colors';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { useTheme } from '../theme/ThemeProvider';
import { Collapsible } from './Collapsible';

/**
 * Leads to `url` when that is not empty, otherwise to `screen`.
 */
export type LinkEntry = {
  url?: string;
  /** A content object's id or a configured page's name. */
  screen?: string;
  title?: string;
  linkTitle?: string;
  hasPassword?: boolean;
  password?: string;
};

export type SectionEntry = { title: string; icon?: string; items?: LinkEntry[] };

type CollapseProps = {
  data?: SectionEntry[];
  /** One more section with this header and `customChildren` in its panel. */
  customParent?: ReactNode;
  customChildren?: ReactNode;
  /**
   * Runs at each press of a header, whether the section opens or closes, and is not told which
   * section it was.
   */
  onParentClick?: () => void;
  contentContainerStyle?: ViewStyle;
};

/** Sections of links that open and close, each by itself. */
export function Collapse(props: CollapseProps) {
  // The key made of title and index also ties the open state to both: a section that is renamed or
  // moves to another place starts closed again.
  const { data = [], customParent, customChildren, onParentClick } = props;
  return (
    <View style={styles.fill}>
      <ScrollView contentContainerStyle={props.contentContainerStyle}>
        {data.map((item, index) => (
          // Titles may repeat.
          <CollapseSection
            key={`${item.title} ${index}`}
            item={item}
            onClickFunction={onParentClick}
          />
        ))}
        {!!customParent && (
          <CollapseSection
            customParent={customParent}
            customChildren={customChildren}
            onClickFunction={onParentClick}
          />
        )}
      </ScrollView>
    </View>
  );
}

type CollapseSectionProps = {
  /**
   * `false` or left out for a section that brings its own header and panel.
   */
  item?: SectionEntry | false;
  customParent?: ReactNode;
  customChildren?: ReactNode;
  onClickFunction?: () => void;
};

/**
 * Draws the custom header or panel where there is one and falls back to `item` for the other. The
 * two fall back separately, so a custom header can stand above the links of an item.
 */
export function CollapseSection(props: CollapseSectionProps) {
  const { item = false, customParent, customChildren, onClickFunction } = props;
  // Starts closed. Collapsible takes the panel's children away once it has closed, so state kept
  // inside them is lost with each closing.
  const [collapsed, setCollapsed] = useState(true);
  const toggle = () => {
    setCollapsed(!collapsed);
    onClickFunction?.();
  };
  return (
    <View>
      <Touchable onPress={toggle} aria-expanded={!collapsed} pressedOpacity={0.8}>
        {customParent ?? (item && <Header item={item} collapsed={collapsed} />)}
      </Touchable>
      <Collapsible collapsed={collapsed}>
        {customChildren ??
          (item &&
            item.items?.map((entry, index) => (
              <LinkRow key={`${entry.title} ${index}`} entry={entry} />
            )))}
      </Collapsible>
    </View>
  );
}

function Header({ item, collapsed }: { item: SectionEntry; collapsed: boolean }) {
  const { colors } = useTheme();
  return (
    <View style={styles.header}>
      {!!item.icon && <Icon name={item.icon} color={getReadableColor(colors.contrast)} />}
      <LargeText text={item.title} style={styles.title} />
      <Icon type="material-community" name={collapsed ? 'chevron-up' : 'chevron-down'} />
    </View>
  );
}

/**
 * The label for screen readers is `title`, or `linkTitle` when that is empty. `password` and
 * `hasPassword` are only passed on; Link deals with them.
 */
function LinkRow({ entry }: { entry: LinkEntry }) {
  const { url, screen, title, linkTitle, hasPassword, password } = entry;
  return (
    <Link
      {...(url ? { url } : { screen })}
      title={title || linkTitle}
      hasPassword={hasPassword}
      password={password}
      aria-label={title || linkTitle}
      style={styles.link}
    >
      <LargeText text={title} style={styles.title} />
    </Link>
  );
}

/**
 * The left padding of a link repeats the header's padding and gap with 24 between them, so links
 * line up with a section title that follows an icon 24 wide.
 */
const styles = StyleSheet.create({
  fill: { flex: 1, justifyContent: 'center' },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    minHeight: 56,
    paddingHorizontal: spacing.l,
  },
  title: { flex: 1, minWidth: 0, fontSize: 16 },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: TOUCH_TARGET,
    paddingLeft: spacing.l + 24 + spacing.m,
    paddingRight: spacing.l,
  },
});
