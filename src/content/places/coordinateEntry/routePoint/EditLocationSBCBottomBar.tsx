import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/app/store/hooks';
import { t } from '@/app/texts';
import { getIsCoordinatesValid } from '@/content/search/searchByCoordinatesState';
import { ButtonTextShape, GorlinButton, useGorlinTheme } from '@/design';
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
