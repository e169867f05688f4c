import { translate } from '../../app/texts/TranslationService';
import { ActionButton, type ActionButtonProps } from './ActionButton';

type SaveActionProps = Pick<ActionButtonProps, 'containerStyle'> & {
  isSaved: boolean;
  onSave: () => void;
};

/** Saves what a page is about; rows and cards have the bookmark alone (`SaveButton`). */
export const SaveAction = ({ isSaved, onSave, containerStyle }: SaveActionProps) => (
  <ActionButton
    title={translate(isSaved ? 'savedButton' : 'saveButton')}
    icon={isSaved ? 'bookmark' : 'bookmark-outline'}
    isOn={isSaved}
    onPress={onSave}
    containerStyle={containerStyle}
  />
);
