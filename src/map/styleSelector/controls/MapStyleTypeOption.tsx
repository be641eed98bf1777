/*
 * Turns a list of chosen layers into the on or off state of one row. The caller supplies the list
 * and both actions; the row's button calls whichever fits, and the next list brings the new state.
 */
import { MapStyleType } from '@/chart/camera/mapState';
import type { ChartLayer } from '@/chart/chartSettings/switchLayers';
import { MapStyleSelectButton, type MapStyleSelectButtonProps } from './MapStyleSelectButton';

interface Props extends Pick<MapStyleSelectButtonProps, 'mapStyleType' | 'onShowExtraInfo' | 'disabled'> {
  /**
   * Read only here: a press changes it through the callbacks.
   */
  selectedStyleTypes: readonly MapStyleType[];
  onAddMapStyleTypeOption: (mapStyleType: ChartLayer) => void;
  onRemoveMapStyleTypeOption: (mapStyleType: ChartLayer) => void;
}

/**
 * The layers whose row is marked as new.
 */
const NEW_TYPES: MapStyleType[] = [MapStyleType.ShadedRelief, MapStyleType.Palvane];

/** A layer of the chart that the list of the chosen ones holds or not. */
export const MapStyleTypeOption = ({
  selectedStyleTypes,
  onAddMapStyleTypeOption,
  onRemoveMapStyleTypeOption,
  ...row
}: Props) => {
  // A layer missing from the list is off, so the next press adds it.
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
