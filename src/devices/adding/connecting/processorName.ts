import { t } from '@/i18n/texts';
import type { RegistrationLinkDetails } from '../../registry/addingState';

/** What a sailing processor is called before it is registered. Its link tells no name. */
export const processorName = ({ name, model }: RegistrationLinkDetails) =>
  name || model || t('sailing_processor').toLowerCase();
