import { StyleSheet, View } from 'react-native';
import { GorlinText, type GorlinTheme, getShadowStyleObj, TextVariant, useGorlinTheme } from '@/design';
import { useSpoken } from '@/design/notice/useSpoken';
import { perTheme } from '@/design/theme/perTheme';
import { type TextKey, t } from '@/i18n/texts';

const stylesOf = perTheme(({ gorlinChips: { WarningDefault } }: GorlinTheme) =>
  StyleSheet.create({
    banner: {
      ...getShadowStyleObj('E1'),
      flex: 1,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      bottom: -8,
      padding: 16,
      paddingBottom: 24,
      borderTopLeftRadius: 16,
      borderTopRightRadius: 16,
      backgroundColor: WarningDefault.surface,
    },
    text: { color: WarningDefault.on },
  }),
);

export const OrvaneMapControlsWarningBanner = ({ title }: { title: TextKey }) => {
  const styles = stylesOf(useGorlinTheme().theme);
  const spoken = useSpoken([t(title)]);
  return (
    <View {...spoken} style={styles.banner}>
      <GorlinText variant={TextVariant.BodyRegular} style={styles.text}>
        {t(title)}
      </GorlinText>
    </View>
  );
};
