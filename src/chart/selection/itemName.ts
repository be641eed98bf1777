import { useSelector } from 'react-redux';
import type { Item } from '@/core/items/item';
import { getCoordinatesUnitSetting } from '@/core/settings/selectors';
import type { RootState } from '@/core/store/types';
import { i18n } from '@/i18n/texts';
import type { CoordinatesMode } from '@/measures/coordinates';
import { localizeCoordinatesUnit } from '@/measures/readable';
import { positionOf, startOf, toSelectedItem, type WithGeometry } from './selectedItem';

type Named = Item & WithGeometry & { title?: string; name?: string };

/**
 * Its own name, if that is more than blanks. A place has a title. Beside that, one that was made of a search result may still
 * have the name by which it was found.
 */
export const ownNameOf = ({ name, title }: Pick<Named, 'name' | 'title'>): string | undefined =>
  [title, name].find((text) => text?.trim());

const callIn = (format: CoordinatesMode) => (item: Named) => {
  const name = ownNameOf(item);
  const selected = name ? undefined : toSelectedItem(item);
  const position = selected && (positionOf(selected) ?? startOf(selected));
  return position ? localizeCoordinatesUnit(position, format, i18n) : name;
};

/** What an item is called: what came without a name, from another program perhaps, goes by where it is or begins. */
export const nameOf = (state: RootState, item: Named) => callIn(getCoordinatesUnitSetting(state))(item);

/** The same, for screens that name several. */
export const useNameOf = () => callIn(useSelector(getCoordinatesUnitSetting));
