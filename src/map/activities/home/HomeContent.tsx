import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { InternalUsersOnlyGate } from '@/account/screens/InternalUsersOnlyGate';
import { getUserEmail } from '@/core/session/accountSelectors';
import { Coordinates } from './Coordinates';
import { HelpCenter, InternalUsers, MyAccount, MyData, Traffic } from './homeMenus';
import { MyDevices } from './MyDevices';
import { Nearby } from './Nearby';
import { Weather } from './Weather';

/** The ways to everything that isn't on the chart. */
export const OrvaneActivityBottomSheetHome = () => {
  const email = useSelector(getUserEmail);
  return (
    <View>
      <MyData />
      <Nearby />
      <Weather />
      <Coordinates />
      <InternalUsersOnlyGate email={email} enableForCompanionApps>
        <MyDevices />
      </InternalUsersOnlyGate>
      <MyAccount />
      <Traffic />
      <HelpCenter />
      <InternalUsersOnlyGate email={email}>
        <InternalUsers />
      </InternalUsersOnlyGate>
    </View>
  );
};
