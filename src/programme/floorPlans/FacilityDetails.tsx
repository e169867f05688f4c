import { memo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { HTMLWrapper } from '../../components/html/HtmlWrapper';
import { MediumText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import type { FloorPlanPlace } from '../../content/queries/places';
import { PlaceDetailsNoInfo } from './PlaceDetailsNoInfo';

type FacilityDetailsProps = {
  data: FloorPlanPlace;
  /** Else what is around it scrolls. */
  scrollEnabled?: boolean;
};

/** What an organiser says about a cloakroom, a bar and the like. */
export const FacilityDetails = memo(function FacilityDetails(props: FacilityDetailsProps) {
  const { description } = props.data;
  if (!description) return <PlaceDetailsNoInfo />;
  // Only some societies have a word for it.
  const heading = translate('description');
  const Box = props.scrollEnabled ? ScrollView : View;
  return (
    <Box style={styles.text}>
      {!!heading && <MediumText text={heading} style={styles.heading} />}
      <HTMLWrapper html={description} />
    </Box>
  );
});

const styles = StyleSheet.create({
  text: { paddingHorizontal: spacing.l },
  heading: { fontWeight: 'bold' },
});
