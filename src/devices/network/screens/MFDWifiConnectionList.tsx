import { StyleSheet, View } from 'react-native';
import { i18n, t } from '@/i18n/texts';
import { getDayOfWeek, getShortReadableDate } from '@/measures/readable/dates';
import {
  type ComposedTheme,
  PaperIcon,
  PaperRectRipple,
  PaperText,
  type ThemedStyles,
  withThemedStyles,
} from '@/ui/paper';
import type { CommunityIconName } from '@/ui/paper/icons/PaperIcon';
import { raisedGround } from '@/ui/paper/theme/raisedGround';
import type { KnownNetwork } from '../knownNetworks';

interface Props {
  sections: readonly { title: string; networks: readonly KnownNetwork[] }[];
  onItemPress: (network: KnownNetwork) => void;
  /** At the end of each card. */
  iconOf?: (network: KnownNetwork) => CommunityIconName;
}

const lineOf = ({ connected, connectedDate }: KnownNetwork) => {
  if (connectedDate) {
    const day = getDayOfWeek(connectedDate.getDay(), i18n);
    return t('last_connected_when_date', {
      date: `${day}, ${getShortReadableDate(connectedDate, true, i18n)}`,
    });
  }
  return connected ? t('connected_now') : undefined;
};

const createStyles = (theme: ComposedTheme) =>
  StyleSheet.create({
    list: { width: '100%', gap: 24 },
    section: { gap: 8 },
    title: { fontSize: 16, fontWeight: '500' },
    card: {
      minHeight: 64,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      padding: 12,
      borderRadius: theme.roundness,
      ...raisedGround(theme),
    },
    texts: { flex: 1 },
    name: { fontSize: 16 },
    line: { color: theme.colors.textSecondary },
  });

/** Networks that are known. A section without any isn't there. */
export const MFDWifiConnectionList = withThemedStyles(createStyles)(function MFDWifiConnectionList({
  styles,
  theme: _theme,
  sections,
  onItemPress,
  iconOf,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  return (
    <View style={styles.list}>
      {sections.map(({ title, networks }) =>
        networks.length > 0 ? (
          <View key={title} style={styles.section}>
            <PaperText role="heading" style={styles.title}>
              {title}
            </PaperText>
            {networks.map((network) => {
              const line = lineOf(network);
              return (
                <PaperRectRipple key={network.ssid} style={styles.card} onPress={() => onItemPress(network)}>
                  <View style={styles.texts}>
                    <PaperText style={styles.name}>{network.ssid}</PaperText>
                    {line ? <PaperText style={styles.line}>{line}</PaperText> : null}
                  </View>
                  {iconOf ? <PaperIcon name={iconOf(network)} /> : null}
                </PaperRectRipple>
              );
            })}
          </View>
        ) : null,
      )}
    </View>
  );
});
