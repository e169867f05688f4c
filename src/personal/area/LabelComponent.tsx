import type { ReactNode } from 'react';
import { StyleSheet, View, type ImageSourcePropType } from 'react-native';

import { Badge } from '../../components/buttons/Badge';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { Image } from '../../components/images/Image';
import { rowStyles } from '../../components/rows/rowStyles';
import { LargeText, MediumText, SmallText } from '../../components/text/texts';
import { getBlackOrWhiteCalculated } from '../../components/theme/colors';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';

export type LabelProps = {
  title: string;
  onPress: () => void;
  icon?: string;
  customIcon?: boolean;
  /** In place of an icon. */
  picture?: ImageSourcePropType;
  isSmall?: boolean;
  description?: string;
  /** 0 shows, too. */
  rightNumber?: number | null;
  right?: ReactNode;
};

/** A row of the personal area. */
export function LabelComponent(props: LabelProps) {
  const { title, icon, picture, description, rightNumber = null, right, isSmall } = props;
  return (
    <Touchable onPress={props.onPress} style={rowStyles.whole}>
      {!!picture && <Image source={picture} style={styles.picture} />}
      {!!icon && (
        <Icon
          type="material-community"
          name={icon}
          customIcon={props.customIcon}
          color={Palette.BLACK_87}
        />
      )}
      <View style={styles.texts}>
        {isSmall ? <SmallText text={title} /> : <LargeText text={title} />}
        {!!description && <MediumText text={description} style={styles.description} />}
      </View>
      {right ?? (rightNumber !== null && <Count value={rightNumber} />)}
    </Touchable>
  );
}

function Count({ value }: { value: number }) {
  const { contrast = Palette.BLACK1 } = useTheme().colors;
  return (
    <Badge
      value={value}
      style={{ backgroundColor: contrast }}
      textStyle={{ color: getBlackOrWhiteCalculated(contrast) }}
    />
  );
}

const styles = StyleSheet.create({
  picture: { width: 63, height: 63 },
  texts: { flex: 1 },
  description: { color: Palette.BLACK_54 },
});
