import { getItemVisibility } from '@/core/items/itemVisibility';
import type { HomeHarbor } from '@/core/session/user';
import { t } from '@/i18n/texts';
import { getDistanceToCoordinates, type Position } from '@/measures/geodesy';
import { kmToNauticalMiles } from '@/measures/units';
import { PaperDivider, PaperIconItem, type ThemeProp, withTheme } from '@/ui/paper';
import { computeTestID } from '@/ui/testIds/computeTestID';
import { OrvanePlacesListItemWithoutHOC as testIds } from '@/ui/testIds/places';

export interface HomeHarborCardProps {
  homeHarbor?: HomeHarbor;
  /** Of the boat, if anybody knows. */
  currentLocation?: Position;
  onSetHomeHarbor: () => void;
  onSelectPlace: () => void;
  /** Opens the harbor's menu. */
  onSecondaryPress: () => void;
  hideDivider?: boolean;
}

const distanceTo = ({ geometry }: HomeHarbor, from?: Position) => {
  if (!from || !geometry) {
    return ' ';
  }
  const distance = kmToNauticalMiles(getDistanceToCoordinates(from, geometry.coordinates));
  return t('distance_away_nm', { distance });
};

/** The user's home harbor and how far away it is, or the way to set one. The forecast there isn't built yet. */
export const PlacesListHeader = withTheme(function PlacesListHeader({
  theme: { colors },
  homeHarbor,
  currentLocation,
  onSetHomeHarbor,
  onSelectPlace,
  onSecondaryPress,
  hideDivider = false,
}: HomeHarborCardProps & ThemeProp) {
  return (
    <>
      {homeHarbor?._id ? (
        <PaperIconItem
          primaryIcon="home"
          primaryIconColor={colors.primary}
          title={homeHarbor.name}
          titleNumberOfLines={1}
          subtitle={`${distanceTo(homeHarbor, currentLocation)} - ${t('home_harbor')}`}
          dimmed={!getItemVisibility(homeHarbor)}
          secondaryIcon="dots-vertical"
          secondaryTestID={testIds.HOME_HARBOR_THREE_DOTS_ICON}
          onPrimaryPress={onSelectPlace}
          onSecondaryPress={onSecondaryPress}
        />
      ) : (
        <PaperIconItem
          primaryIcon="home"
          primaryIconColor={colors.primary}
          title={t('no_home_harbor_set')}
          subtitle={t('tap_here_to_set_home_harbor')}
          subtitleStyles={{ color: colors.primary }}
          secondaryIcon="chevron-right"
          testID={computeTestID(testIds.HOME_HARBOR_LIST_ITEM, t('no_home_harbor_set'))}
          onPrimaryPress={onSetHomeHarbor}
          onSecondaryPress={onSetHomeHarbor}
        />
      )}
      {hideDivider ? null : <PaperDivider />}
    </>
  );
});
