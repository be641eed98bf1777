import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { LocalNetworkPermissionCheck } from '../../network/screens/LocalNetworkPermissionCheck';
import { BusyStep } from '../../parts/BusyStep';
import { useNavigationOptions } from '../../parts/navigationOptions';
import { stepLine, useSupportButton } from '../../parts/stepParts';
import { isScanningForRovaneDevices } from '../scanState';
import { findNetwork, linkWatch } from '../watchOperations';
import { addRovaneHeaderWithoutBackButton } from './steps';

const SUCCESS = 'ConnectWatchToRovaneSuccessScreen';
const isShown = () => navigationUtils.getCurrentRoute() === 'ScanningForRovaneScreen';

/** The way back from there is not to a search that has ended. Its user may have gone elsewhere meanwhile. */
const openSuccess = () => (isShown() ? navigationUtils.replace(SUCCESS) : navigationUtils.navigate(SUCCESS));

const Search = () => {
  const dispatch = useAppDispatch();
  const support = useSupportButton('help');
  const isScanning = useSelector(isScanningForRovaneDevices);
  const hasBegun = useRef(false);
  const [network, setNetwork] = useState('');
  const [hasFailed, setFailed] = useState(false);

  const search = async () => {
    setFailed(false);
    const name = await findNetwork();
    if (!isShown()) {
      // The search of an earlier visit has just linked the watch.
      return;
    }
    setNetwork(name);
    if (name && (await dispatch(linkWatch(name)))) {
      openSuccess();
    } else {
      setFailed(true);
    }
  };
  const begin = useEffectEvent(search);
  useEffect(() => {
    // Another one may be under way, from the watch's page or an earlier visit.
    if (!isScanning && !hasBegun.current) {
      hasBegun.current = true;
      begin();
    }
  }, [isScanning]);

  return hasFailed ? (
    <TrollingMotorGuideScreen
      step={stepLine(2, 3)}
      title={t('failed_to_find_rovane_device', { network_name: network || 'Wi-Fi' })}
      detailInfo={t(network ? 'failed_to_find_rovane_device_info' : 'switch_to_wifi_with_rovane')}
      primaryButton={{ text: t('retry'), onPress: search }}
      secondaryButton={support}
      tertiaryButton={{ text: t('cancel'), onPress: navigationUtils.goBack }}
    />
  ) : (
    <BusyStep
      step={stepLine(2, 3)}
      title={t('searching_for_rovane_device', { network_ssid: network || 'Wi-Fi' })}
      detailInfo={t('searching_for_rovane_device_info')}
    />
  );
};

/** Looks for the hubs of the displays, once the user lets the application reach them. */
const ScanningForRovaneScreen = () => {
  useNavigationOptions(addRovaneHeaderWithoutBackButton);
  const [isAllowed, setAllowed] = useState(false);
  return isAllowed ? (
    <Search />
  ) : (
    <LocalNetworkPermissionCheck onGranted={() => setAllowed(true)} onCancel={navigationUtils.goBack} />
  );
};
export default ScanningForRovaneScreen;
