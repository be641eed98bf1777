/**
 * Holds constant string identifiers for interface elements, grouped by the screen or card they
 * belong to. A value joins a prefix and an element name with a slash, so a key that recurs across
 * groups, such as SUMMARY_CARD, still gives a different string in each. The `as const` on each
 * group keeps the exact literal types and makes the properties read-only to the compiler; it does
 * not freeze the objects at run time.
 */
export const WeatherScreen = {
  SEARCH_BUTTON: 'WeatherScreen/SEARCH_BUTTON',
} as const;

/**
 * Two prefixes occur in this group: the first four values start with WeatherOverviewScreen, the
 * other six with WeatherSalesPitchScreen. Refer to the constant instead of building the string
 * from the group name.
 */
export const WeatherOverviewScreen = {
  SUMMARY_CARD: 'WeatherOverviewScreen/SUMMARY_CARD',
  PROGRESS_BAR: 'WeatherOverviewScreen/PROGRESS_BAR',
  OVERVIEW_TAB: 'WeatherOverviewScreen/OVERVIEW_TAB',
  OVERVIEW_LIST: 'WeatherOverviewScreen/OVERVIEW_LIST',
  MOCK_BUTTON: 'WeatherSalesPitchScreen/MOCK_BUTTON',
  MOON_PHASE_ICON: 'WeatherSalesPitchScreen/MOON_PHASE_ICON',
  MOON_PHASE_DATA: 'WeatherSalesPitchScreen/MOON_PHASE_DATA',
  MOON_PHASE_DATA_LABEL_LIST: 'WeatherSalesPitchScreen/MOON_PHASE_DATA_LABEL_LIST',
  MOON_PHASE_ICON_LIST: 'WeatherSalesPitchScreen/MOON_PHASE_ICON_LIST',
  SETTINGS_BANNER: 'WeatherSalesPitchScreen/SETTINGS_BANNER',
} as const;

export const OrvaneWeatherTideScreen = {
  SUMMARY_CARD: 'OrvaneWeatherTideScreen/SUMMARY_CARD',
  PROGRESS_BAR: 'OrvaneWeatherTideScreen/PROGRESS_BAR',
  TIDE_TAB: 'OrvaneWeatherTideScreen/TIDE_TAB',
  TIDE_LIST: 'OrvaneWeatherTideScreen/TIDE_LIST',
  TIDE_CHART: 'OrvaneWeatherTideScreen/TIDE_CHART',
} as const;

export const WeatherWavesScreen = {
  SUMMARY_CARD: 'WeatherWavesScreen/SUMMARY_CARD',
  PROGRESS_BAR: 'WeatherWavesScreen/PROGRESS_BAR',
  WAVES_TAB: 'WeatherWavesScreen/WAVES_TAB',
  WAVES_LIST: 'WeatherWavesScreen/WAVES_LIST',
} as const;

export const SummaryCard = {
  NAME_SUMMARY_CARD: 'SummaryCard/NAME_SUMMARY_CARD',
} as const;

export const OrvaneWeatherSummaryCard = {
  NAME_SUMMARY_CARD: 'OrvaneWeatherSummaryCard/NAME_SUMMARY_CARD',
} as const;

/**
 * The values start with WeatherCardAlongTheRoute, which differs from the name of the constant, so
 * a search for the one does not find every use of the other.
 */
export const WeatherAlongTheRoute = {
  WEATHER_CARD: 'WeatherCardAlongTheRoute/WEATHER_CARD',
  WEATHER_CARD_ALONG_THE_ROUTE: 'WeatherCardAlongTheRoute/WEATHER_CARD_ALONG_THE_ROUTE',
  SAVE_BUTTON: 'WeatherCardAlongTheRoute/SAVE_BUTTON',
  TIME_SLIDER: 'WeatherCardAlongTheRoute/TIME_SLIDER',
  CLOSE_BUTTON: 'WeatherCardAlongTheRoute/CLOSE_BUTTON',
  DEPARTURE_CARD: 'WeatherCardAlongTheRoute/DEPARTURE_CARD',
} as const;

export const WeatherPreferencesScreen = {
  BACK_BUTTON: 'WeatherPreferencesScreen/BACK_BUTTON',
  TITLE: 'WeatherPreferencesScreen/TITLE',
  RANGE_SLIDER: 'WeatherPreferencesScreen/RANGE_SLIDER',
  WAVE_SLIDER: 'WeatherPreferencesScreen/WAVE_SLIDER',
  RAIN_SLIDER: 'WeatherPreferencesScreen/RAIN_SLIDER',
  WATER_SLIDER: 'WeatherPreferencesScreen/WATER_SLIDER',
  AIR_SLIDER: 'WeatherPreferencesScreen/AIR_SLIDER',
  RESET_BUTTON: 'WeatherPreferencesScreen/RESET_BUTTON',
  SCROLL_VIEW: 'WeatherPreferencesScreen/SCROLL_VIEW',
} as const;
