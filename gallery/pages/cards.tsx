/*
 * Shows cards, chips, tags and the accordion with invented event content. Nearly everything is
 * fixed data passed as props; only the chips keep a choice. The current user's card takes no props
 * here, so what it shows has to come from the providers around the gallery.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DefaultButton } from '../../src/components/buttons/DefaultButton';
import { Card } from '../../src/components/cards/Card';
import { Chip } from '../../src/components/cards/Chip';
import { Collapse } from '../../src/components/cards/Collapse';
import { CurrentUserCard } from '../../src/components/cards/CurrentUserCard';
import { NotesCard } from '../../src/components/cards/NotesCard';
import { SimpleCard } from '../../src/components/cards/SimpleCard';
import { Tag, TagRounded } from '../../src/components/cards/tags';
import { Icon } from '../../src/components/icons/Icon';
import { MediumText } from '../../src/components/text/texts';
import type { Examples } from '../examples';
import { samplePicture } from '../samplePicture';

/**
 * Passed where a component is to be shown as pressable or closable but nothing should happen.
 */
const nothing = () => undefined;
/**
 * Long enough to run over several lines on a narrow card, which gives the note card's limit of two
 * lines something to cut.
 */
const TEXT =
  'Lunch symposium moved to Hall 2. The doors open at 12:15; bring your badge, seats are first come, first served.';

/**
 * The three subjects act like radio buttons: one title is held, so choosing "Surgery" releases
 * "Cardiology", and pressing the chosen one again keeps it. The last two chips have a close
 * handler that does nothing, so they stay when closed.
 */
function Chips() {
  const [chosen, choose] = useState('Cardiology');
  return (
    <View style={styles.row}>
      {['Cardiology', 'Surgery', 'Nursing'].map((title) => (
        <Chip
          key={title}
          title={title}
          closable={false}
          isSelected={title === chosen}
          onPress={() => choose(title)}
        />
      ))}
      <Chip title="Hall 4" leftIcon="map-marker" onClose={nothing} />
      <Chip title="Saved" onClose={nothing} isSelected />
    </View>
  );
}

/**
 * The dates are fixed moments in UTC, so the examples do not change from day to day; the clock
 * time that appears may still depend on the zone used to show it. The cover is a generated
 * picture, so that card needs no image from the network.
 */
export const cards: Examples = {
  'News card': () => (
    <Card
      title="Room change"
      preTitle="Today, 10:40"
      TitleIcon={<Icon type="material-community" name="pin" size={20} />}
      description={TEXT}
      onCardPress={nothing}
    />
  ),
  'Card with a button inside': () => (
    <Card title="Coffee with Ada Okafor" subtitle="Foyer" onCardPress={nothing}>
      <DefaultButton title="Join the call" onPress={nothing} />
    </Card>
  ),
  'Card with a cover': () => (
    <Card
      big
      title="Opening ceremony"
      subtitle="Main hall"
      cover={samplePicture('#9fc5e8', '#38761d').uri}
      description="With the string quartet of the university."
    />
  ),
  'Card with a date': () => (
    <Card
      title="Meeting with Ada Okafor"
      subtitle="Café, level 1"
      timedItem={{ kind: 'Appointment', start: '2027-05-14T09:30:00Z' }}
      submit
      submitLabel="Accept"
      buttonIconName="check"
    />
  ),
  'Note card': () => (
    <NotesCard
      title="Ask about the follow-up"
      timedItem={{ kind: 'Timeslot', start: '2027-05-14T11:00:00Z' }}
      description={TEXT}
      descriptionNumberOfLines={2}
      onCardPress={nothing}
    />
  ),
  'Current user': () => <CurrentUserCard />,
  'Simple card': () => (
    <SimpleCard style={styles.simple}>
      <MediumText text="Only a surface" />
    </SimpleCard>
  ),
  Chips,
  // One tag has both a press handler and the active look, the next only the handler, and the last
  // neither, with a background of its own.
  Tags: () => (
    <View style={styles.row}>
      <Tag text="Speaker" />
      <TagRounded text="Achievements" active onPress={nothing} />
      <TagRounded text="Leaderboard" onPress={nothing} />
      <TagRounded text="120 points" customBackgroundColor="#313131" />
    </View>
  ),
  'Accordion of links': () => (
    <View style={styles.accordion}>
      <Collapse
        data={[
          {
            title: 'Travel and stay',
            icon: 'train',
            items: [
              { title: 'Hotels nearby', url: 'https://example.org/hotels' },
              { title: 'Getting there', url: 'https://example.org/travel' },
            ],
          },
          { title: 'Guidelines', icon: 'description', items: [{ title: '2027', screen: 'g27' }] },
        ]}
      />
    </View>
  ),
};

/**
 * The accordion gets a fixed height because the page around it scrolls and sets no height that it
 * could fill.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  simple: { padding: 16 },
  accordion: { height: 260 },
});
