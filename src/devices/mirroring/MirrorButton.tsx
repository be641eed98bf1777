/*
 * Decides whether a device can be mirrored from this phone and, once the user has accepted a
 * notice, starts it in one of two ways: units of the newer platform open their own screen, the
 * others go through a thunk.
 */
import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getIsZorvikScreenMirroringEnabled } from '@/core/remoteFlags/remoteFlags';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinIcons } from '@/design';
import { platform } from '@/platform';
import { tell } from '@/ui/modals/tell';
import { isMFDDevice } from '../device/kinds';
import { deviceCanMirror, modelIsZorvikMFD } from '../device/models';
import type { RegisteredDevice } from '../device/registeredDevice';
import { isZorvikSupportingMirroring } from '../device/versions';
import { CardButton } from '../parts/CardButton';
import { startMfdMirroringWithId } from './mirroring';

/**
 * Without a connection or an address the button is still shown, but disabled.
 */
interface Props {
  device: RegisteredDevice;
  isConnected: boolean;
}

/** Leads to the screen of a chartplotter, after a word on what may go wrong there. Other devices have none. */
export const MirrorButton = ({ device, isConnected }: Props) => {
  const dispatch = useAppDispatch();
  const isNewerEnabled = useSelector(getIsZorvikScreenMirroringEnabled);
  const { local_id, _id, device_type_id, device_software_version, properties } = device;
  const { model, ip } = properties;
  const isNewer = modelIsZorvikMFD(model);
  // Newer units need the remote flag and a fitting software version. The others need a fitting
  // model and a phone that has the native mirroring module.
  const canMirror = isNewer
    ? isNewerEnabled && isZorvikSupportingMirroring(device_software_version)
    : deviceCanMirror(model) && platform().mirroring !== undefined;
  // Stands below the hooks, which have to run in the same order on each render.
  if (!isMFDDevice(device_type_id) || !canMirror) {
    return null;
  }

  // Runs when the notice is confirmed, not when the button is pressed.
  const start = () => {
    if (isNewer) navigationUtils.navigate('ZorvikMirroringScreen', { device });
    else dispatch(startMfdMirroringWithId(local_id, _id));
  };
  return (
    <CardButton
      icon={GorlinIcons.Display}
      text="mirror"
      disabled={!isConnected || !ip}
      onPress={() =>
        dispatch(
          tell({
            title: 'screen_mirroring',
            description: 'screen_mirroring_legal_disclaimer',
            primaryActionLabel: 'ok',
            onPrimaryAction: start,
          }),
        )
      }
    />
  );
};
