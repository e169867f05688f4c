/*
 * Shows an exhibitor's stand as one column: an optional slideshow, the summary block with its
 * buttons, then the tabs. useContents works out from the exhibitor's data and the sign-in state
 * what goes under each tab, and TabbedContents receives the result together with the item. The
 * section and contact helpers used for these decisions are the ones the tab components call again
 * when they draw, so a tab is offered on the same grounds as its content.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { getIsAuthenticated } from '../../auth/authState';
import { DismissKeyboard } from '../../components/screen/DismissKeyboard';
import { readableColumn, spacing } from '../../components/theme/layout';
import type { DetailItem } from '../../content/queries/detailItem';
import { Slideshow } from '../headers/ProfileHeader';
import { hasContactFields, linkSectionsOf, scheduleOf } from '../item/itemTabs';
import { TabbedContents } from '../item/TabbedContents';
import { ScheduleTab } from '../item/tabContents';
import {
  classifierSectionsOf,
  ExhibitorBoothContact,
  ExhibitorBoothInfo,
  ExhibitorBoothResources,
} from './boothTabs';
import { ExhibitorBoothDetails } from './ExhibitorBoothDetails';

function useContents(exhibitor: DetailItem) {
  const isAuthenticated = useSelector(getIsAuthenticated);
  const { infoObj, params } = exhibitor;
  // Sending a card needs a signed-in user, so the exhibitor's flag alone is not enough. When true,
  // it also fills CONTACT for an exhibitor without any contact fields.
  const takesCards = isAuthenticated && !!params?.hasBusinessCardFeature;
  const schedule = scheduleOf(exhibitor);
  const hasInfo = !!infoObj?.text || classifierSectionsOf(exhibitor).length > 0;
  // A failed condition leaves false under its key rather than removing the key. An exhibitor with
  // only a video still gets INFO.
  return {
    INFO: (hasInfo || !!params?.videoUrl) && <ExhibitorBoothInfo exhibitor={exhibitor} />,
    SCHEDULE: schedule.length > 0 && <ScheduleTab entries={schedule} shown={Infinity} />,
    INTERACTIVE: null,
    RESOURCES: linkSectionsOf(exhibitor).length > 0 && (
      <ExhibitorBoothResources exhibitor={exhibitor} />
    ),
    CONTACT: (takesCards || hasContactFields(exhibitor)) && (
      <ExhibitorBoothContact exhibitor={exhibitor} showBusinessCard={takesCards} />
    ),
  };
}

/** An exhibitor's stand: its pictures, what it is, and what it has to offer. */
export function ExhibitorBooth({ exhibitor }: { exhibitor: DetailItem }) {
  const contents = useContents(exhibitor);
  const { slideshow } = exhibitor.params ?? {};
  return (
    <DismissKeyboard>
      <View style={styles.column}>
        {!!slideshow?.length && (
          <View style={styles.pictures}>
            <Slideshow slides={slideshow} openFullScreenImageViewerOnTap showPagination={false} />
          </View>
        )}
        <ExhibitorBoothDetails exhibitor={exhibitor} />
        <TabbedContents item={exhibitor} contents={contents} />
      </View>
    </DismissKeyboard>
  );
}

const styles = StyleSheet.create({
  pictures: { marginTop: spacing.l },
  column: {
    ...readableColumn,
    paddingBottom: spacing.xxl,
  },
});
