import { getChartObjectName } from '@/chart/selection/chartObjects';
import { MiniInspectorSelectionType as Kind } from '@/chart/selection/featureKinds';
import { formatDate } from '@/chart/selection/inspectedDate';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { i18n } from '@/i18n/texts';
import { getTimeAgoString } from '@/measures/readable';
import { isDateValid } from '@/measures/time';
import { contentKindOf } from './contentKind';

/** When an item was changed last; empty where nobody knows. */
export const changeDateOf = ({ updated_at, created_at }: SelectedItem): string => {
  const date = new Date(updated_at || created_at || Number.NaN);
  return isDateValid(date) ? formatDate(date) : '';
};

export const chartObjectNameOf = ({ attributes = [], category_description }: SelectedItem): string =>
  getChartObjectName(attributes, category_description) ?? '';

/** Today's highest and lowest water. The words are the same in every language. */
const extremesOfToday = ({ events = [] }: SelectedItem) => {
  const today = events.find(({ day }) => day === new Date().getDate());
  return today ? `Max ${today.maxValueTime} / Min ${today.minValueTime}` : '';
};

const ageOf = ({ modified_at }: SelectedItem) => getTimeAgoString(modified_at, Date.now(), i18n);

const SUBTITLES: Partial<Record<Kind, (item: SelectedItem) => string>> = {
  [Kind.PublicPlace]: ({ category = '' }) => category,
  [Kind.Search]: ({ adm2, source }) => [adm2, source].filter(Boolean).join(', '),
  [Kind.Metadata]: chartObjectNameOf,
  [Kind.TideStation]: extremesOfToday,
  [Kind.VesselMoving]: ageOf,
  [Kind.VesselStill]: ageOf,
};

/** What tells more of an item than its name. */
export const subtitleOf = (item: SelectedItem): string =>
  (SUBTITLES[contentKindOf(item) ?? Kind.PinnedLocation] ?? changeDateOf)(item);
