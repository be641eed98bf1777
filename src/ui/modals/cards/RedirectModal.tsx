import { navigationUtils } from '@/core/navigation/navigationUtils';
import { type TextKey, t } from '@/i18n/texts';
import { useHideModal } from '../useHideModal';
import { ActionModal } from './ActionModal';

interface Props {
  labelKey: TextKey;
  descriptionKey: TextKey;
  /** The screen that tells more. */
  routeName: string;
}

export const RedirectModal = ({ labelKey, descriptionKey, routeName }: Props) => (
  <ActionModal
    label={t(labelKey)}
    description={t(descriptionKey)}
    firstActionLabel={t('more_info')}
    secondActionLabel={t('ok').toUpperCase()}
    onClose={useHideModal()}
    onFirstAction={() => navigationUtils.navigate(routeName)}
  />
);
