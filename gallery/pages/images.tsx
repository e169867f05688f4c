/*
 * Shows single pictures, tag icons, a carousel and a full viewer, mostly fed by generated samples.
 * The same three slides serve both carousels and the viewer, each taking the fields it needs. Only
 * the viewer has state, a flag for whether it is open.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DefaultButton } from '../../src/components/buttons/DefaultButton';
import { Image } from '../../src/components/images/Image';
import { ImageAssets } from '../../src/components/images/ImageAssets';
import { ImageCarousel } from '../../src/components/images/ImageCarousel';
import { ImageViewer } from '../../src/components/images/ImageViewer';
import { TagIcon } from '../../src/components/images/TagIcon';
import type { Examples } from '../examples';
import { samplePicture } from '../samplePicture';

/**
 * The generated picture is passed whole to the carousel, while the viewer takes just its uri. A
 * change to this list therefore shows in three examples.
 */
const slides = [
  {
    imgSource: samplePicture('#12355b', '#0b7a75'),
    title: 'Annual meeting',
    subtitle: 'Antwerp',
    url: 'https://example.org/1',
  },
  {
    imgSource: samplePicture('#b3412e', '#f78c3b'),
    title: 'Posters',
    subtitle: 'Hall B',
    url: 'https://example.org/2',
  },
  {
    imgSource: samplePicture('#26547c', '#ffd166'),
    title: 'Dinner',
    subtitle: 'By the harbour',
    url: 'https://example.org/3',
  },
];

/**
 * ImageViewer stays mounted and is told by a flag whether to show. Its list wants the address
 * under url, so each slide's imgSource.uri is renamed on the way; the slide's own url, a link,
 * isn't used here.
 */
function Viewer() {
  const [visible, setVisible] = useState(false);
  return (
    <View>
      <DefaultButton title="Open three pictures" onPress={() => setVisible(true)} />
      <ImageViewer
        images={slides.map(({ imgSource }) => ({ url: imgSource.uri }))}
        visible={visible}
        onClose={() => setVisible(false)}
      />
    </View>
  );
}

export const images: Examples = {
  // Four kinds of source side by side: generated, shipped with the app, an address that can't load
  // because names under .invalid never resolve, and a bare file name without a host. The last two
  // show what a picture looks like when its source is no good address.
  Pictures: () => (
    <View style={styles.row}>
      <Image source={samplePicture('#7b4b94', '#d64550')} style={styles.photo} alt="Picked" />
      <Image source={ImageAssets.placeholderPerson} style={styles.photo} alt="Shipped" />
      <Image source={{ uri: 'https://missing.invalid/photo.jpg' }} style={styles.photo} />
      <Image source={{ uri: 'content.jpg' }} style={styles.photo} />
    </View>
  ),
  'Tag icons': () => (
    <View style={styles.row}>
      <TagIcon icon={{ type: 'material', materialName: 'favorite', color: '#d64550' }} />
      <TagIcon icon={{ type: 'material', materialName: ['', 'event_seat'], color: '#ffd166' }} />
      <TagIcon icon={{ type: 'material', materialName: 'school' }} size={40} />
      <TagIcon icon={{ type: 'material', materialName: 'school', color: '#000000' }} size={40} />
    </View>
  ),
  // This carousel gets titles, subtitles and links with its slides. The one after it strips them
  // down to the picture and hides the controls.
  Carousel: () => <ImageCarousel items={slides} aspectRatio={2} loop interval={5000} />,
  'Carousel without arrows': () => (
    <ImageCarousel
      items={slides.map(({ imgSource }) => ({ imgSource }))}
      showControls={false}
      loop
    />
  ),
  Viewer,
  'Pictures of the app': () => (
    <View style={styles.row}>
      {Object.entries(ImageAssets).map(([name, source]) => (
        <Image key={name} source={source} resizeMode="contain" style={styles.drawing} alt={name} />
      ))}
    </View>
  ),
};

/**
 * The app's pictures are drawn with 'contain' in a box of 136 by 102, so a picture of another
 * shape keeps its proportions and leaves part of the box empty.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 16 },
  photo: { width: 64, height: 64, borderRadius: 6 },
  drawing: { width: 136, height: 102 },
});
