/*
 * Shows the Save button under the place editor. It passes no arguments to saveEditedPlace, so the
 * edited values have to be in the store before the press.
 */
import { StyleSheet, View } from 'react-native';
import { useAppDispatch } from '@/core/store/hooks';
import { ButtonTextShape, GorlinButton, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { OrvanePlacesEdit } from '@/ui/testIds/places';
import { saveEditedPlace } from './saveEditedPlace';

export const PlacesEditMapOverlayBottomBar = () => {
  const dispatch = useAppDispatch();
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return (
    <View style={[styles.bar, { backgroundColor: surface }]}>
      <GorlinButton
        uppercase
        text={t('save')}
        shape={ButtonTextShape.Lozenge}
        onPress={() => dispatch(saveEditedPlace())}
        testID={OrvanePlacesEdit.PLACE_SAVE_BUTTON}
      />
    </View>
  );
};

/**
 * The background is added at render time, because it follows the theme.
 */
const styles = StyleSheet.create({ bar: { paddingHorizontal: 16, paddingVertical: 12 } });
