/*
 * Stacks a latitude and a longitude field on a themed panel and passes what each reports to its
 * own setter. The format chosen for this entry wins over the user's setting, and both fields get
 * the same one. No position is kept here: it lives with the caller.
 */
import { StyleSheet, View } from 'react-native';
import { type GorlinTheme, getShadowStyleObj, useGorlinTheme } from '@/design';
import { perTheme } from '@/design/theme/perTheme';
import { COORDINATES_VARIANT, type CoordinatesMode } from '@/measures/coordinates';
import { isSmallScreen } from '../modes/layout';
import { CoordinateField } from './CoordinateField';

const stylesOf = perTheme(({ gorlinChips: { UI1Default } }: GorlinTheme) =>
  StyleSheet.create({
    panel: {
      ...getShadowStyleObj('E3'),
      gap: 8,
      padding: 12,
      borderTopLeftRadius: 12,
      borderTopRightRadius: 12,
      backgroundColor: UI1Default.surface,
    },
  }),
);

type Report = (value?: number, accuracy?: number) => void;

interface Props {
  coordinatesUnitSetting: CoordinatesMode;
  /** Chosen for this entry, instead of the user's own format. */
  selectedSbCType?: CoordinatesMode;
  /**
   * Read by the fields when they mount. After a switch from ddm to decimals, 59.5 is shown as 59
   * and 5 instead of 59 and 30.
   */
  searchLocationLatAndLong: { latitude?: number; longitude?: number };
  setLatitudeState: Report;
  setLongitudeState: Report;
  onCoordinatesSelectPress: () => void;
}

/** The form in which a position is typed. */
export const SearchByCoordinates = ({
  coordinatesUnitSetting,
  selectedSbCType: format = coordinatesUnitSetting,
  searchLocationLatAndLong: { latitude, longitude },
  setLatitudeState,
  setLongitudeState,
  onCoordinatesSelectPress,
}: Props) => {
  const styles = stylesOf(useGorlinTheme().theme);
  // Submitting from the keyboard confirms the whole position, from whichever box it happens in.
  const shared = { format, isSmallScreen, onKeyboardSubmit: onCoordinatesSelectPress };
  return (
    // Another format begins anew with what has been typed.
    <View key={format} style={styles.panel}>
      <CoordinateField
        {...shared}
        isFocused
        variant={COORDINATES_VARIANT.LATITUDE}
        defaultValue={latitude}
        setCoordinatesState={setLatitudeState}
      />
      <CoordinateField
        {...shared}
        variant={COORDINATES_VARIANT.LONGITUDE}
        defaultValue={longitude}
        setCoordinatesState={setLongitudeState}
      />
    </View>
  );
};
