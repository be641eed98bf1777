import { StyleSheet, View } from 'react-native';
import type { SheetRow } from '@/chart/modes/sheetRow';
import { GorlinText, TextVariant } from '@/design';
import { t } from '@/i18n/texts';

export type BottomSheetHeaderProps = Pick<
  SheetRow,
  'customLeftIcon' | 'customTitle' | 'customSubtitle' | 'customCloseIcon' | 'title' | 'subtitle'
>;

export const BottomSheetHeader = ({
  customLeftIcon,
  customTitle,
  customSubtitle,
  customCloseIcon,
  title,
  subtitle,
}: BottomSheetHeaderProps) => (
  <View style={styles.header}>
    {customLeftIcon}
    <View style={styles.titles}>
      {title && !customTitle ? (
        <GorlinText role="heading" variant={TextVariant.Header1}>
          {t(title)}
        </GorlinText>
      ) : null}
      {subtitle && !customSubtitle ? (
        <GorlinText variant={TextVariant.Label1Regular}>{t(subtitle)}</GorlinText>
      ) : null}
      {customTitle}
      {customSubtitle}
    </View>
    {customCloseIcon}
  </View>
);

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', width: '100%', paddingVertical: 8 },
  titles: { flex: 1 },
});
