import { memo, type ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { OBJECT_KIND } from '../../app/constants';
import type { Day } from '../../app/dates/eventClock';
import { featureCalls } from '../../app/featureCalls';
import { ClassifierListItem } from './ClassifierListItem';
import type { ContentItem } from './contentItem';
import { InstitutionListItem } from './InstitutionListItem';
import { Item } from './Item';
import { ItemCard } from '../cards/ItemCard';
import { LinkListItem } from './linkRows';
import { PersonListItem } from './PersonListItem';
import { PressedAsAWhole } from './PressedAsAWhole';
import {
  AppointmentRow,
  ProgrammeCard,
  ProgrammeElementRow,
  TimeslotRow,
} from '../sessions/programmeRows';
import { useRowSettings } from './rowSettings';
import { findType, useContent } from './useContent';
import { useIsSaved } from './useIsSaved';

export type ListItemProps = {
  item: ContentItem;
  /** A classifier as a chip instead of a row. */
  withChips?: boolean;
  /** That stands above the list: a row only names another one. */
  day?: Day;
  isCard?: boolean;
  /** Timeslots tell their place. */
  locationVisible?: boolean;
  /** Replaces what the item itself says. */
  hideStart?: boolean;
  /** Persons and institutions can be saved. */
  showSave?: boolean;
  /** With `onPress`, in a bottom sheet. */
  isBottomSheet?: boolean;
  /** Makes one button of the row: nothing in it can be pressed by itself. */
  onPress?: (item: ContentItem) => void;
  style?: StyleProp<ViewStyle>;
};

/** The row or card of any content object. */
export const ListItem = memo(function ListItem(props: ListItemProps) {
  const { item, onPress, style, isBottomSheet } = props;
  const row = drawRow(props, useIsSaved(item));
  if (item.kind === OBJECT_KIND.CLASSIFIER) return row;
  if (!onPress) return <View style={style}>{row}</View>;
  return (
    <PressedAsAWhole
      onPress={() => onPress(item)}
      label={item.name ?? item.title ?? ''}
      inSheet={isBottomSheet}
      style={style}
    >
      {row}
    </PressedAsAWhole>
  );
});

function drawRow(props: ListItemProps, isSaved: boolean): ReactNode {
  const { item, isCard, showSave } = props;
  const save = {
    isSaved,
    onSavePressed: () => void featureCalls.toggleFavoriteItem({ item, forceFlag: !isSaved }),
  };
  switch (item.kind) {
    case OBJECT_KIND.PERSON:
      return isCard ? (
        <ItemCard item={item} autoHeight {...save} />
      ) : (
        <PersonListItem item={item} showSave={showSave} {...save} />
      );
    case OBJECT_KIND.INSTITUTION:
      return isCard ? (
        <ItemCard item={item} {...save} />
      ) : (
        <InstitutionRow item={item} showSave={showSave} {...save} />
      );
    case OBJECT_KIND.TIMESLOT:
      return isCard ? <ProgrammeCard {...props} {...save} /> : <TimeslotRow {...props} {...save} />;
    case OBJECT_KIND.PROGRAM_ELEMENT:
      return isCard ? (
        <ProgrammeCard {...props} {...save} />
      ) : (
        <ProgrammeElementRow {...props} {...save} />
      );
    case OBJECT_KIND.APPOINTMENT:
      return <AppointmentRow {...props} />;
    case OBJECT_KIND.CLASSIFIER:
      return <ClassifierListItem item={item} displayAsList={!props.withChips} />;
    case OBJECT_KIND.LINK:
      // Lists reuse rows, and a link remembers its own password only.
      return <LinkListItem key={item.id} item={item} />;
    case OBJECT_KIND.WEBPAGE:
      return <Item key={item.id} item={{ commonTitle: item.name, webpageId: item.id }} />;
    default:
      return null;
  }
}

type InstitutionRowProps = {
  item: ContentItem;
  showSave?: boolean;
  isSaved?: boolean | null;
  onSavePressed: () => void;
};

function InstitutionRow(props: InstitutionRowProps) {
  const { params, type } = props.item;
  const { highlighted } = useRowSettings();
  const { params: typeParams } = useContent(findType, type ?? '', null, 'Type') ?? {};
  return (
    <InstitutionListItem
      {...props}
      highlighted={params?.highlighted ? highlighted : ''}
      hidePlaceholders={!!typeParams?.hidePlaceholders}
    />
  );
}
