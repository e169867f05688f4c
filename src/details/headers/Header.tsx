/*
 * Chooses the header that suits the kind of object and gives it what it needs from the store. The
 * two handlers built here send store actions that name the wanted state outright, and the headers
 * below decide when to call them. Sessions and programme elements share one header, which receives
 * both handlers. Persons and institutions receive only the one for saving, while classifiers and
 * places get neither and show the note card under their own header.
 */
import { memo } from 'react';
import { useSelector } from 'react-redux';

import { OBJECT_KIND } from '../../app/constants';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { getDateTimeSettingsSelector } from '../../app/selectors';
import { useIsSaved } from '../../components/rows/useIsSaved';
import type { ItemPoster } from '../item/useItemPoster';
import type { DetailItem } from '../../content/queries/detailItem';
import { toggleCheckinItem, toggleFavoriteItem } from '../../personal/favoriteActions';
import { ClassifierHeader } from './ClassifierHeader';
import { ItemNoteCard } from './ItemNoteCard';
import { PlaceHeader } from './PlaceHeader';
import { InstitutionHeader, PersonHeader } from './profileHeaders';
import { VirtualHeader } from './VirtualHeader';

type HeaderProps = { data: DetailItem; posterPdf: ItemPoster };

/** The top of an object's details: what it is, and the buttons to save it and to write about it. */
export const Header = memo(function Header({ data, posterPdf }: HeaderProps) {
  const { longDateFormat, timeFormat } = useSelector(getDateTimeSettingsSelector);
  const isSaved = useIsSaved(data);
  const dispatch = useAppDispatch();
  // forceFlag is the state wanted after the press, so it is the opposite of the isSaved seen by
  // this render: a saved item sends false.
  const save = () => void dispatch(toggleFavoriteItem({ item: data, forceFlag: !isSaved }));
  // Not inverted here, because CheckInButton already passes the state it wants.
  const checkIn = (isCheckedIn: boolean) =>
    void dispatch(toggleCheckinItem({ item: data, forceFlag: isCheckedIn }));

  switch (data.kind) {
    // The date and time rows are shown only for a TIMESLOT that has a start. A programme element
    // goes without them even when it has one.
    case OBJECT_KIND.TIMESLOT:
    case OBJECT_KIND.PROGRAM_ELEMENT:
      return (
        <VirtualHeader
          item={data}
          dateFormat={longDateFormat}
          timeFormat={timeFormat}
          isSaved={isSaved}
          onSave={save}
          onCheckIn={checkIn}
          showDateTime={data.kind === OBJECT_KIND.TIMESLOT && !!data.start}
          posterPdf={posterPdf}
        />
      );
    case OBJECT_KIND.PERSON:
      return <PersonHeader item={data} onSave={save} />;
    case OBJECT_KIND.INSTITUTION:
      return <InstitutionHeader item={data} onSave={save} />;
    // Both kinds end with the note card, so they share a branch and differ only in the header
    // above it.
    case OBJECT_KIND.CLASSIFIER:
    case OBJECT_KIND.PLACE:
      return (
        <>
          {data.kind === OBJECT_KIND.PLACE ? (
            <PlaceHeader place={data} />
          ) : (
            <ClassifierHeader classifier={data} />
          )}
          <ItemNoteCard item={data} />
        </>
      );
    // Objects of other kinds get no header at all.
    default:
      return null;
  }
});
