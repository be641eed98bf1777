import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { Platform, Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppIdentifierType } from '@/core/config/editions';
import { GorlinIcon, GorlinIcons, type GorlinIconsType } from '@/design';
import { useHold } from '@/design/touch/useHold';
import { t } from '@/i18n/texts';
import { HardwareKey, type KeyRecord } from '@/platform/mirroring/mirroring';
import { Wordmark } from '@/ui/brand/Wordmark';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { getIcons, keysOfPanel, MFDBrand, panelKeyOf } from './panelKeys';

interface ButtonProps {
  icon: GorlinIconsType;
  label: string;
  disabled?: boolean;
  onPress?: () => void;
  onPressIn?: () => void;
  onPressOut?: () => void;
}

/** It lies beside the unit's own picture, which is as dark in every theme. */
const useInk = () => {
  const { dark, colors } = useComposedTheme();
  return dark ? colors.text : colors.white;
};

export const PanelButton = ({ icon, label, disabled = false, ...presses }: ButtonProps) => (
  <Pressable
    {...presses}
    role="button"
    aria-label={label}
    disabled={disabled}
    style={({ pressed }) => [styles.button, pressed && styles.pressed, disabled && styles.disabled]}
  >
    <GorlinIcon name={icon} size={24} color={useInk()} />
  </Pressable>
);

interface KeyProps extends ButtonProps {
  onPressIn: () => void;
  onPressOut: () => void;
}

/** A key that is held down until it is let go, or can't be held any more. */
const KeyButton = (props: KeyProps) => {
  const { disabled, onPressIn, onPressOut } = props;
  const letGo = useEffectEvent(onPressOut);
  // biome-ignore lint/correctness/useExhaustiveDependencies: it is let go when it is disabled, too.
  useEffect(() => () => letGo(), [disabled]);
  return <PanelButton {...props} {...useHold(onPressIn, onPressOut)} />;
};

interface BeforePermission {
  isAuthorized: false;
  onRemoteControl: () => void;
}
interface WithPermission {
  isAuthorized: true;
  keys: readonly KeyRecord[];
  onHardwareKeyPressed: (key: KeyRecord) => void;
  onHardwareKeyReleased: (key: KeyRecord) => void;
}

interface Props {
  brand: MFDBrand;
  /** Whoever stands at the unit keeps the phone's hands off it. */
  isLocked: boolean;
  isExpanded: boolean;
  /** The unit takes touches at all. */
  isTouchable: boolean;
  caps: BeforePermission | WithPermission;
  onExit: () => void;
  onHandlerClicked: () => void;
}

const LOGOS = {
  [MFDBrand.Unbranded]: AppIdentifierType.Tovric,
  [MFDBrand.Brivel]: AppIdentifierType.Brivel,
  [MFDBrand.Caldrin]: AppIdentifierType.Caldrin,
  [MFDBrand.Dovrak]: AppIdentifierType.Dovrak,
};

/** More keys than these stand in two columns. */
const MOST_IN_ONE_COLUMN = 4;
/** Points of a shorter side that leaves no space around the buttons. */
const SMALL_SIDE = 350;

const SIDE = 48;
/** Between the two columns. */
const LEAST_GAP = 8;

const columnWith = (space: number) => ({ gap: 3 * space });

interface KeysProps {
  brand: MFDBrand;
  isLocked: boolean;
  caps: WithPermission;
  /** Between the keys, and around them. */
  space: number;
  /** The way out, which stands among them. */
  exit: ReactNode;
}

/** The keys of a unit that is under the phone's control. */
const UnitKeys = ({ brand, isLocked, caps, space, exit }: KeysProps) => {
  const { keys: all, onHardwareKeyPressed, onHardwareKeyReleased } = caps;
  const ink = useInk();
  const column = columnWith(space);
  const icons = getIcons(brand);
  const keys: ReactNode[] = keysOfPanel(all).map((record) => {
    const { icon, label } = panelKeyOf(record.key);
    return (
      <KeyButton
        key={record.key}
        icon={icons[icon]}
        label={t(label)}
        disabled={isLocked && record.key !== HardwareKey.PAGE}
        onPressIn={() => onHardwareKeyPressed(record)}
        onPressOut={() => onHardwareKeyReleased(record)}
      />
    );
  });
  if (keys.length <= MOST_IN_ONE_COLUMN) {
    return (
      <View style={[styles.column, column]}>
        {keys}
        {exit}
      </View>
    );
  }
  const nothing = (
    <View aria-hidden style={[styles.button, styles.disabled]}>
      <GorlinIcon name={icons.placeholder} size={24} color={ink} />
    </View>
  );
  const last = keys.length % 2 ? keys.pop() : nothing;
  return (
    <View style={[styles.twoColumns, { width: 2 * SIDE + Math.max(LEAST_GAP, column.gap) }]}>
      <View style={{ marginTop: 10 * space, marginBottom: 5 * space }}>
        <Wordmark brand={LOGOS[brand]} width={72} height={20} color={ink} />
      </View>
      <View style={[styles.rows, column]}>{keys}</View>
      <View style={[styles.rows, styles.foot, column]}>
        {last}
        {exit}
      </View>
    </View>
  );
};

/** The unit's keys, beside its picture. */
export const MfdMirroringPanel = ({
  brand,
  isLocked,
  isExpanded,
  isTouchable,
  caps,
  onExit,
  onHandlerClicked,
}: Props) => {
  const { width, height } = useWindowDimensions();
  const { right } = useSafeAreaInsets();
  const ink = useInk();
  const side = Math.min(width, height);
  const space = side <= SMALL_SIDE ? 0 : side / SMALL_SIDE;
  const column = columnWith(space);
  const icons = getIcons(brand);

  const exit = <PanelButton icon={icons.logout} label={t('exit')} onPress={onExit} />;
  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      onPress={onHandlerClicked}
      style={[styles.panel, { paddingRight: right }]}
    >
      <Pressable
        role="button"
        aria-label={t('mirror_and_remote')}
        aria-expanded={isExpanded}
        onPress={onHandlerClicked}
        style={styles.handle}
      >
        <GorlinIcon
          name={isExpanded ? GorlinIcons.ChevronRight : GorlinIcons.ChevronLeft}
          size={16}
          color={ink}
        />
      </Pressable>
      {isExpanded && caps.isAuthorized ? (
        <UnitKeys brand={brand} isLocked={isLocked} caps={caps} space={space} exit={exit} />
      ) : null}
      {isExpanded && !caps.isAuthorized ? (
        <View style={[styles.column, column]}>
          {isTouchable ? (
            <PanelButton
              icon={icons.controls}
              label={t('remote_control_title')}
              disabled={isLocked}
              onPress={caps.onRemoteControl}
            />
          ) : null}
          {exit}
        </View>
      ) : null}
      {isExpanded ? null : <View style={styles.strip} />}
    </Pressable>
  );
};

const styles = StyleSheet.create({
  panel: { flexDirection: 'row', height: '100%', backgroundColor: '#161717' },
  handle: {
    width: 16,
    justifyContent: 'center',
    [Platform.OS === 'web' ? 'backgroundImage' : 'experimental_backgroundImage']:
      'linear-gradient(to right, #545454, #1E1E1E)',
  },
  strip: { width: 30 },
  column: { justifyContent: 'center' },
  twoColumns: { alignItems: 'center' },
  rows: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  foot: { marginTop: 'auto' },
  button: { width: SIDE, height: SIDE, alignItems: 'center', justifyContent: 'center', borderRadius: 4 },
  pressed: { backgroundColor: '#3c3e3f' },
  disabled: { opacity: 0.4 },
});
