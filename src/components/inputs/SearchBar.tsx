import { useRef, useState } from 'react';
import {
  Platform,
  StyleSheet,
  TextInput,
  View,
  type StyleProp,
  type TextInputProps,
  type ViewStyle,
} from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { HIT_SLOP, radii, spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';

export type SearchBarProps = Omit<TextInputProps, 'value'> & {
  /** Shown instead of what was typed, unless it is empty. */
  value?: string | null;
  /** The caller keeps the text. */
  useValue?: boolean;
  onSubmitSearch?: (text: string) => void;
  onCancelPress?: () => void;
  /** Where the field stands; its look is the same everywhere. */
  containerStyle?: StyleProp<ViewStyle>;
};

/** The one search field of the app. */
export function SearchBar(props: SearchBarProps) {
  const { value = null, useValue, placeholder = 'Search' } = props;
  const { onChangeText, onSubmitSearch, onCancelPress, containerStyle } = props;
  const [held, setHeld] = useState('');
  const [focused, setFocused] = useState(false);
  const field = useRef<React.ComponentRef<typeof TextInput>>(null);
  const text = value || held;

  const type = (next: string) => {
    if (!useValue) setHeld(next);
    onChangeText?.(next);
  };
  const clear = () => {
    onCancelPress?.();
    onChangeText?.('');
    setHeld('');
    field.current?.blur();
  };

  return (
    <View
      style={[styles.row, containerStyle, focused && styles.focused]}
      onStartShouldSetResponder={() => true}
      onResponderRelease={() => field.current?.focus()}
    >
      <Icon type="material-community" name="magnify" size={23} />
      <TextInput
        inputMode="search"
        returnKeyType="search"
        // A hidden event is found by its key, to the letter.
        autoCapitalize="none"
        autoCorrect={false}
        aria-label={placeholder}
        {...inputProps(props)}
        ref={field}
        value={text}
        placeholder={placeholder}
        placeholderTextColor={Palette.BLACK_54}
        selectionColor={Palette.BLACK1}
        onChangeText={type}
        onFocus={(event) => {
          props.onFocus?.(event);
          setFocused(true);
        }}
        onBlur={(event) => {
          props.onBlur?.(event);
          setFocused(false);
        }}
        onSubmitEditing={() => onSubmitSearch?.(text)}
        style={[styles.field, WITHOUT_FOCUS_LINE]}
      />
      <Touchable
        hitSlop={HIT_SLOP}
        onPress={clear}
        style={styles.end}
        // Without a text the button has nothing to clear: only fingers find it.
        aria-label={translate('cancelBtnText')}
        aria-hidden={!text}
        tabIndex={text ? 0 : -1}
      >
        {!!text && (
          <Icon type="material-community" name="close" size={20} color={Palette.BLACK_SECONDARY} />
        )}
      </Touchable>
    </View>
  );
}

function inputProps(props: SearchBarProps): TextInputProps {
  const { useValue, onSubmitSearch, onCancelPress, containerStyle, value, ...input } = props;
  return input;
}

// In the browser the whole bar shows the focus. Outside the style sheet it wins over the page's
// own rule for fields.
const WITHOUT_FOCUS_LINE = { boxShadow: '0 0 transparent' };

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    minHeight: TOUCH_TARGET,
    paddingHorizontal: spacing.m,
    borderRadius: radii.m,
    backgroundColor: Palette.LIGHTGRAY8,
    ...Platform.select({ web: { cursor: 'text' } as unknown as ViewStyle }),
  },
  focused: Platform.select({ web: { boxShadow: `inset 0 -2px ${Palette.BLACK2}` }, default: {} }),
  field: {
    flex: 1,
    alignSelf: 'stretch',
    minWidth: 0,
    paddingVertical: 0,
    fontSize: 15,
    color: Palette.BLACK1,
  },
  end: { minWidth: 24, minHeight: 24, alignItems: 'center', justifyContent: 'center' },
});
