import type { StyleProp, ViewStyle } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { ImageAssets } from '../images/ImageAssets';
import { EmptyView } from './EmptyView';

type NoResultsProps = { title?: string; style?: StyleProp<ViewStyle> };

/** In place of a list in which a search or a filter finds nothing. */
export const NoResults = ({ title, style }: NoResultsProps) => (
  <EmptyView
    title={title ?? translate('searchNoResults')}
    imageSource={ImageAssets.searchNoResults}
    showTapToRefresh={false}
    style={style}
  />
);
