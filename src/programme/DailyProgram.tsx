/*
 * Puts the programme screen together: one hook supplies the dates and the chosen day, another the
 * filters, and both feed the collapsing top with its date tabs and filter chips. The content below
 * receives the control of that top and passes its scrolling back. Which content appears depends on
 * whether the day has been read and whether filters differ from the defaults.
 */
import { memo, useState } from 'react';
import { useSelector } from 'react-redux';
import { GENERATING_SCREENSHOTS } from '../app/constants';
import { useTimeout } from '../app/hooks/useTimeout';
import { getDateTimeSettingsSelector } from '../app/selectors';
import { ActivityIndicator } from '../components/icons/ActivityIndicator';
import { Container } from '../components/screen/Container';
import { ScreenshotButton } from '../components/screen/ScreenshotButton';
import { openItem } from '../components/sessions/TimeslotItem';
import { DateTabView } from '../components/tabs/DateTabView';
import { Palette } from '../components/theme/palette';
import type { Page, PageParams } from '../content/schemas';
import { CollapsingTop } from './CollapsingTop';
import { FilteredDay } from './filters/FilteredDay';
import { useFilterButton } from './filters/useFilterButton';
import { NoSessions, ProgrammeDayView } from './ProgrammeDayView';
import { defaultFilters, sameFilters } from './programmeFilters';
import type { ProgrammeSection } from './sections';
import { SelectedFilters } from './SelectedFilters';
import { useProgrammeFilters } from './useProgrammeFilters';
import { useProgrammeDay } from './useProgrammeDay';
import { useProgrammeHints } from './useProgrammeHints';

/**
 * One shared object, so that a page without params hands on the same reference at each render.
 */
const NO_PARAMS = {} as PageParams;

/** Most days are there before anybody could see that they are read. */
function useIsLate(isReading: boolean) {
  const [isLate, setIsLate] = useState(false);
  useTimeout(() => setIsLate(true), isReading ? 200 : null);
  // Resetting during render makes React render again at once, before the indicator is painted over
  // a day that has arrived. The next read then gets its own 200 ms.
  if (!isReading && isLate) setIsLate(false);
  return isLate;
}

/** An event's programme, one day at a time. */
export const DailyProgram = memo(function DailyProgram({ pageData }: { pageData: Page }) {
  const params = pageData.params ?? NO_PARAMS;
  const { dates, date, day, selectDate, onUse } = useProgrammeDay(params);
  const { shortDateFormat, dateNumberFormat } = useSelector(getDateTimeSettingsSelector);
  const { state, save, removeChip } = useProgrammeFilters(params.mobileLayout);
  useFilterButton(state, { filterTypes: params.webappfilters, onFiltersSave: save });
  useProgrammeHints();
  const isFiltered = !!state && !sameFilters(state, defaultFilters);
  // After a change of tab, `day` may still be the previous one; until the dates agree, that counts
  // as reading.
  const isLate = useIsLate(!dates || !state || day?.date !== date);
  return (
    <Container backgroundColor={Palette.WHITE}>
      <CollapsingTop
        onUse={onUse}
        top={
          <>
            <DateTabView
              dates={dates}
              selectedDate={date}
              dateFormat={shortDateFormat}
              dateNumberFormat={dateNumberFormat}
              onDateSelected={selectDate}
            />
            {isFiltered && <SelectedFilters filters={state.filters} onRemoveFilter={removeChip} />}
          </>
        }
      >
        {(top) => {
          // The order matters: for the first 200 ms the previous day stays in view, then the
          // indicator replaces it. Unknown dates are not an empty programme, so only a list of
          // length 0 shows the notice.
          if (isLate) return <ActivityIndicator />;
          if (dates?.length === 0) return <NoSessions />;
          if (!day || !state) return null;
          const view = { day, params, viewType: state.options.viewType, top };
          // The key mounts the day view anew when `day.opening` changes, which also drops the part
          // of the day chosen in it.
          return isFiltered ? (
            <FilteredDay {...view} filters={state.filters} />
          ) : (
            <ProgrammeDayView key={day.opening} {...view} />
          );
        }}
      </CollapsingTop>
      {GENERATING_SCREENSHOTS && <OpenFirst sections={day?.sections} />}
    </Container>
  );
});

function OpenFirst({ sections }: { sections?: readonly ProgrammeSection[] }) {
  // The first session in section order; sections without any are passed over, and without a
  // session nothing is rendered.
  const session = sections?.flatMap(({ data }) => data)[0];
  return (
    session && (
      <ScreenshotButton testId="timeslotDetailsButton" onPress={() => openItem(session.id)} />
    )
  );
}
