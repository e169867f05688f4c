/*
 * Divides the video layer into equal cells, one for each speaker of a panel, with plain views for
 * the empty places. Column and row counts become percentages, so the grid fills the layer whatever
 * its size.
 */
import { StyleSheet, useWindowDimensions, View, type DimensionValue } from 'react-native';

import { NoPresenterPlaceholder } from '../video/NoPresenterPlaceholder';
import { VideoContent } from '../video/VideoContent';
import { formatData, getNoOfColumns } from '../video/videoGrid';
import { VideoLayer } from '../video/VideoLayer';
import type { VirtualEventUser } from '../virtualTypes';

type PanelGridProps = {
  users: VirtualEventUser[];
  /** The signed-in user, who may speak, too. */
  ownId: number | undefined;
  channelId: string;
  visible: boolean;
};

/**
 * Width reckoned for one letter of a name. On a window 390 wide with two columns, (195 - 20) / 7.5
 * gives 23 letters after rounding down.
 */
const LETTER = 7.5;

const share = (count: number): DimensionValue => `${100 / count}%`;

/** All who speak in a panel discussion. */
export function PanelGrid({ users, ownId, channelId, visible }: PanelGridProps) {
  const { width } = useWindowDimensions();
  // The placeholder answers for an empty list, so the divisions below always have users to work
  // with.
  if (users.length === 0) return <NoPresenterPlaceholder visible={visible} />;
  const columns = getNoOfColumns({ totalItems: users.length });
  const cells = formatData(users, columns);
  // Empty cells count towards the rows: three users and one empty cell in two columns make two
  // rows, each cell 50% wide and 50% high.
  const size = { width: share(columns), height: share(cells.length / columns) };
  return (
    <VideoLayer visible={visible} style={styles.grid}>
      {cells.map((cell) =>
        'empty' in cell ? (
          <View key={cell.key} style={size} />
        ) : (
          <VideoContent
            key={cell.id}
            {...size}
            user={cell}
            isYou={cell.UserId === ownId}
            channelId={channelId}
            visible={visible}
            onVideoPressDisabled
            smallControls
            smallControlsFullNameMaxLength={Math.floor((width / columns - 10 * columns) / LETTER)}
          />
        ),
      )}
    </VideoLayer>
  );
}

const styles = StyleSheet.create({ grid: { flexDirection: 'row', flexWrap: 'wrap' } });
