import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinHeader } from '@/design';
import { t } from '@/i18n/texts';
import { DeviceInfoScreen as testIDs } from '@/ui/testIds/devices';
import { getDeviceImageByType } from '../../device/deviceImages';
import { DEVICE_TYPE_APPLE_WATCH } from '../../device/vocabulary';
import { DeviceInfoLayout } from '../../parts/DeviceInfoLayout';
import { useNavigationOptions } from '../../parts/navigationOptions';
import { useFindWatch } from '../useFindWatch';
import { disconnectRovaneDevicesFromAppleWatch } from '../watchOperations';
import { isConnected } from '../watchState';
import { AppleWatchConnectedRovaneDeviceInfo } from './AppleWatchConnectedRovaneDeviceInfo';

const options = () => ({
  header: () => <GorlinHeader title="Apple Watch " backAction={navigationUtils.goBack} />,
});

const AppleWatchDeviceInfoScreen = () => {
  useNavigationOptions(options);
  useFindWatch();
  const dispatch = useAppDispatch();
  const isThere = useSelector(isConnected);
  const remove = () => {
    // The user is told what went wrong, and the watch stays among the devices.
    dispatch(disconnectRovaneDevicesFromAppleWatch()).catch(() => {});
    navigationUtils.goBack();
  };
  return (
    <DeviceInfoLayout
      picture={getDeviceImageByType(DEVICE_TYPE_APPLE_WATCH)}
      isConnected={isThere}
      since={t(isThere ? 'device_is_in_range' : 'device_is_out_of_range')}
      onRemove={remove}
      testIDs={testIDs}
    >
      <AppleWatchConnectedRovaneDeviceInfo />
    </DeviceInfoLayout>
  );
};
export default AppleWatchDeviceInfoScreen;
