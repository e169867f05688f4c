/*
 * Draws a list of countries as radio rows and hands the pressed one back through onItemPress.
 * Nothing here remembers the choice: the parent passes it in again as active, and the row whose id
 * equals it gets the checked state and the check icon. The second name is left out where it equals
 * the local one.
 */
import { StyleSheet, View } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { LargeText, MediumText } from '../text/texts';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { LongList } from './LongList';

export type Country = { id: number | string; localName: string; name: string };

type CountriesProps = {
  items: readonly Country[];
  /** Id of the chosen one. */
  active?: number | string | false;
  onItemPress: (country: Country) => void;
};

/**
 * Ids may be numbers or strings, while list keys are strings.
 */
const keyOf = ({ id }: Country) => String(id);
const typeOf = () => 'country';

/**
 * Ids are compared strictly, so active "47" does not mark the country with id 47. The default
 * false equals no id and leaves the list without a mark.
 */
export function Countries({ items, active = false, onItemPress }: CountriesProps) {
  return (
    <LongList
      entries={items}
      keyOf={keyOf}
      typeOf={typeOf}
      renderEntry={(country) => (
        <Touchable
          role="radio"
          aria-checked={country.id === active}
          onPress={() => onItemPress(country)}
          style={styles.row}
        >
          <View style={styles.names}>
            <LargeText text={country.localName} />
            {country.name !== country.localName && (
              <MediumText text={country.name} style={styles.name} />
            )}
          </View>
          {country.id === active && <Icon name="check" />}
        </Touchable>
      )}
    />
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    minHeight: 60,
    paddingVertical: spacing.s,
    paddingHorizontal: spacing.l,
  },
  names: { flex: 1 },
  name: { color: Palette.BLACK_54 },
});
