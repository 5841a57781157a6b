import { Fragment } from 'react';
import { Image, Pressable, Text, View } from 'react-native';
import { getCountryList } from '@/core/country';
import type { RootState } from '@/core/store';
import { switchCountry } from '@/core/switchCountry';
import { icons, themed } from '@/core/theme';
import { drawerMenuStyles } from './drawerMenuStyles';
import { useStoreValue } from './useStoreValue';

export interface HeaderCountryListProps {
  /** What goes on in the new country; without it the app starts anew. */
  navObjFn?: () => void;
  closeCountryDropdown?: () => void;
}

const codeOf = ({ userPreferences }: RootState) => userPreferences.countryCode;

/** The countries to choose from, the current one ticked. */
export function HeaderCountryList({ navObjFn, closeCountryDropdown }: HeaderCountryListProps) {
  const countries = useStoreValue(getCountryList);
  const current = useStoreValue(codeOf);
  const styles = themedStyles();

  const goOn =
    navObjFn &&
    (() => {
      closeCountryDropdown?.();
      navObjFn();
    });
  return (
    <View style={styles.countryListView} accessibilityRole="radiogroup">
      {countries.map(({ code, name, iconUrl }, index) => (
        <Fragment key={code}>
          {index > 0 && <View style={styles.dividerStyles} />}
          <Pressable
            style={styles.countryListRow}
            accessibilityRole="radio"
            accessibilityLabel={name}
            aria-checked={code === current}
            onPress={() => switchCountry(code, goOn)}
          >
            <View style={styles.countryFlag}>
              <Image source={{ uri: iconUrl }} style={styles.smallFlag} />
              <Text style={styles.country}>{name}</Text>
            </View>
            {code === current && <Image source={icons.checkThickBlue} style={styles.checkStyle} />}
          </Pressable>
        </Fragment>
      ))}
    </View>
  );
}

const themedStyles = themed(drawerMenuStyles);
