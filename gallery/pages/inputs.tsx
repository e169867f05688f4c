/*
 * Shows the form controls, from text fields and search bars to option groups, dropdowns and the
 * photo cropper. Controls whose value matters get it from useState in a small component and hand
 * changes back through the setter. Others receive a handler that does nothing, and keep whatever
 * they show by themselves. The photo example chains two states: the picked picture feeds the
 * cropper, and the cropper's result feeds the small preview.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CAMERA, PHOTO_LIBRARY } from '../../src/app/constants';
import { DefaultButton } from '../../src/components/buttons/DefaultButton';
import { Image } from '../../src/components/images/Image';
import { ImagePicker } from '../../src/components/images/ImagePicker';
import { Dropdown, DropdownWithModal } from '../../src/components/inputs/Dropdown';
import { DropdownWithActionSheet } from '../../src/components/inputs/DropdownWithActionSheet';
import { FloatTextInput } from '../../src/components/inputs/FloatTextInput';
import { ImageCropper } from '../../src/components/inputs/ImageCropper';
import { MessageInput } from '../../src/components/inputs/MessageInput';
import {
  CheckBoxGroup,
  RadioGroup,
  RadioGroupHorizontal,
} from '../../src/components/inputs/OptionGroups';
import { SearchBar } from '../../src/components/inputs/SearchBar';
import { StarsGroup } from '../../src/components/inputs/StarsGroup';
import { TextArea } from '../../src/components/inputs/TextArea';
import { TextInput } from '../../src/components/inputs/TextInput';
import type { Examples } from '../examples';
import { samplePicture } from '../samplePicture';

const nothing = () => undefined;
/**
 * The third label is much longer than the others, to show how a dropdown copes with a line that
 * may not fit.
 */
const halls = [
  { value: 'a', label: 'Hall A' },
  { value: 'b', label: 'Hall B' },
  { value: 'c', label: 'Harbour room on the second floor, beside the bar' },
];
/**
 * A function, not a constant, so each group gets its own array and objects. Should one group
 * change a checked flag in place, the other groups wouldn't see it. Every call starts with 'no'
 * checked.
 */
const options = () => [
  { value: 'yes', label: 'Yes', checked: false },
  { value: 'no', label: 'No', checked: true },
];

/**
 * The line break in the text gives the multiline field more than one line from the start.
 */
const LIFE =
  'I count waders.\nOn Mondays I count them again, and then I write down how many there were.';

/**
 * Three fields are tied to state and can be edited. City and Member number have a fixed value and
 * no change handler, since they are there for the error and the disabled look.
 */
function Form() {
  const [email, setEmail] = useState('');
  const [about, setAbout] = useState(LIFE);
  const [password, setPassword] = useState('secret');
  return (
    <View style={styles.column}>
      <FloatTextInput label="E-mail" required type="email" value={email} onChangeText={setEmail} />
      <FloatTextInput
        label="Password"
        type="password"
        value={password}
        onChangeText={setPassword}
        labelHint="Forgot password?"
        labelHintOnPress={nothing}
      />
      <FloatTextInput label="About me" multiline value={about} onChangeText={setAbout} />
      <FloatTextInput label="City" value="Antwerp" icon="map-marker-outline" error="Not known" />
      <FloatTextInput label="Member number" value="4711" disabled />
    </View>
  );
}

function Search() {
  // Belongs to the second bar alone. The first gets no properties and shows the bar as it is by
  // default.
  const [text, setText] = useState('cardio');
  return (
    <View style={styles.column}>
      <SearchBar />
      <SearchBar useValue value={text} onChangeText={setText} />
    </View>
  );
}

function Other() {
  // The single-line input and the text area share this value, so typing in one shows up in the
  // other.
  const [text, setText] = useState('');
  return (
    <View style={styles.column}>
      <TextInput label="Name" value={text} onChangeText={setText} labelHint="As on your badge" />
      <TextArea value={text} onChangeText={setText} />
      <MessageInput />
    </View>
  );
}

function Rating() {
  // Starts at three of five stars; the number that the group reports becomes the new rate
  // directly.
  const [rate, setRate] = useState(3);
  return <StarsGroup numberOfStars={5} rate={rate} onChange={setRate} />;
}

function Zone() {
  // An index into zones, not the label: 0 shows 'Event time', 1 shows 'Local time'. The handler
  // takes an index only if it is below the length, so a 2 is ignored and the label can't run past
  // the end of the list.
  const [zone, setZone] = useState(0);
  const zones = ['Event time', 'Local time'];
  return (
    <DropdownWithActionSheet
      options={zones}
      label={zones[zone]}
      actionTitle="Show times in"
      onChange={(index) => index < zones.length && setZone(index)}
    />
  );
}

/**
 * Library and camera both end in the same setter, so the cropper doesn't know where a picture came
 * from. A new pick leaves the previous crop on show until the cropper reports another. Cancelling
 * changes neither state.
 */
function Photo() {
  // The sample gives the cropper something to work on before anything is picked. It counts for the
  // first draw only; later draws keep the state.
  const [picked, setPicked] = useState(samplePicture('#12355b', '#0b7a75').uri);
  // Filled by the cropper's result alone. The double negation below turns the condition into a
  // boolean, so that a bare string never becomes a child of the View, which React Native doesn't
  // allow.
  const [cropped, setCropped] = useState('');
  return (
    <View style={styles.column}>
      <View style={styles.row}>
        <DefaultButton
          title="Library"
          onPress={() => void ImagePicker.launch(PHOTO_LIBRARY, ({ uri }) => setPicked(uri))}
        />
        <DefaultButton
          title="Camera"
          onPress={() => void ImagePicker.launch(CAMERA, ({ uri }) => setPicked(uri))}
        />
        {!!cropped && <Image source={{ uri: cropped }} style={styles.photo} alt="Cropped" />}
      </View>
      <ImageCropper
        imageUri={picked}
        onImageCropped={({ uri }) => setCropped(uri)}
        onCancel={nothing}
      />
    </View>
  );
}

export const inputs: Examples = {
  Search,
  Form,
  'Other fields': Other,
  Rating,
  'Choice in an action sheet': Zone,
  'Choice in a sheet': () => (
    <View style={styles.column}>
      <Dropdown data={halls} />
      <DropdownWithModal data={halls} onChangeOption={nothing} />
    </View>
  ),
  // Each group calls options() for itself, and the last one repeats the check boxes as disabled
  // for comparison.
  Groups: () => (
    <View style={styles.column}>
      <CheckBoxGroup items={options()} onChange={nothing} />
      <RadioGroup items={options()} onChange={nothing} />
      <RadioGroupHorizontal
        items={options()}
        onChange={nothing}
        leftLabel="Bad"
        rightLabel="Good"
      />
      <CheckBoxGroup items={options()} onChange={nothing} disabled />
    </View>
  ),
  'Photo and crop': Photo,
};

/**
 * The radius of 28 is half of 56, which makes the preview a circle.
 */
const styles = StyleSheet.create({
  column: { gap: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  photo: { width: 56, height: 56, borderRadius: 28 },
});
