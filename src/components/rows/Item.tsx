import { Collapse, type SectionEntry } from '../cards/Collapse';
import { LinkWithIcon } from '../links/LinkWithIcon';
import { rowStyles } from './rowStyles';

type Maybe<T> = T | null;

/** A configured link, or a group of them. */
export type LinkItem = {
  commonTitle?: Maybe<string>;
  url?: Maybe<string>;
  /** A page's name or an object's id; counts when there is no `url`. */
  screenName?: Maybe<string>;
  webpageId?: Maybe<string>;
  imageUrl?: Maybe<string>;
  hasPassword?: Maybe<boolean>;
  password?: Maybe<string>;
  authOnly?: Maybe<boolean>;
  isExternal?: Maybe<boolean>;
  link?: Maybe<{ linkType?: Maybe<string> }>;
  /** Of a group, which also has `title` and `icon`. */
  items?: SectionEntry['items'];
  title?: Maybe<string>;
  icon?: Maybe<string>;
};

/** A row of a page of links. */
export function Item({ item }: { item: LinkItem }) {
  if (item.items) {
    const { items, title, icon } = item;
    return <Collapse data={[{ items, title: title ?? '', icon: icon ?? undefined }]} />;
  }
  return (
    <LinkWithIcon
      title={item.commonTitle ?? ''}
      url={item.url ?? undefined}
      screenName={item.screenName ?? undefined}
      webpageId={item.webpageId ?? undefined}
      imageUrl={item.imageUrl ?? undefined}
      hasPassword={!!item.hasPassword}
      password={item.password ?? undefined}
      authOnly={!!item.authOnly}
      isExternal={!!item.isExternal}
      linkType={item.link?.linkType ?? undefined}
      style={rowStyles.whole}
    />
  );
}
