import { StyleSheet } from 'react-native';
import { enableEncOnly } from '@/chart/chartSettings/changeChartSettings';
import { useAppDispatch } from '@/core/store/hooks';
import { ButtonColor, ButtonMode, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { WarningBox, WarningType } from '@/ui/notices/WarningBox';

/** Behind a colour, lets an eighth of it through. */
const FAINT = '20';

/** Tells why most of the settings are dimmed, and offers the way back. */
export const EncOnlyWarning = () => {
  const dispatch = useAppDispatch();
  const { surface, strokeOn } = useGorlinTheme().theme.gorlinChips.WarningDefault;
  return (
    <WarningBox
      type={WarningType.error}
      title={t('enconly.enconly_warning_title')}
      description={t('enconly.enconly_warning_desc')}
      textButton={t('enconly.enconly_warning_button_text')}
      buttonMode={ButtonMode.Outline}
      buttonColor={ButtonColor.Default}
      containerStyle={[
        styles.box,
        { backgroundColor: `${surface}${FAINT}`, borderColor: `${strokeOn}${FAINT}` },
      ]}
      onPress={() => dispatch(enableEncOnly(false))}
    />
  );
};

const styles = StyleSheet.create({ box: { marginTop: 16 } });
