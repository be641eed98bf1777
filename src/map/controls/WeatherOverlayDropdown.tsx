import { useMemo, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, type View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import {
  GorlinIcon,
  GorlinIcons,
  GorlinText,
  type GorlinTheme,
  getShadowStyleObj,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { DropdownList } from '@/design/dropdown/DropdownList';
import { perTheme } from '@/design/theme/perTheme';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { overlayOptions } from '@/features/weather/overlay/overlayTypes';
import { changeOverlayType, getOverlayType } from '@/features/weather/overlay/weatherOverlayState';
import { t } from '@/i18n/texts';

const stylesOf = perTheme(({ gorlinChips: { UI1Default } }: GorlinTheme) =>
  StyleSheet.create({
    field: {
      ...getShadowStyleObj('E1'),
      position: 'absolute',
      top: 0,
      flexDirection: 'row',
      alignItems: 'center',
      width: 180,
      height: 30,
      paddingHorizontal: 10,
      borderRadius: 10,
      backgroundColor: UI1Default.surface,
    },
    label: { flex: 1 },
  }),
);

/** Chooses what the weather on the chart shows. */
export const WeatherOverlayDropdown = ({ style }: { style?: StyleProp<ViewStyle> }) => {
  const dispatch = useAppDispatch();
  const { theme } = useGorlinTheme();
  const styles = stylesOf(theme);
  const chosen = useSelector(getOverlayType);
  const field = useRef<View>(null);
  const [isOpen, setIsOpen] = useState(false);
  const options = useMemo(() => overlayOptions(t), []);
  const label = options.find(({ value }) => value === chosen)?.label;

  return (
    <>
      <TouchSurface
        ref={field}
        style={[styles.field, style]}
        accessibilityLabel={`${t('weather_word')}, ${label}`}
        aria-expanded={isOpen}
        onPress={() => setIsOpen(true)}
      >
        <GorlinText variant={TextVariant.Label2} numberOfLines={1} style={styles.label}>
          {label}
        </GorlinText>
        <GorlinIcon
          name={isOpen ? GorlinIcons.ChevronUp : GorlinIcons.ChevronDown}
          size={16}
          color={theme.gorlinChips.UI1Default.on}
        />
      </TouchSurface>
      {isOpen ? (
        <DropdownList
          field={field}
          position="bottom"
          data={options}
          chosen={chosen}
          onClose={() => setIsOpen(false)}
          onChoose={(value) => {
            setIsOpen(false);
            const option = options.find((candidate) => candidate.value === value);
            if (option) {
              dispatch(changeOverlayType(option.value));
            }
          }}
        />
      ) : null}
    </>
  );
};
