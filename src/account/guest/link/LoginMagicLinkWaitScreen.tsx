import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { IS_TEST_BUILD } from '@/core/config/buildSettings';
import { getHaveAccountPassword, getIsAuthDataLoading } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import { captureActionBreadcrumb, SENTRY_BREADCRUMB_TYPE } from '@/core/telemetry/crashReports';
import { t } from '@/i18n/texts';
import { doQuarnE2ELogin, loginWithMagicLinkEntry } from '../../loginLink';
import { OrvaneLoginMagicLinkWait } from './OrvaneLoginMagicLinkWait';
import { useLeaveToSignIn } from './WaitHeader';

interface Params {
  email?: string;
  token?: string;
  /** Of the item service; only builds for automated tests take it. */
  loginToken?: string;
}

const TEST_SIGN_IN_DELAY = 100;

/** Signs in whoever opened the link of an e-mail. */
const LoginMagicLinkWaitScreen = () => {
  const { params = {} } = useRoute<RouteProp<{ Wait?: Params }, 'Wait'>>();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const leave = useLeaveToSignIn();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a link is good for one sign-in.
  useEffect(() => {
    navigation.setOptions({ title: t('check_inbox') });
    const { email, token = '', loginToken } = params;
    captureActionBreadcrumb({
      type: SENTRY_BREADCRUMB_TYPE.NAVIGATION,
      category: 'LoginMagicLinkWaitScreen',
      message: 'Vising LoginMagicLinkWaitScreen with params.',
      data: { ...params },
    });
    if (email) {
      dispatch(loginWithMagicLinkEntry(email, token)).then((isSignedIn) => {
        // Behind the dialog that says why not, nobody should be told to look for another mail.
        if (!isSignedIn && navigation.isFocused()) {
          leave();
        }
      });
    } else if (loginToken && IS_TEST_BUILD) {
      const timer = setTimeout(() => dispatch(doQuarnE2ELogin(loginToken)), TEST_SIGN_IN_DELAY);
      return () => clearTimeout(timer);
    }
    return undefined;
  }, []);

  return (
    <OrvaneLoginMagicLinkWait
      isLoading={useSelector(getIsAuthDataLoading)}
      havePassword={useSelector(getHaveAccountPassword)}
      onClose={leave}
    />
  );
};
export default LoginMagicLinkWaitScreen;
