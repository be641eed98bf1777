/*
 * Draws the button that finishes typing a route point's position. It stays disabled until latitude
 * and longitude are both marked valid in the store, which the sheet with the boxes sees to. The
 * press sends an action without a position, so whoever handles it has to get the position
 * elsewhere.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getIsCoordinatesValid } from '@/chart/coordinateSearch/searchByCoordinatesState';
import { useAppDispatch } from '@/core/store/hooks';
import { ButtonTextShape, GorlinButton, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { selectSBC } from './routePointActions';

export const EditLocationSBCBottomBar = () => {
  const dispatch = useAppDispatch();
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const { latitude, longitude } = useSelector(getIsCoordinatesValid);
  return (
    <View style={[styles.bar, { backgroundColor: surface }]}>
      <GorlinButton
        text={t('finish')}
        shape={ButtonTextShape.Lozenge}
        disabled={!latitude || !longitude}
        onPress={() => dispatch(selectSBC())}
      />
    </View>
  );
};

const styles = StyleSheet.create({ bar: { paddingHorizontal: 16, paddingVertical: 12 } });
