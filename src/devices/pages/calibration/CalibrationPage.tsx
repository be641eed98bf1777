import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { ButtonMode, ButtonTextShape, GorlinButton, GorlinText, useGorlinTheme } from '@/design';
import { type TextKey, t } from '@/i18n/texts';
import { BusyCover } from '../../parts/BusyCover';
import { useDeviceHeader } from '../../parts/useDeviceHeader';

const toDevicePage = () => navigationUtils.navigate('DevicePageScreen');
const toHelp = () => navigationUtils.navigate('DeviceHelpScreen');

interface Action {
  label: TextKey;
  onPress: () => void;
}

interface Props {
  title: TextKey;
  hasBack?: boolean;
  texts?: readonly TextKey[];
  areTextsCentered?: boolean;
  action?: Action;
  /** Offers a look at how it is done. */
  hasVideo?: boolean;
  /** Below the texts. */
  children?: ReactNode;
  /** Nothing can be pressed meanwhile, but in the header. */
  isBusy?: boolean;
}

/** A step of the calibration: what to do, and the way on at its foot. */
export const CalibrationPage = ({
  title,
  hasBack = true,
  texts = [],
  areTextsCentered = false,
  action,
  hasVideo = false,
  children,
  isBusy = false,
}: Props) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const { left, right, bottom } = useSafeAreaInsets();
  useDeviceHeader(t(title), { hasBack, onClose: toDevicePage });

  return (
    <View style={[styles.page, { backgroundColor: surface }]}>
      <ScrollView
        contentContainerStyle={[
          styles.column,
          { paddingLeft: left + 16, paddingRight: right + 16, paddingBottom: bottom + 16 },
        ]}
      >
        {texts.map((text) => (
          <GorlinText key={text} style={areTextsCentered && styles.centered}>
            {t(text)}
          </GorlinText>
        ))}
        {children}
        {action ? (
          <View style={styles.foot}>
            <GorlinButton
              text={t(action.label)}
              mode={ButtonMode.Fill}
              shape={ButtonTextShape.Lozenge}
              onPress={action.onPress}
            />
            {hasVideo ? (
              <GorlinButton
                text={t('calibration_wizard.checkout_video')}
                mode={ButtonMode.Outline}
                shape={ButtonTextShape.Lozenge}
                onPress={toHelp}
              />
            ) : null}
          </View>
        ) : null}
      </ScrollView>
      {isBusy ? <BusyCover /> : null}
    </View>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1 },
  column: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 640,
    alignSelf: 'center',
    gap: 16,
    paddingTop: 16,
  },
  centered: { textAlign: 'center' },
  foot: { gap: 12, marginTop: 'auto', paddingTop: 16 },
});
