import { StyleSheet, View } from 'react-native';
import { MapStyleType } from '@/chart/camera/mapState';
import type { ChartLayer } from '@/chart/chartSettings/switchLayers';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { t } from '@/i18n/texts';
import { PaperIcon, PaperText, PaperToggleItem } from '@/ui/paper';
import type { ComposedTheme } from '@/ui/paper/theme/composedTheme';
import { type ThemedStyles, withThemedStyles } from '@/ui/paper/theme/withTheme';

interface Props extends Pick<MapStyleSelectButtonProps, 'mapStyleType' | 'onShowExtraInfo' | 'disabled'> {
  selectedStyleTypes: readonly MapStyleType[];
  onAddMapStyleTypeOption: (mapStyleType: ChartLayer) => void;
  onRemoveMapStyleTypeOption: (mapStyleType: ChartLayer) => void;
}

const NEW_TYPES: MapStyleType[] = [MapStyleType.ShadedRelief, MapStyleType.Palvane];

/** A layer of the chart that the list of the chosen ones holds or not. */
export const MapStyleTypeOption = ({
  selectedStyleTypes,
  onAddMapStyleTypeOption,
  onRemoveMapStyleTypeOption,
  ...row
}: Props) => {
  const isSelected = selectedStyleTypes.includes(row.mapStyleType);
  return (
    <MapStyleSelectButton
      {...row}
      isSelected={isSelected}
      isNew={NEW_TYPES.includes(row.mapStyleType)}
      action={isSelected ? onRemoveMapStyleTypeOption : onAddMapStyleTypeOption}
    />
  );
};

interface MapStyleSelectButtonProps {
  mapStyleType: ChartLayer;
  isSelected: boolean;
  action: (mapStyleType: ChartLayer) => void;
  isNew?: boolean;
  /** With it, the row has a button that tells more about the layer. */
  onShowExtraInfo?: (mapStyleType: ChartLayer) => void;
  disabled?: boolean;
}

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    disabled: { opacity: 0.2 },
    badge: { marginLeft: 8, paddingHorizontal: 6, borderRadius: 4, backgroundColor: colors.primary },
    new: { fontSize: 11, fontWeight: '500', lineHeight: 18, color: colors.white },
    // Clear of the ripple of the box beside it, which would take its touches.
    info: { width: 24, height: 24, marginLeft: 10, marginRight: 14 },
  });

/** Switches one layer of the chart. */
export const MapStyleSelectButton = withThemedStyles(createStyles)(function MapStyleSelectButton({
  theme,
  styles,
  mapStyleType,
  isSelected,
  action,
  isNew = false,
  onShowExtraInfo,
  disabled = false,
}: MapStyleSelectButtonProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  const title = t(`map_pqa_${mapStyleType}`);
  return (
    <PaperToggleItem
      title={title}
      checked={isSelected}
      disabled={disabled}
      containerStyle={disabled && styles.disabled}
      onPress={() => !disabled && action(mapStyleType)}
    >
      {isNew ? (
        <View style={styles.badge}>
          <PaperText style={styles.new}>{t('map_type_new').toUpperCase()}</PaperText>
        </View>
      ) : null}
      {onShowExtraInfo ? (
        <TouchSurface
          accessibilityLabel={`${title}: ${t('more_info')}`}
          disabled={disabled}
          style={styles.info}
          onPress={() => onShowExtraInfo(mapStyleType)}
        >
          <PaperIcon name="alert-circle" color={theme.colors.dimGray} />
        </TouchSurface>
      ) : null}
    </PaperToggleItem>
  );
});
