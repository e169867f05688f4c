/*
 * Draws one session as a box at the place worked out for it, with a stripe in its classifier's
 * colour and a ground that tells whether it is saved. The free width decides whether the title
 * stands inside the box or beside it. From that follow the width and colour of the text and the
 * room in which it may move while the grid goes sideways. The box also draws its own piece of the
 * line of now.
 */
import { memo } from 'react';
import { StyleSheet, Text } from 'react-native';
import { Touchable } from '../../components/buttons/Touchable';
import { useClassifierIcons } from '../../components/rows/classifierIcons';
import { useIsSaved } from '../../components/rows/useIsSaved';
import { openItem } from '../../components/sessions/TimeslotItem';
import { getBlackOrWhiteCalculated } from '../../components/theme/colors';
import { Palette } from '../../components/theme/palette';
import { FONT_FAMILY_CABIN } from '../../components/theme/textStyles';
import { useTheme } from '../../components/theme/ThemeProvider';
import { AtLeftEdge } from './AtLeftEdge';
import type { BoxPlace } from './boxPlaces';
import { NowLine } from './NowLine';

/**
 * The stripe is the box's left border, and what is placed inside counts from behind it. So the
 * line of now begins at `left + STRIPE`, and a title beside the box at `width - STRIPE`.
 */
const STRIPE = 8;
/**
 * For the stripe of a session whose classifiers give no colour.
 */
const NO_COLOR = '#e9e9e9';

/** Some letters wide: the title of a short session stands beside it, where there is room. */
const NARROW = 60;

/** Three lines of an ordinary title; a wider box leaves the rest free for the text to move in. */
const textWidth = (openWidth: number) =>
  Math.min(openWidth - STRIPE, Math.max(150, openWidth * 0.6));

/** A session in the grid, as long as it takes. */
export const ProgramBox = memo(function ProgramBox(props: BoxPlace) {
  const { session, left, width, openWidth, beside } = props;
  const { name, subNameList } = session;
  const { contrast = Palette.BLACK1 } = useTheme().colors;
  const { color } = useClassifierIcons(session);
  const isSaved = useIsSaved(session);
  const backgroundColor = isSaved ? contrast : Palette.LIGHTGRAY1;
  // With 40 open and 200 beside, the title goes beside the box, 150 wide. With only 50 beside, it
  // stays inside and gets 40 - 8 = 32.
  const isBeside = openWidth < NARROW && beside >= NARROW;
  // A title beside the box does not lie on the contrast colour, so it keeps the ordinary dark
  // text.
  const textColor = isSaved && !isBeside && { color: getBlackOrWhiteCalculated(contrast) };
  // An open width of 400 gives the text 240 and leaves 400 - 8 - 240 = 152 to move in; 200 gives
  // it 150 and leaves 42.
  const maxWidth = isBeside ? Math.min(beside, 150) : textWidth(openWidth);
  return (
    <Touchable
      onPress={() => openItem(session.id)}
      style={[styles.box, { left, width, backgroundColor, borderLeftColor: color || NO_COLOR }]}
    >
      <NowLine from={left + STRIPE} width={width - STRIPE} />
      <AtLeftEdge
        left={left}
        indent={STRIPE}
        room={isBeside ? 0 : openWidth - STRIPE - maxWidth}
        style={[styles.texts, { maxWidth }, isBeside && [styles.beside, { left: width - STRIPE }]]}
      >
        <Text numberOfLines={subNameList ? 2 : 3} style={[styles.name, textColor]}>
          {name}
        </Text>
        {!!subNameList && (
          <Text numberOfLines={1} style={[styles.subName, textColor]}>
            {subNameList}
          </Text>
        )}
      </AtLeftEdge>
    </Touchable>
  );
});

/**
 * Taken out of the flow, a title beside the box is not held to the box's width; `maxWidth` still
 * narrows its 150 where there is less room.
 */
const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    justifyContent: 'center',
    borderLeftWidth: STRIPE,
  },
  texts: { alignSelf: 'flex-start', paddingHorizontal: 8 },
  beside: { position: 'absolute', width: 150 },
  name: { fontFamily: FONT_FAMILY_CABIN, fontSize: 14, color: Palette.BLACK_87 },
  subName: { fontFamily: FONT_FAMILY_CABIN, fontSize: 12, color: Palette.BLACK_54 },
});
