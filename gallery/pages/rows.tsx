/*
 * Shows list rows for each kind of content, with the sample items as data. Most entries go through
 * one helper that draws a whole list with the same options on each row; links, places,
 * conversations and users have row components of their own and are written out. Conversations are
 * built here, with times counted back from the moment the module loads.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ConversationListItem } from '../../src/components/people/ConversationListItem';
import { UserListItem } from '../../src/components/people/UserListItem';
import { Item } from '../../src/components/rows/Item';
import { LinkResourceItem } from '../../src/components/rows/linkRows';
import { ListItem, type ListItemProps } from '../../src/components/rows/ListItem';
import { PlaceListItem } from '../../src/components/rows/PlaceListItem';
import type { Examples } from '../examples';
import * as items from '../sampleItems';
import { samplePicture } from '../samplePicture';

const photo = samplePicture('#7b4b94', '#d64550').uri;

/**
 * Widens its content by 16 on either side, beyond the edges of the parent's content box.
 */
const Wide = ({ children }: { children: ReactNode }) => <View style={styles.wide}>{children}</View>;

/**
 * Takes the props of a single row, but swaps item for a list called of, so a new option of
 * ListItem can be passed here without a change.
 */
type RowsProps = Omit<ListItemProps, 'item'> & { of: ListItemProps['item'][] };

/**
 * Everything except the list is spread onto each row. The item ids serve as keys and must be
 * unique within one list.
 */
const Rows = ({ of, ...props }: RowsProps) => (
  <Wide>
    {of.map((item) => (
      <ListItem key={item.id} item={item} {...props} />
    ))}
  </Wide>
);

/**
 * Gives microseconds: 20 minutes are 1,200,000 ms, taken from the clock and then multiplied by
 * 1000. The result stays below the largest exact integer of a number. It is worked out once at
 * load, so messages age while the page stays open.
 */
const minutesAgo = (minutes: number) => (Date.now() - minutes * 60_000) * 1000;
/**
 * Used as chat partner, message author and user. The chat adds online to a copy, so the other uses
 * don't carry it.
 */
const ines = { id: 8, firstName: 'Ines', lastName: 'Peeters', color: '#0b7a75' };

/**
 * Titles double as React keys below and must differ. The last conversation has no message, no
 * unread count and no participant id, which is the sparsest case a row has to draw.
 */
const conversations = [
  {
    kind: 'chat',
    title: 'Ines Peeters',
    participant: { ...ines, online: true },
    unreadCount: 3,
    lastMessage: { txt: 'See you at the ferry!', timestamp: minutesAgo(20), participant: ines },
  },
  {
    kind: 'groupchat',
    title: 'Slow water: what the harbour remembers of the storm of 1953',
    unreadCount: 120,
    lastMessage: {
      txt: 'Does anybody have the slides of this morning? I missed the second half because of the tram.',
      timestamp: minutesAgo(26 * 60),
      participant: ines,
    },
  },
  { kind: 'chat', title: 'د. ليلى حداد', participant: { firstName: 'ليلى', lastName: 'حداد' } },
];

/**
 * The example of one day takes the first two sessions because both keep the default start, which
 * falls on the day passed. The exhibitor's resources stop after four links, which leaves out the
 * web page at the end of that list.
 */
export const rows: Examples = {
  Sessions: () => <Rows of={items.sessions} locationVisible />,
  'Sessions of one day': () => <Rows of={items.sessions.slice(0, 2)} day="2027-03-04" />,
  Posters: () => <Rows of={items.posters} />,
  Appointments: () => <Rows of={items.appointments} />,
  // The list is built anew at each draw, but its ids stay the same, so React keeps the rows.
  Persons: () => <Rows of={items.persons(photo)} showSave />,
  Institutions: () => <Rows of={items.institutions(photo)} showSave />,
  'Classifiers as rows': () => <Rows of={items.classifiers} />,
  'Classifiers as chips': () => (
    <View style={styles.chips}>
      {items.classifiers.map((item) => (
        <ListItem key={item.id} item={item} withChips />
      ))}
    </View>
  ),
  'Links and web pages': () => <Rows of={items.links} />,
  'Resources of an exhibitor': () => (
    <Wide>
      {items.links.slice(0, 4).map((item) => (
        <LinkResourceItem key={item.id} item={item} />
      ))}
    </Wide>
  ),
  'Configured links': () => (
    <Wide>
      <Item item={{ commonTitle: 'Travel notes', url: 'https://example.org', imageUrl: photo }} />
      <Item item={{ commonTitle: 'Programme', screenName: 'programme' }} />
      <Item
        item={{
          title: 'Around the congress',
          icon: 'place',
          items: [{ title: 'Ferry', url: 'https://example.org' }],
        }}
      />
    </Wide>
  ),
  // The second place borrows the long session name to test wrapping. The index and its "!" rely on
  // the order and length of the sample sessions.
  Places: () => (
    <>
      <PlaceListItem item={{ room: { id: 'hall', name: 'Great Hall' } }} alignSelf="flex-start" />
      <PlaceListItem
        item={{ room: { id: 'bar', name: items.sessions[1]!.name } }}
        alignSelf="flex-start"
      />
    </>
  ),
  'One button each': () => <Rows of={items.sessions.slice(0, 2)} onPress={() => undefined} />,
  // The user's id, 7, differs from the 8 of Ines, so the last messages were written by somebody
  // else.
  Conversations: () => (
    <Wide>
      {conversations.map((conversation) => (
        <ConversationListItem
          key={conversation.title}
          conversation={conversation}
          userData={{ id: 7 }}
        />
      ))}
    </Wide>
  ),
  // Covers a bare first and last name, a name with job and company, and a user known only by
  // displayName.
  Users: () => (
    <Wide>
      <UserListItem item={{ id: 7, firstName: 'Ada', lastName: 'Okafor' }} />
      <UserListItem item={{ ...ines, jobTitle: 'Professor', companyName: 'University' }} />
      <UserListItem item={{ id: 9, displayName: 'Quang Đặng' }} />
    </Wide>
  ),
};

const styles = StyleSheet.create({
  wide: { marginHorizontal: -16 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
