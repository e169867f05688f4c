/*
 * Draws a person's row: a round photo or an icon, beside the name with up to two lines below it. A
 * press opens the person unless the caller takes it over. The photo's address comes from a hook,
 * and a picture that fails to load reports back and gives way to the icon. Saving is left to
 * `SavableRow`, which receives the remaining props.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { featureCalls } from '../../app/featureCalls';
import { Icon } from '../icons/Icon';
import { Image } from '../images/Image';
import { useImageUrlFromId } from '../images/imageHooks';
import { useMissingPicture } from '../images/useMissingPicture';
import { LargeText, MediumText } from '../text/texts';
import { Palette } from '../theme/palette';
import type { ContentItem } from './contentItem';
import { rowStyles } from './rowStyles';
import { SavableRow, type SaveProps } from './SavableRow';

type PersonListItemProps = SaveProps & {
  item: ContentItem & { subNameList2?: string | null };
  /** Gets the person's id, and replaces what the row opens. */
  onPress?: false | ((id: string) => void);
  /** In place of the name and the lines below it. */
  customContent?: ReactNode;
};

export function PersonListItem(props: PersonListItemProps) {
  // `onPress` is taken out because it expects an id; `SavableRow` gets `open` instead.
  const { item, onPress, customContent, ...save } = props;
  const open = () => {
    // `false` acts like no handler at all, and the row then opens the person. A person without an
    // id is passed on as an empty string.
    if (onPress) onPress(item.id ?? '');
    else void featureCalls.navigateToObject(item);
  };
  return (
    <SavableRow {...save} onPress={open}>
      {/* Lists reuse rows: another person's photo must not stay. */}
      <Photo key={item.id} item={item} />
      <View style={rowStyles.texts}>{customContent ?? <Names item={item} />}</View>
    </SavableRow>
  );
}

/**
 * An empty line is left out and takes no space. The index will do as key, since the two lines
 * never change places.
 */
function Names({ item: { name, subNameList, subNameList2 } }: Pick<PersonListItemProps, 'item'>) {
  return (
    <>
      <LargeText text={name} numberOfLines={2} />
      {[subNameList, subNameList2].map(
        (line, index) =>
          !!line && (
            <MediumText key={index} text={line} numberOfLines={2} style={rowStyles.secondLine} />
          ),
      )}
    </>
  );
}

function Photo({ item }: Pick<PersonListItemProps, 'item'>) {
  const uri = useImageUrlFromId(item);
  const { isMissing, onError } = useMissingPicture(uri);
  // The icon covers both cases: no address, and an address whose picture has failed.
  if (uri && !isMissing)
    return <Image source={{ uri }} onError={onError} style={[styles.disc, styles.photo]} />;
  return (
    <View style={styles.disc}>
      <Icon
        type="material-community"
        name="account-circle"
        // The glyph leaves a margin round its disc.
        size={52}
        color={Palette.LIGHTGRAY}
        style={styles.nobody}
      />
    </View>
  );
}

/**
 * The radius is half of 45, which makes a circle. The negative margin takes 4 off each side of the
 * icon's 52, so it fills 44 of the disc's 45.
 */
const styles = StyleSheet.create({
  disc: { width: 45, height: 45, borderRadius: 22.5 },
  photo: { backgroundColor: Palette.LIGHTGRAY1, borderWidth: 1, borderColor: Palette.LIGHTGRAY },
  nobody: { margin: -4 },
});
