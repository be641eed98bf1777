/*
 * Shows two screens for joining a network by hand, one that is given a name, ssid and passphrase,
 * and one that is given only a title and instructions. The texts come from knobs, and presses are
 * reported through action.
 */
import { ManualConnectionWithoutSSIDAndPassword } from '@/devices/adding/network/ManualConnection';
import { ManualWifiConnectionPrimerScreen } from '@/devices/network/screens/ManualWifiConnectionPrimerScreen';
import type { Story } from '../browser/story';

/**
 * onVerifyConnectSuccess resolves to true without looking at any network, so the check succeeds
 * here.
 */
const knownNetwork: Story = ({ knobs, action }) => (
  <ManualWifiConnectionPrimerScreen
    name={knobs.text('name', 'fakeDeviceName')}
    ssid={knobs.text('ssid', 'fakeSSID')}
    passphrase={knobs.text('password', 'demoTextLine')}
    onVerifyConnectSuccess={async () => true}
    onContinue={action('onContinue')}
  />
);

const unknownNetwork: Story = ({ knobs, action }) => (
  <ManualConnectionWithoutSSIDAndPassword
    title={knobs.text('title', 'Connect')}
    detailInfo={knobs.text(
      'detailInfo',
      'Ensure all your devices are turned on and connected to the network/device you are trying to connect to. ',
    )}
    onContinue={action('onContinue')}
    onScanQRCode={action('onScanQRCode')}
    onCancel={action('onCancel')}
  />
);

export default {
  ManualConnectSsidDetecting: knownNetwork,
  ManualConnectionWithoutSSIDAndPassword: unknownNetwork,
};
