import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { useNavigationModalOptions } from '../../components/header/useNavigationModalOptions';
import { Container } from '../../components/screen/Container';
import { DismissKeyboard } from '../../components/screen/DismissKeyboard';
import { readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';

type SubEditorProps = { title: string; onSave: () => void; children: ReactNode };

/** A part of the profile on a screen of its own. It goes back to the editor, which saves it. */
export function SubEditor({ title, onSave, children }: SubEditorProps) {
  const navigation = useNavigation();
  useNavigationModalOptions({ title, headerRight: () => null });
  // The second of two quick taps must not close the editor as well.
  const save = () => navigation.isFocused() && onSave();
  return (
    <Container backgroundColor={Palette.WHITE}>
      <DismissKeyboard contentContainerStyle={styles.page}>
        {children}
        <DefaultButton
          filled
          title={translate('saveButton')}
          onPress={save}
          disableContainerDefaultStyle
          containerStyle={styles.save}
        />
      </DismissKeyboard>
    </Container>
  );
}

const styles = StyleSheet.create({
  page: { ...readableColumn, gap: spacing.m, padding: spacing.l },
  save: { marginTop: spacing.m },
});
