/*
 * Offers the coordinate formats as buttons and puts the pressed one into the state of this search.
 * The user's setting decides which button is chosen at first and is left as it is.
 */
import { useSelector } from 'react-redux';
import { getCoordinatesUnitSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import { type CoordinatesMode, RAW_COORDINATES_UNITS } from '@/measures/coordinates';
import { PaperButtonGroup } from '@/ui/paper';
import { CoordinatesSearchTypeToggle as ids } from './coordinateTestIds';
import { changeCoordinatesInputType } from './searchByCoordinatesState';

/**
 * The button group hands back a label; one that isn't a known format is dropped without a
 * dispatch.
 */
const isFormat = (label: string): label is CoordinatesMode =>
  RAW_COORDINATES_UNITS.some((format) => format === label);

/** Changes the format for as long as these coordinates are typed. */
export const CoordinatesSearchTypeToggle = () => {
  const dispatch = useAppDispatch();
  const defaultType = useSelector(getCoordinatesUnitSetting);
  return (
    <PaperButtonGroup
      small
      optionLabels={RAW_COORDINATES_UNITS}
      defaultOption={defaultType}
      onPress={(label) => isFormat(label) && dispatch(changeCoordinatesInputType(label))}
      containerStyle={AWAY_FROM_EDGES}
      testID={ids.COORDINATE_SWITCHER}
    />
  );
};

const AWAY_FROM_EDGES = { margin: 10 };
