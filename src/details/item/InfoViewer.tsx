/*
 * Shows an object's description either as a preview section or as a button that opens the full
 * text. Both forms mount the same HTML component, because the button works through that
 * component's handle.
 */
import { useRef } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { DetailSection } from '../../components/cards/DetailSection';
import { HTMLWrapper as HTML, type HtmlHandle } from '../../components/html/HtmlWrapper';
import type { InfoObject } from '../../content/queries/detailSections';

type InfoViewerProps = {
  info?: InfoObject;
  onReadAllInfo?: () => void;
  style?: StyleProp<ViewStyle>;
};

/** The other ones are buttons. */
const PREVIEW = 'preview';

const PREFIX = 'mdi-';

/** What the organiser writes about an object: its beginning, or a button that opens all of it. */
export function InfoViewer({ info, onReadAllInfo, style }: InfoViewerProps) {
  const text = useRef<HtmlHandle>(null);
  // Stands after useRef so that the hooks run in the same order with or without a text.
  if (!info?.text) return null;
  const { previewType, icon } = info;
  const title = info.title || translate('detailCommonInfoTitle');
  // A missing or empty previewType counts as a preview; any other value than 'preview' gives the
  // button.
  const isButton = !!previewType && previewType !== PREVIEW;
  // The outer style goes to the section in a preview and to the wrapping View around a button, so
  // it is not applied twice.
  const section = (
    <DetailSection title={title} containerStyle={!isButton && style}>
      <HTML
        html={info.text}
        previewMode
        modalTitle={title}
        readAllLabel={translate('infoReadAllMessage')}
        readAllCustomAction={onReadAllInfo}
        useNativeRendererOnReadAll={false}
        passedInRef={text}
      />
    </DetailSection>
  );
  if (!isButton) return section;
  return (
    <View style={style}>
      {/* Draws nothing; it opens the text. */}
      <View style={styles.hidden}>{section}</View>
      <DefaultButton
        rounded
        filled
        title={title}
        icon={icon?.startsWith(PREFIX) ? icon.slice(PREFIX.length) : undefined}
        iconType="material"
        onPress={() => text.current?.openReadAll()}
      />
    </View>
  );
}

/**
 * Hides the section but keeps it mounted; if it were left out, the text ref would be null and a
 * press would do nothing.
 */
const styles = StyleSheet.create({
  hidden: { display: 'none' },
});
