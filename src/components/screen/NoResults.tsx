import type { StyleProp, ViewStyle } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { ImageAssets } from '../images/ImageAssets';
import { EmptyView } from './EmptyView';

/** In place of a list in which a search or a filter finds nothing. */
export const NoResults = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <EmptyView
    title={translate('searchNoResults')}
    imageSource={ImageAssets.searchNoResults}
    showTapToRefresh={false}
    style={style}
  />
);
