import { type NavigationProp, type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useIsTablet } from '@/core/deviceState/screenSize';
import { GorlinHeader, GorlinIcon, GorlinIcons, useGorlinTheme } from '@/design';
import { ScreenWrapper } from '@/ui/screens/ScreenWrapper';
import { PinChallengeDeviceStatuses } from '../../../device/vocabulary';
import { finishedInputTimeout, PinInputComponent, type PinResult } from './PinInputComponent';
import type { PinInputParams } from './showPinUI';

/** Milliseconds until the screen closes after the right PIN. */
const TIME_TO_SEE = 1000;

type Screens = { LorvexPinInputScreen: PinInputParams };

/** Where the user types the PIN of a sailing processor, or reads why that takes none. */
const PinInputScreen = () => {
  const navigation = useNavigation<NavigationProp<Screens, 'LorvexPinInputScreen'>>();
  const { params } = useRoute<RouteProp<Screens, 'LorvexPinInputScreen'>>();
  const { gorlinChips } = useGorlinTheme().theme;
  const isOpen = useRef(true);
  const onClosed = useRef(params.onClosed);
  useEffect(() => {
    onClosed.current = params.onClosed;
  });
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
      onClosed.current?.();
    };
  }, []);
  /** The user may have closed the screen by then, and what is below it is none of our business. */
  const later = (milliseconds: number, run: () => void) =>
    setTimeout(() => {
      if (isOpen.current) run();
    }, milliseconds);

  const setStatus = (status: keyof typeof PinChallengeDeviceStatuses) =>
    params.updatePinChallengeStatus(params.lorvexDetailsSerialNumber, PinChallengeDeviceStatuses[status]);

  const testPin = async (pin: string): Promise<PinResult> => {
    const { authenticated, error = {} } = await params.onTestPin(pin);
    if (authenticated) {
      setStatus('PinUnlocked');
      later(TIME_TO_SEE, navigation.goBack);
      return { success: true, remainingAttempts: null };
    }
    const { retries_remaining = null } = error;
    if (retries_remaining !== null) setStatus('PinLocked');
    const asked =
      retries_remaining === 0 ? await params.requestAuthenticationState().catch(() => {}) : undefined;
    const { authentication_blocked, authentication_timeout } = asked?.error ?? error;
    // Whoever waits for the user may have handed over new functions by then: they stay.
    if (authentication_blocked) {
      setStatus('PinBlocked');
      later(finishedInputTimeout, () => navigation.setParams({ showBlockedScreen: true }));
    } else if (authentication_timeout) {
      setStatus('PinTimeout');
      later(finishedInputTimeout, () => navigation.setParams({ showTimeoutScreen: true }));
    }
    return { success: false, remainingAttempts: authentication_blocked ? 0 : retries_remaining };
  };

  const isTablet = useIsTablet();
  return (
    <ScreenWrapper>
      <GorlinHeader closeAction={params.onCancel} useShadow={false} />
      <ScrollView contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
        <View
          style={[
            styles.circle,
            isTablet && styles.largeCircle,
            { backgroundColor: gorlinChips.UI2Default.surface },
          ]}
        >
          <GorlinIcon
            name={GorlinIcons.PadlockSecure}
            size={isTablet ? 64 : 40}
            color={gorlinChips.UI2Default.on}
          />
        </View>
        <PinInputComponent
          showBlockedScreen={params.showBlockedScreen}
          showTimeoutScreen={params.showTimeoutScreen}
          onFinishInputPin={testPin}
          onSuccess={params.onSuccess}
          pinCodeMaxLength={4}
        />
      </ScrollView>
    </ScreenWrapper>
  );
};
export default PinInputScreen;

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: 24, padding: 24 },
  circle: { width: 80, height: 80, borderRadius: 40, alignItems: 'center', justifyContent: 'center' },
  largeCircle: { width: 128, height: 128, borderRadius: 64 },
});
