/*
 * Shows the text styles under each other, mostly with the same sentence so that their sizes can be
 * compared. Two more examples cover a line that is cut off and labels with icons.
 */
import { Text } from 'react-native';
import { LabelWithIcon } from '../../src/components/text/LabelWithIcon';
import {
  DetailsSubtitle,
  LargeText,
  MediumText,
  SmallText,
  XLargeText,
  XSmallText,
} from '../../src/components/text/texts';
import type { Examples } from '../examples';

/**
 * One shared sentence: any difference between the lines comes from the component, not from the
 * words.
 */
const LINE = 'Sepsis in the first hour';

/**
 * The nested Text continues the sentence of its parent, so the limit of one line applies to both
 * together.
 */
export const texts: Examples = {
  'The scale': () => (
    <>
      <XLargeText text={LINE} />
      <LargeText text={LINE} />
      <LargeText subtitle text={LINE} />
      <MediumText text={LINE} />
      <DetailsSubtitle text="Hall 4 · 09:30" />
      <SmallText text={LINE} />
      <SmallText withOpacity text={LINE} />
      <XSmallText text={LINE} />
    </>
  ),
  'Text that goes on': () => (
    <MediumText text="Chaired by " numberOfLines={1}>
      <Text style={{ fontWeight: '600' }}>
        Ada Okafor, University Hospital of the Northern Shore
      </Text>
    </MediumText>
  ),
  'Labels with icons': () => (
    <>
      <LabelWithIcon icon="phone-outline" text="+44 20 7946 0958" disabled={false} />
      <LabelWithIcon icon="email-outline" text="ada.okafor@example.org" disabled={false} />
      <LabelWithIcon icon="flag" text="Nigeria" />
      <LabelWithIcon icon="twitter" text="ada_okafor" disabled={false} />
    </>
  ),
};
