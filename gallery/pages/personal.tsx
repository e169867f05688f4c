/*
 * Shows the rows, settings and star rating of a personal area as a map from a title to something
 * that draws it. Where a control has to react, the entry is a component with its own state: the
 * control calls the setter, and the next render hands the new value back. The other entries are
 * fixed markup whose presses go to a handler that does nothing.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ImageAssets } from '../../src/components/images/ImageAssets';
import { RatingStars } from '../../src/live/rating/RatingStars';
import { LabelComponent } from '../../src/personal/area/LabelComponent';
import { Item, ItemMultiple } from '../../src/personal/settings/settingRows';
import type { Examples } from '../examples';
import { samplePicture } from '../samplePicture';

const nothing = () => undefined;

/**
 * The first switch and the timezone row are controlled by the state here. The disabled switch is
 * pinned to false and its handler drops the change, so it can't move.
 */
function Settings() {
  const [isOn, setIsOn] = useState(true);
  // Whatever number onChange passes is handed back as chosen on the next render; the text of the
  // option is not stored.
  const [chosen, choose] = useState(0);
  return (
    <View style={styles.wide}>
      <Item
        iconName="remove-red-eye"
        title="Visible in attendee list"
        subtitle="Others can write to you."
        switchValue={isOn}
        onChange={setIsOn}
      />
      <Item
        disabled
        iconName="calendar-outline"
        iconType="material-community"
        title="Reminders"
        subtitle="This device has them switched off."
        switchValue={false}
        onChange={nothing}
      />
      <ItemMultiple
        iconName="settings-outline"
        iconType="material-community"
        title="Timezone of event schedule"
        subtitle=""
        actionTitle="Select timezone"
        options={['Local (UTC+2)', 'Event (UTC-4)']}
        chosen={chosen}
        onChange={choose}
      />
    </View>
  );
}

/**
 * Starts at 3. Deleting stores 0, so RatingStars is given a number here in both cases.
 */
function Rating() {
  const [rating, rate] = useState(3);
  return <RatingStars rating={rating} onRatingPress={rate} onDeleteRating={() => rate(0)} />;
}

/**
 * Entries are functions, so they may read styles, declared further down, because they run after
 * the module has loaded.
 */
export const personal: Examples = {
  'Rows of the personal area': () => (
    <View style={styles.wide}>
      <LabelComponent
        icon="bookmark-outline"
        title="My favourites"
        rightNumber={0}
        onPress={nothing}
      />
      <LabelComponent
        icon="school"
        iconType="material"
        iconColor="#7b4b94"
        iconSize={32}
        title="My courses"
        labelStyle={{ fontWeight: '600' }}
        description="Two of them end this week"
        rightNumber={12}
        onPress={nothing}
      />
      <LabelComponent
        imageSource={ImageAssets.accountDefault}
        title="Sign in"
        description="To sync between devices"
        onPress={nothing}
      />
      <LabelComponent
        smallText
        imageSource={samplePicture('#7b4b94', '#d64550')}
        imageSize={32}
        title="Harbour tour"
        onPress={nothing}
      />
    </View>
  ),
  Settings,
  'A rating, gone by a long press': Rating,
};

const styles = StyleSheet.create({ wide: { marginHorizontal: -16 } });
