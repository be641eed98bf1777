import { navigationUtils } from '@/core/navigation/navigationUtils';
import { i18n } from '@/i18n/texts';
import { getShortReadableDate } from '@/measures/readable';
import type { SelectedItem } from './selectedItem';
import type { MapFeature } from './selectionActions';

/** Opens the photos of a track at the one whose marker was pressed. */
export const openTrackPhoto = ({ name, created_at }: SelectedItem, { properties }: MapFeature) =>
  navigationUtils.navigate('GalleryLightboxScreen', {
    index: properties?.trackImageIndex,
    title: name,
    subtitle: getShortReadableDate(created_at, true, i18n),
  });
