import { AppIdentifierType, isBrandedApp, NATIVE_APP_IDENTIFIER } from '@/core/config/edition';
import type { TextKey } from '@/i18n/texts';

export interface HintSlide {
  title: TextKey;
  /** Fills `{{trip}}` in the title. */
  titleSuffix?: TextKey;
  itemList: readonly TextKey[];
}

/** What each edition's users set out for. */
const brandedContent = {
  [AppIdentifierType.Tovric]: 'boat_trip',
  [AppIdentifierType.Caldrin]: 'cruising_trip',
  [AppIdentifierType.Dovrak]: 'sailing_trip',
  [AppIdentifierType.Brivel]: 'fishing_trip',
} as const;

const commonSlides: readonly HintSlide[] = [
  {
    title: 'plan_next',
    titleSuffix: brandedContent[NATIVE_APP_IDENTIFIER],
    itemList: [
      'detailed_tovric_charts',
      'customisable_map',
      'nautical_weather_forecast',
      'points_of_interest',
      'waypoints_routes_track',
    ],
  },
];

/** The hardware brands begin with their devices. */
const slides: readonly HintSlide[] = [
  { title: 'take_full_advantage', itemList: ['get_access_guides', 'get_support_description'] },
  ...commonSlides,
];

export const HINT_SLIDES = isBrandedApp() ? slides : commonSlides;
