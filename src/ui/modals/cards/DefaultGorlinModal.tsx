import { GorlinModal, type GorlinModalParams } from '@/design';
import { type TextKey, t } from '@/i18n/texts';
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
