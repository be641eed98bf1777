import { type RouteProp, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { getIsTablet } from '@/core/deviceState/screen';
import { getUserEmail } from '@/core/session/accountSelectors';
import { platform } from '@/platform';
import { getScriptUpdateLabel } from '@/settings/scriptUpdate/scriptUpdateLabel';
import { OrvaneSignupUI } from './OrvaneSignupUI';
import { type CallbackLink, useSignOn } from './useSignOn';

/** The first thing that somebody sees who isn't signed in. Links from e-mails of the account service end here too. */
const OrvaneSignupScreenVariantC = () => {
  const { params = {} } = useRoute<RouteProp<{ SignedOutScreen?: CallbackLink }, 'SignedOutScreen'>>();
  const signOn = useSignOn(params);
  useEffect(() => platform().splash.hide(), []);
  return (
    <OrvaneSignupUI
      signOn={signOn}
      scriptUpdateLabel={useSelector(getScriptUpdateLabel)}
      savedUserEmail={useSelector(getUserEmail)}
      isTabletMode={useSelector(getIsTablet)}
    />
  );
};
export default OrvaneSignupScreenVariantC;
