/*
 * Leads the user from a chosen unit to its mirrored screen through a small state machine. One step
 * is held at a time, and the switch at the end draws the view for it. The steps that wait run an
 * async function which resolves to the next step, while the others move on by a button's callback.
 * Joining the Wi-Fi comes before the search for the unit, unless the phone is on that network
 * already. Either can end at the local network permission or at a failure, from which the user can
 * retry.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { CONNECTION_SUCCESS, prepareConnectToNetwork, reachNetwork } from '../../network/joinWifi';
import { checkLocalNetworkAccess } from '../../network/localNetworkAccess';
import { extractNetworkDetailFromDevice } from '../../network/networkDetails';
import { LocalNetworkPermissionCheck } from '../../network/screens/LocalNetworkPermissionCheck';
import { BusyStep } from '../../parts/BusyStep';
import { findMfdOnActiveNetworkAndMirror } from '../mirroring';
import { MfdConnectionFailedScreen } from './MfdConnectionFailedScreen';
import { MfdManualConnectionPrimerScreen } from './MfdManualConnectionPrimerScreen';

interface Props {
  mfd: RegisteredDevice;
  /** The phone is on the unit's Wi-Fi already. */
  isConnectedToWifi: boolean;
  onCancel: () => void;
  onNavigateToCustomerSupport: () => void;
  hideContactSupport: boolean;
}

/**
 * The error belongs to the two failure steps alone, so neither can be entered without one, and the
 * type shows it just where a screen needs it.
 */
type Step =
  | { name: 'Primary' | 'Connecting' | 'ManualConnect' | 'localNetworkPermissionInaccessible' | 'Finding' }
  | { name: 'Failure' | 'FindingFailure'; error: Error };

interface WorkProps {
  /** Gets a signal that ends with the step. */
  work: (signal: AbortSignal) => Promise<Step | undefined>;
  onEnd: (next: Step) => void;
}

/** Something goes on until the next step. */
const WorkingStep = ({ work, onEnd }: WorkProps) => {
  // Effect events let the effect below run once with empty dependencies and still call the
  // functions of the latest render. As dependencies, the functions made anew by a render of the
  // guide would start the work again.
  const begin = useEffectEvent(work);
  const end = useEffectEvent(onEnd);
  useEffect(() => {
    const life = new AbortController();
    begin(life.signal).then((next) => {
      // No next step means that the work has done its part and the busy view stays. A result that
      // comes after the abort is dropped, or it would pull the user back from wherever they have
      // gone.
      if (next && !life.signal.aborted) end(next);
    });
    // Runs when the step is left or the guide closes.
    return () => life.abort();
  }, []);
  return (
    <BusyStep
      title={t('chart_plotter_registration_wifi_connection_title')}
      detailInfo={t('chart_plotter_registration_wifi_connection_body')}
    />
  );
};

const errorOf = (thrown: unknown) => (thrown instanceof Error ? thrown : new Error(String(thrown)));

/** Whether it is the phone's user who keeps the application from the unit. */
const isKeptAway = async () => !(await checkLocalNetworkAccess().catch(() => true));

/** Brings the phone onto the Wi-Fi of a unit, finds the unit there, and lets its screen open. */
export const MfdConnectGuide = ({
  mfd,
  isConnectedToWifi,
  onCancel,
  onNavigateToCustomerSupport,
  hideContactSupport,
}: Props) => {
  const dispatch = useAppDispatch();
  const [step, setStep] = useState<Step>({ name: isConnectedToWifi ? 'Finding' : 'Primary' });
  // Makes a callback for a step that carries no error. The failure steps are excluded by type, as
  // they need more than a name.
  const go = (name: Exclude<Step['name'], 'Failure' | 'FindingFailure'>) => () => setStep({ name });
  const network = extractNetworkDetailFromDevice(mfd.properties);
  const mfdName = mfd.device_name ?? '';
  const support = { onNavigateToCustomerSupport, hideContactSupport };

  const join = async (signal: AbortSignal): Promise<Step> => {
    try {
      // Any other result is thrown here, so that it takes the same way to the failure step as an
      // error from the call itself.
      if ((await reachNetwork(network, signal)) !== CONNECTION_SUCCESS) {
        throw new Error('We can not connect from mirror & remote');
      }
      // Being on the network isn't enough where the system keeps the application from local
      // devices. A permission check that itself fails counts as allowed, so the search still gets
      // its try.
      return { name: (await isKeptAway()) ? 'localNetworkPermissionInaccessible' : 'Finding' };
    } catch (error) {
      return { name: 'Failure', error: errorOf(error) };
    }
  };
  const find = async (): Promise<Step | undefined> => {
    try {
      await dispatch(findMfdOnActiveNetworkAndMirror(mfd));
      // The search has succeeded, and no step of this guide follows.
      return undefined;
    } catch (error) {
      // The permission is looked at after the search has failed, to tell a refusal by the phone
      // from a unit that can't be found.
      return (await isKeptAway())
        ? { name: 'localNetworkPermissionInaccessible' }
        : { name: 'FindingFailure', error: errorOf(error) };
    }
  };

  switch (step.name) {
    case 'Primary':
      return (
        <TrollingMotorGuideScreen
          title={t('connect_to_wifi', { mfdName })}
          detailInfo={t('connect_to_wifi_primary', { mfdName })}
          primaryButton={{
            text: t('connect_device'),
            onPress: async () => {
              // Without a go-ahead from the preparation the first screen stays, and the button can
              // be pressed again.
              if (await prepareConnectToNetwork(network)) setStep({ name: 'Connecting' });
            },
          }}
          secondaryButton={{ text: t('cancel'), onPress: onCancel }}
        />
      );
    case 'Connecting':
      // Joining and finding draw the same component in the same place. The key makes React mount a
      // new one for the search; without it the effect wouldn't run again, and the search would
      // never start.
      return <WorkingStep key={step.name} work={join} onEnd={setStep} />;
    case 'Finding':
      return <WorkingStep key={step.name} work={find} onEnd={setStep} />;
    case 'localNetworkPermissionInaccessible':
      return (
        <LocalNetworkPermissionCheck
          localNetworkPermissionGranted={false}
          onGranted={go('Finding')}
          onCancel={onCancel}
        />
      );
    case 'ManualConnect':
      return (
        <MfdManualConnectionPrimerScreen
          {...support}
          mfdName={mfdName}
          wifiDetail={network}
          onSuccess={go('Finding')}
          onCancel={onCancel}
        />
      );
    case 'Failure':
      return (
        <MfdConnectionFailedScreen
          {...support}
          errorTitle={t('wifi_connection_failure_title', { name: network.ssid })}
          error={step.error}
          onRetryPress={go('Connecting')}
          onCancelPress={onCancel}
          onConnectManuallyPress={go('ManualConnect')}
        />
      );
    // The phone has got past the Wi-Fi here, so no way to connect by hand is passed on, and a
    // retry repeats the search alone.
    case 'FindingFailure':
      return (
        <MfdConnectionFailedScreen
          {...support}
          errorTitle={t('mfd_finding_failure_title', { name: mfdName })}
          error={step.error}
          onRetryPress={go('Finding')}
          onCancelPress={onCancel}
        />
      );
  }
};
