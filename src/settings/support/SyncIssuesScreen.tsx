import { type RouteProp, useRoute } from '@react-navigation/native';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { DeviceStep } from './DeviceStep';
import { optionsOf } from './SupportForm';

/** Begins to ask for help with pairing, registering or syncing a device. */
const SyncIssuesScreen = () => {
  const { params = {} } = useRoute<RouteProp<{ Form?: { screenTitle?: string } }, 'Form'>>();
  const { screenTitle = '' } = params;
  return (
    <DeviceStep
      title={screenTitle}
      connection={{
        text: 'what_boat_network_are_you_using',
        placeholder: 'select_boat_network',
        options: optionsOf(['internal_hotspot', 'boat_network_hotspot', 'other']),
      }}
      onNext={(device, boatNetworkOption) =>
        navigationUtils.navigate('SyncIssuesDescriptionScreen', { ...device, screenTitle, boatNetworkOption })
      }
    />
  );
};
export default SyncIssuesScreen;
