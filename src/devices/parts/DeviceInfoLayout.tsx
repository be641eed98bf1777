import type { ReactNode } from 'react';
import { Image, type ImageSourcePropType, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { usePictureStyle } from '@/design/theme/usePictureStyle';
import { t } from '@/i18n/texts';
import { PaperButton, PaperDivider, PaperIcon, PaperIconItem, PaperText } from '@/ui/paper';
import type { CommunityIconName } from '@/ui/paper/icons/PaperIcon';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';

export interface ManageEntry {
  icon: CommunityIconName;
  title: string;
  subtitle: string;
  color?: string;
  disabled?: boolean;
  onPress?: () => void;
}

export interface DeviceInfo {
  isConnected: boolean;
  /** Since when it is so, or that it is within range. */
  since: string;
  entries?: readonly ManageEntry[];
  details?: readonly (readonly [title: string, value: string | undefined])[];
  children?: ReactNode;
  onRemove: () => void;
}

interface Props extends DeviceInfo {
  picture?: ImageSourcePropType;
  testIDs: { REMOVE_DEVICE: string; UPDATE_FIRMWARE?: string };
}

/** How a device is that is reached by Bluetooth, what can be done with it, and what it is. */
export const DeviceInfoLayout = ({
  picture,
  isConnected,
  since,
  entries = [],
  details = [],
  children,
  onRemove,
  testIDs,
}: Props) => {
  const { colors } = useComposedTheme();
  const { left, right, bottom } = useSafeAreaInsets();
  return (
    <ScrollView
      style={{ backgroundColor: colors.background }}
      contentContainerStyle={[
        styles.column,
        { paddingLeft: left, paddingRight: right, paddingBottom: bottom + 16 },
      ]}
    >
      <Image source={picture} resizeMode="contain" style={[styles.picture, usePictureStyle()]} />
      <View style={styles.badge}>
        <PaperIcon name={isConnected ? 'bluetooth' : 'bluetooth-off'} size={32} />
        <View>
          <PaperText style={styles.title}>{t(isConnected ? 'connected' : 'disconnected')}</PaperText>
          <PaperText style={{ color: colors.textSecondary }}>{since}</PaperText>
        </View>
      </View>
      {entries.map(({ icon, title, subtitle, color, disabled, onPress }) => (
        <PaperIconItem
          key={title}
          primaryIcon={icon}
          primaryIconColor={color}
          title={title}
          subtitle={subtitle}
          secondaryIcon={onPress ? 'chevron-right' : undefined}
          onPrimaryPress={onPress}
          onSecondaryPress={onPress}
          disabled={disabled}
          primaryTestID={testIDs.UPDATE_FIRMWARE}
        />
      ))}
      <PaperDivider />
      {details.map(([title, value]) => (
        <View key={title} style={styles.detail}>
          <PaperText style={{ color: colors.textSecondary }}>{title}</PaperText>
          <PaperText style={styles.title}>{value}</PaperText>
        </View>
      ))}
      {children}
      <PaperButton
        testID={testIDs.REMOVE_DEVICE}
        text={t('remove_device')}
        tintColor={colors.red}
        onPress={onRemove}
      />
    </ScrollView>
  );
};

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: 640, alignSelf: 'center' },
  picture: { width: '100%', height: 180, marginVertical: 16 },
  badge: { flexDirection: 'row', alignItems: 'center', gap: 16, padding: 16 },
  title: { fontSize: 18 },
  detail: { paddingHorizontal: 24, paddingVertical: 8 },
});
