import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSheetWidth } from '@/chart/modes/useSheetWidth';
import {
  GorlinIcon,
  type GorlinIconsType,
  GorlinRipple,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';

const MARGIN = 16;
const BORDER = 1;
const GAP = 16;
const COLUMNS = 3;

interface SectionProps {
  title?: string;
  /** Keeps the indent of the title alone. */
  noHorizontalPadding?: boolean;
  children: ReactNode;
}

/** A card of the home sheet. */
export const MenuSection = ({ title, noHorizontalPadding = false, children }: SectionProps) => {
  const { UI1Default } = useGorlinTheme().theme.gorlinChips;
  const colors = { backgroundColor: UI1Default.surface, borderColor: UI1Default.strokeOn };
  return (
    // Of a set width: a browser's scroll bar would take the last column its place.
    <View style={[styles.section, colors, { width: useSheetWidth() - 2 * MARGIN }]}>
      {title ? (
        <GorlinText
          role="heading"
          variant={TextVariant.Separator}
          color={UI1Default.subOn}
          style={styles.title}
        >
          {title.toUpperCase()}
        </GorlinText>
      ) : null}
      <View style={noHorizontalPadding ? undefined : styles.padded}>{children}</View>
    </View>
  );
};

interface ItemProps {
  /** Its place in the grid, from 0. */
  index: number;
  label1?: string;
  label2?: string;
  mainIconName?: GorlinIconsType;
  topRightIconName?: GorlinIconsType;
  /** In the brand's colour. */
  filled?: boolean;
  active?: boolean;
  /** A third of the grid without it. */
  width?: number;
  testID?: string;
  /** Where a square shows nothing but a picture, this tells where it leads. */
  accessibilityLabel?: string;
  onPress?: () => void;
}

/** A square that leads somewhere. */
export const MenuItem = memo(function MenuItem({
  index,
  label1,
  label2,
  mainIconName,
  topRightIconName,
  filled = false,
  active = false,
  width,
  testID,
  accessibilityLabel = [label1, label2].filter(Boolean).join(', '),
  onPress,
}: ItemProps) {
  const sheetWidth = useSheetWidth();
  const { UI1Default, UI2Default, BrandPrincipleDefault, BrandPrinciplePressed, BrandPrincipleActive } =
    useGorlinTheme().theme.gorlinChips;
  const pressed = active ? BrandPrinciplePressed.surface : undefined;
  const inkOfIcon = filled ? UI1Default.surface : UI2Default.on;
  const alignment = topRightIconName ? styles.leading : styles.centered;
  return (
    <GorlinRipple
      accessibilityLabel={accessibilityLabel}
      testID={testID}
      borderRadius={8}
      rippleColor={filled ? BrandPrincipleActive.surface : UI2Default.strokeOn}
      containerStyle={{
        backgroundColor: filled ? BrandPrincipleDefault.surface : UI2Default.surface,
        marginRight: (index + 1) % COLUMNS === 0 ? 0 : GAP,
      }}
      style={[styles.item, alignment, { width: width ?? (sheetWidth - 96) / COLUMNS }]}
      onPress={onPress}
    >
      {topRightIconName ? (
        <View style={styles.corner}>
          <GorlinIcon name={topRightIconName} size={18} color={pressed ?? UI2Default.on} />
        </View>
      ) : null}
      {mainIconName ? <GorlinIcon name={mainIconName} size={28} color={pressed ?? inkOfIcon} /> : null}
      {label1 ? (
        <GorlinText variant={TextVariant.Label1Bold} color={pressed} numberOfLines={1}>
          {label1}
        </GorlinText>
      ) : null}
      {label2 ? (
        <GorlinText
          variant={TextVariant.Label2}
          color={pressed}
          numberOfLines={2}
          style={topRightIconName ? undefined : styles.label}
        >
          {label2}
        </GorlinText>
      ) : null}
    </GorlinRipple>
  );
});

export interface MenuEntry {
  label: string;
  icon: GorlinIconsType;
  testID?: string;
  press: () => void;
}

/** A card of squares. */
export const Menu = ({ title, entries }: { title: string; entries: MenuEntry[] }) => (
  <MenuSection title={title}>
    <View style={styles.grid}>
      {entries.map(({ label, icon, testID, press }, index) => (
        <MenuItem
          key={label}
          index={index}
          label2={label}
          mainIconName={icon}
          testID={testID}
          onPress={press}
        />
      ))}
    </View>
  </MenuSection>
);

const styles = StyleSheet.create({
  section: {
    marginHorizontal: MARGIN,
    marginBottom: 16,
    paddingVertical: 16,
    borderWidth: BORDER,
    borderRadius: 12,
  },
  title: { marginBottom: 12, paddingHorizontal: 16 - BORDER },
  padded: { paddingHorizontal: 16 - BORDER },
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: GAP },
  item: { height: 96, padding: 8, justifyContent: 'center' },
  // On a narrow phone the longest words need the whole width: they would break in the middle.
  centered: { alignItems: 'center', paddingHorizontal: 0 },
  leading: { alignItems: 'flex-start' },
  corner: { position: 'absolute', top: 8, right: 8 },
  label: { marginTop: 4, textAlign: 'center' },
});
