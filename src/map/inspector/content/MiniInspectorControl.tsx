import { StyleSheet, View } from 'react-native';
import { GorlinIcon, GorlinIcons, GorlinText, type GorlinTheme, TextVariant, useGorlinTheme } from '@/design';
import { perTheme } from '@/design/theme/perTheme';
import { t } from '@/i18n/texts';

const stylesOf = perTheme(({ gorlinChips: { WarningTranslucentDefault } }: GorlinTheme) =>
  StyleSheet.create({
    notice: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 14,
      marginTop: 20,
      paddingHorizontal: 14,
      paddingVertical: 12,
      borderWidth: 1,
      borderRadius: 8,
      borderColor: WarningTranslucentDefault.strokeOn,
      backgroundColor: WarningTranslucentDefault.surface,
    },
    texts: { flex: 1, gap: 4 },
  }),
);

/** Tells why a public place says so little while there is no internet. */
export const MiniInspectorControl = () => {
  const styles = stylesOf(useGorlinTheme().theme);
  return (
    <View style={styles.notice}>
      <GorlinIcon name={GorlinIcons.WifiOff} />
      <View style={styles.texts}>
        <GorlinText variant={TextVariant.Label1Bold}>{t('no_internet_connection')}</GorlinText>
        <GorlinText variant={TextVariant.Label1Regular}>{t('no_internet_place_details_message')}</GorlinText>
      </View>
    </View>
  );
};
