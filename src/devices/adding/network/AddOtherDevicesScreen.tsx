import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { ButtonMode } from '@/design';
import { t } from '@/i18n/texts';
import { commonAddMfdNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { skipOtherDevicesAndRegisterMFD } from '../chartplotterFlow';
import { GorlinGuideComponent } from '../connecting/GorlinGuideComponent';
import { registerAdditionalDevicesOnTheNetwork } from '../registerFoundUnits';
import { getOtherSupportedMfdDevices } from '../unitsOnNetwork';
import { NetworkTopologyDeviceList } from './NetworkTopologyDeviceList';
import { useRegistration } from './useRegistration';

const options = () => commonAddMfdNavigationOptions(() => navigationUtils.navigate('MapWrapperScreen'));

/** Offers the chartplotters that are on the network of the one that is being added. */
const AddOtherDevicesScreen = () => {
  useNavigationOptions(options);
  const dispatch = useAppDispatch();
  const others = useSelector(getOtherSupportedMfdDevices);
  const { isBusy, start } = useRegistration(registerAdditionalDevicesOnTheNetwork);
  return (
    <GorlinGuideComponent
      title={t('other_devices_found', { count: others.length })}
      subtitle={t('found_other_devices_to_register_info')}
      isLoading={isBusy}
      buttons={[
        { label: t('add_these_devices_as_well'), action: start },
        {
          label: t('skip_these_devices'),
          mode: ButtonMode.Outline,
          action: () => dispatch(skipOtherDevicesAndRegisterMFD()),
        },
      ]}
    >
      <NetworkTopologyDeviceList mfdDevices={others} />
    </GorlinGuideComponent>
  );
};
export default AddOtherDevicesScreen;
