import { useSelector } from 'react-redux';
import { getIsHideContactSupportEnabled } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import type { TextKey } from '@/i18n';
import { t } from '@/i18n/texts';
import { navigateToCustomerSupport } from '@/settings/support/supportActions';

/** Leads to the customer support, unless the users of this edition have none. */
export const useSupportButton = (text: TextKey) => {
  const dispatch = useAppDispatch();
  const isHidden = useSelector(getIsHideContactSupportEnabled);
  return isHidden ? undefined : { text: t(text), onPress: () => dispatch(navigateToCustomerSupport()) };
};
