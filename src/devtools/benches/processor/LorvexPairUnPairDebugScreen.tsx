/*
 * Starts or ends a pairing through the store, with a device, an account and a token that can be
 * typed over. The fields begin with a sample device and with the id and token of the signed-in
 * account. Both buttons share one check before they dispatch. The pairings shown come straight
 * from the store, so a change there shows without a reload.
 */
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { devWarn } from '@/core/liveLog/developmentLog';
import { getUserQuarnData } from '@/core/rest/userTokens';
import { getUserData } from '@/core/session/accountSelectors';
import { store } from '@/core/store/holder';
import { getPairDevices, pairDevice, unpairDevice } from '@/devices/registry/pairing/directPairing';
import { BenchButton } from '../../panels/BenchButton';
import { BenchField } from '../../panels/BenchField';
import { RecordText } from '../../panels/RecordText';
import { type PanelProps, ProtocolPanel } from './ProtocolPanel';

const SAMPLE_DEVICE = '000000001FYRN00000';

/** Pairs any device with any account, and unpairs it. */
export const LorvexPairUnPairDebugScreen = ({ exitAction }: PanelProps) => {
  const pairings = useSelector(getPairDevices);
  const ownToken = useSelector(getUserQuarnData)?.quarnAccessToken;
  const ownId = useSelector(getUserData)?.quarn_id;
  const [deviceId, setDeviceId] = useState(SAMPLE_DEVICE);
  // The account only seeds this field and the next. A later change of account leaves both as they
  // are until the panel is mounted again.
  const [quarnId, setQuarnId] = useState(ownId ?? '');
  const [token, setToken] = useState(ownToken ?? '');

  const run = (change: typeof pairDevice) => () => {
    // Covers the account and token; an empty deviceId is kept out by the disabled buttons.
    if (quarnId && token) {
      return store().dispatch(change({ quarn_id: quarnId, deviceId, token }));
    }
    devWarn('Without an account and its token nothing is sent');
  };
  return (
    <ProtocolPanel exitAction={exitAction}>
      <RecordText record={pairings} />
      <BenchField
        label="deviceId"
        placeholder="input lorvex deviceId"
        value={deviceId}
        onChange={setDeviceId}
      />
      <BenchField label="quarn id" placeholder="input quarn id" value={quarnId} onChange={setQuarnId} />
      <BenchField
        label="access token"
        placeholder="input access token"
        value={token}
        onChange={setToken}
        isSecret
      />
      <BenchButton label="Pair" disabled={!deviceId} onPress={run(pairDevice)} />
      <BenchButton label="Unpair" disabled={!deviceId} onPress={run(unpairDevice)} />
    </ProtocolPanel>
  );
};
