/*
 * Shows avatars, contact buttons, a business card, presence marks and arrows for one invented
 * person. The constants at the top are built on each other and reused across the examples, so a
 * change to the person shows in several places. There is no state; handlers that a component asks
 * for do nothing.
 */
import { StyleSheet, View } from 'react-native';
import { Arrow } from '../../src/components/people/Arrow';
import { AvatarCircle } from '../../src/components/people/AvatarCircle';
import { AvatarDefault } from '../../src/components/people/AvatarDefault';
import { AvatarPersonal } from '../../src/components/people/AvatarPersonal';
import { AvatarPravik } from '../../src/components/people/AvatarPravik';
import { Contact } from '../../src/components/people/profile/Contact';
import { InfoContact, InfoLinks } from '../../src/components/people/profile/ContactButtons';
import { MyCard } from '../../src/components/people/profile/MyCard';
import { UserStatus } from '../../src/components/people/UserStatus';
import type { Examples } from '../examples';
import { samplePicture } from '../samplePicture';

/**
 * Has no picture, so the avatars that get this record must do with the name and the colour.
 */
const ada = { firstName: 'Ada', lastName: 'Okafor', color: '#7b4b94' };
/**
 * The same person plus a picture, copied so that the record without one stays as it is.
 */
const photo = { ...ada, imageUrl: samplePicture('#7b4b94', '#d64550').uri };
/**
 * The country code is a number and stands apart from the phone number, which is a text and so
 * keeps its space.
 */
const contact = { email: 'ada.okafor@example.org', phoneCode: 234, phone: '555 0142' };
/**
 * Shared by the link buttons and the full contact section; the ids have to stay distinct.
 */
const links = [
  { id: 1, type: 'linkedin', url: 'linkedin.example/ada' },
  { id: 2, type: 'twitter', url: 'ada' },
  { id: 3, type: 'website', url: 'ada.example.org' },
];
/**
 * Goes with editMode, where the avatar gets a handler for a press on it.
 */
const nothing = () => undefined;

/**
 * Conversation avatars vary one thing at a time: a count, an online mark, a blocked person and
 * somebody with a first name only. AvatarPersonal gets no user data here, unlike its neighbours,
 * so whom it shows isn't decided by this page. The framed pictures pass the address wrapped in an
 * object with a uri.
 */
export const people: Examples = {
  'Conversation avatars': () => (
    <View style={styles.row}>
      <AvatarCircle userData={ada} size={48} initialsFontSize={17} showBadge badge={3} />
      <AvatarCircle userData={photo} size={48} showOnlineStatus online />
      <AvatarCircle userData={ada} size={48} initialsFontSize={17} showOnlineStatus blocked />
      <AvatarCircle userData={{ firstName: 'Ines' }} size={48} showOnlineStatus />
    </View>
  ),
  'Account avatars': () => (
    <View style={styles.row}>
      <AvatarPersonal />
      <AvatarPravik userData={ada} size={40} />
      <AvatarPravik userData={{ firstName: 'Ines', lastName: '' }} size={40} />
      <AvatarPersonal size={96} initialsFontSize={32} editMode onChangeAvatarPress={nothing} />
    </View>
  ),
  'Framed pictures': () => (
    <View style={styles.row}>
      <AvatarDefault avatarSource="" size={80} placeholderIconSize={64} />
      <AvatarDefault avatarSource="" size={80} rounded placeholderIconTintColor="#b8c2ce" />
      <AvatarDefault avatarSource={{ uri: photo.imageUrl }} size={80} />
      <AvatarDefault
        avatarSource={{ uri: photo.imageUrl }}
        size={96}
        rounded
        editMode
        onChangeAvatarPress={nothing}
      />
    </View>
  ),
  'Business card': () => <MyCard eventId="gallery" />,
  'Ways to reach somebody': () => (
    <View style={styles.row}>
      <InfoContact contact={contact} iconPressEnabled />
      <InfoLinks links={links} />
    </View>
  ),
  'Contact details': () => <Contact contact={contact} links={links} country="Nigeria" />,
  // Only ids are passed, so each mark has to find the person's presence by itself.
  Presence: () => (
    <View style={styles.row}>
      <UserStatus userId={7} />
      <UserStatus userId={8} />
    </View>
  ),
  // The const assertion keeps the four words as literal types; without it they would widen to
  // string and no longer fit a direction property that takes only those words.
  Arrows: () => (
    <View style={styles.row}>
      {(['up', 'right', 'down', 'left'] as const).map((direction) => (
        <Arrow key={direction} direction={direction} width={14} height={10} color="#5E5E61" />
      ))}
    </View>
  ),
};

/**
 * Rows wrap, so avatars of 40 to 96 can stand together on a narrow screen, centred on each line.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 20 },
});
