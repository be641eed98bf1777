import anchoring from '@assets/mapImages/categories/placeSearchAnchoring.png';
import beach from '@assets/mapImages/categories/placeSearchBeach.png';
import business from '@assets/mapImages/categories/placeSearchBusiness.png';
import cafe from '@assets/mapImages/categories/placeSearchCafe.png';
import camping from '@assets/mapImages/categories/placeSearchCamping.png';
import danger from '@assets/mapImages/categories/placeSearchDanger.png';
import diving from '@assets/mapImages/categories/placeSearchDiving.png';
import fishing from '@assets/mapImages/categories/placeSearchFishing.png';
import fuel from '@assets/mapImages/categories/placeSearchFuel.png';
import guestHarbor from '@assets/mapImages/categories/placeSearchGuest_harbor.png';
import hotel from '@assets/mapImages/categories/placeSearchHotel.png';
import marina from '@assets/mapImages/categories/placeSearchMarina.png';
import mooring from '@assets/mapImages/categories/placeSearchMooring.png';
import note from '@assets/mapImages/categories/placeSearchNote.png';
import ramp from '@assets/mapImages/categories/placeSearchRamp.png';
import restaurant from '@assets/mapImages/categories/placeSearchRestaurant.png';
import sight from '@assets/mapImages/categories/placeSearchSight.png';
import yachtClub from '@assets/mapImages/categories/placeSearchYacht_club.png';

/** Public places in lists and searches, by their category. */
export const PLACE_CATEGORIES_ICONS: Partial<Record<string, number>> = {
  Anchoring: anchoring,
  Beach: beach,
  Business: business,
  Cafe: cafe,
  Camping: camping,
  Danger: danger,
  Diving: diving,
  Fishing: fishing,
  Fuel: fuel,
  Guest_harbor: guestHarbor,
  Hotel: hotel,
  Marina: marina,
  Mooring: mooring,
  Note: note,
  Ramp: ramp,
  Restaurant: restaurant,
  Sight: sight,
  Yacht_club: yachtClub,
};

/** Places whose category is none of the devices' symbols look the same. */
export const getLegacyCategoryIcon = (category?: string) =>
  category === undefined ? undefined : PLACE_CATEGORIES_ICONS[category];
