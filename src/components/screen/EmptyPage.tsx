import type { StyleProp, ViewStyle } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { ImageAssets } from '../images/ImageAssets';
import { EmptyView } from './EmptyView';

/** In place of what an event's organisers have not filled yet. */
export const EmptyPage = ({ title, style }: { title?: string; style?: StyleProp<ViewStyle> }) => (
  <EmptyView
    imageSource={ImageAssets.happeningNoSessions}
    title={title ?? translate('personalNoFavoritesTitle')}
    showTapToRefresh={false}
    style={style}
  />
);
