import { type TextKey, t } from '@/app/texts';
import { GorlinModal, type GorlinModalParams } from '@/design';
import { useHideModal } from '../useHideModal';

const textOf = (key: TextKey | undefined) => (key ? t(key) : undefined);

export const DefaultGorlinModal = ({
  title,
  description,
  priorityDescription,
  primaryActionLabel,
  secondaryActionLabel,
  ...params
}: GorlinModalParams) => (
  <GorlinModal
    {...params}
    title={textOf(title)}
    description={priorityDescription || textOf(description)}
    primaryActionLabel={textOf(primaryActionLabel)}
    secondaryActionLabel={textOf(secondaryActionLabel)}
    onClose={useHideModal()}
  />
);
