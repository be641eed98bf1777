import { DimmingTouchable } from '@/design/touch/DimmingTouchable';
import { withPreventMultiClick } from '@/design/touch/withPreventMultiClick';

export { DimmingTouchable, type DimmingTouchableProps } from '@/design/touch/DimmingTouchable';

export const PaperTouchableOpacity = withPreventMultiClick(DimmingTouchable);
