import { getMiniInspectorSelectionType } from '@/chart/selection/featureKinds';
import type { SelectedItem } from '@/chart/selection/selectedItem';

/** What kind of content the inspectors show for an item. */
export const contentKindOf = (item: SelectedItem) =>
  getMiniInspectorSelectionType(item.item_type, item.speed);
