import { StyleSheet } from 'react-native';

import { HTMLWrapper } from '../../../components/html/HtmlWrapper';

/** The page of a tile that brings its own text. */
export const TileInfo = ({ htmlContent }: { htmlContent: string }) => (
  <HTMLWrapper html={htmlContent} useNativeRenderer={false} style={styles.page} />
);

const styles = StyleSheet.create({ page: { flex: 1 } });
