import type { StyleProp, ViewStyle } from 'react-native';

import { featureCalls } from '../../app/featureCalls';
import { translate } from '../../app/texts/TranslationService';
import { useIsSaved, type Savable } from '../rows/useIsSaved';
import { DefaultButton } from './DefaultButton';

type SaveItemButtonProps = { item: Savable; containerStyle?: StyleProp<ViewStyle> };

/** Saves an object of the open event, or takes that back. */
export function SaveItemButton({ item, containerStyle }: SaveItemButtonProps) {
  const isSaved = useIsSaved(item);
  return (
    <DefaultButton
      title={translate(isSaved ? 'savedButton' : 'saveButton')}
      icon={isSaved ? 'bookmark-check' : 'bookmark-outline'}
      filled={isSaved}
      aria-pressed={isSaved}
      onPress={() => void featureCalls.toggleFavoriteItem({ item, forceFlag: !isSaved })}
      containerStyle={containerStyle}
    />
  );
}
