/*
 * Shows the compact lists: questions, persons, institutions, presentations, sponsors, tags, tracks
 * and chat messages. Two of them react. Questions derives its marks from a single stored id, and
 * Persons filters its list by the search text held in state. The others draw fixed data, partly
 * taken from the sample items.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ActiveQuestions } from '../../src/components/shortLists/ActiveQuestions';
import { Industry } from '../../src/components/shortLists/Industry';
import { PresentationList } from '../../src/components/shortLists/PresentationList';
import { Sponsors } from '../../src/components/shortLists/Sponsors';
import { Tags } from '../../src/components/shortLists/Tags';
import { Tracks } from '../../src/components/shortLists/Tracks';
import { UserDefault } from '../../src/components/shortLists/UserDefault';
import { UserSessionChat } from '../../src/components/shortLists/UserSessionChat';
import type { Examples } from '../examples';
import * as sample from '../sampleItems';
import { samplePicture } from '../samplePicture';

/**
 * Kept as the whole picture object because Sponsors takes it as img, while the person and
 * institution lists take only its uri.
 */
const photo = samplePicture('#7b4b94', '#d64550');
/**
 * Built once at load, so typing in the search filters the same objects instead of making new ones
 * at each key press.
 */
const persons = sample.persons(photo.uri);
/**
 * The long name and the missing colour are the edge cases, and Tags and Tracks both draw them.
 */
const topics = [
  { id: 1, name: 'Tides', color: '#0f6f73' },
  { id: 2, name: 'Everything that grows between them', color: '#ffd166' },
  { id: 3, name: 'Without a colour' },
];

const QUESTIONS = [
  { id: 1, content: 'How long does a meadow take to come back?', loveCount: 12 },
  { id: 2, content: 'Who pays for it?', loveCount: 0 },
];

function Questions() {
  // Holds the id of the one loved question, so loving question 2 takes the mark from question 1.
  // Removing the mark stores 0, which no question uses as an id. The counts don't change with it.
  const [loved, setLoved] = useState<number | string>(1);
  return (
    <ActiveQuestions
      style={styles.wide}
      items={QUESTIONS.map((question) => ({ ...question, isLoved: question.id === loved }))}
      onLovePress={(id, isLoved) => setLoved(isLoved ? id : 0)}
    />
  );
}

function Persons() {
  const [text, setText] = useState('');
  // An empty text is contained in every name, so the full list shows at first; "ines" leaves only
  // the person with Ines in the name. An item without a name yields undefined and is dropped even
  // when the text is empty.
  const found = persons.filter(({ name }) => name?.toLowerCase().includes(text.toLowerCase()));
  // The list is told it is loading more only while the search is empty; the first letter typed
  // turns that off.
  return (
    <View style={styles.part}>
      <UserDefault items={found} hasSearch onChangeSearch={setText} loadingMore={!text} />
    </View>
  );
}

export const shortLists: Examples = {
  Questions,
  Persons,
  Institutions: () => (
    <View style={styles.part}>
      <Industry items={sample.institutions(photo.uri)} />
    </View>
  ),
  // The third presentation has times relative to the moment of loading, while the first two have
  // fixed ones.
  Presentations: () => (
    <View style={styles.part}>
      <PresentationList data={sample.sessions.slice(0, 3)} />
    </View>
  ),
  Sponsors: () => (
    <View style={styles.wide}>
      <Sponsors items={[{ name: 'Harbour Instruments', img: photo }, { name: 'Slow Water' }]} />
    </View>
  ),
  Tags: () => <Tags items={topics} />,
  Tracks: () => (
    <View style={styles.low}>
      <Tracks items={topics} />
    </View>
  ),
  'Messages of a session': () => (
    <View style={styles.wide}>
      <UserSessionChat
        items={[
          { name: 'Ada Okafor', date: '09:12', message: 'Can the back row hear the speaker?' },
          {
            name: 'Ines Peeters',
            date: '09:14',
            message:
              'We can now. Somebody has closed the door to the coffee bar, and it is as quiet as a library.',
          },
        ]}
      />
    </View>
  ),
};

/**
 * The taller lists get a fixed height, which gives a scrolling list a limit within the page.
 */
const styles = StyleSheet.create({
  wide: { marginHorizontal: -16 },
  part: { height: 360, marginHorizontal: -16 },
  low: { height: 180, marginHorizontal: -16 },
});
