import type { ComponentType } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { InternalUsersOnlyGate } from '@/account/screens/InternalUsersOnlyGate';
import { awaited } from '@/chart/modes/sheetRow';
import { getUserEmail } from '@/core/session/accountSelectors';
import { Coordinates } from './Coordinates';
import { HelpCenter, InternalUsers, MyAccount, MyData, Traffic } from './homeMenus';
import { Nearby } from './Nearby';
import { Weather } from './Weather';

const CARDS: Record<string, ComponentType | undefined> = {
  MyData,
  Nearby,
  Weather,
  Coordinates,
  MyDevices: awaited('MyDevices'),
  MyAccount,
  Traffic,
  HelpCenter,
};

/** The ways to everything that isn't on the chart. */
export const OrvaneActivityBottomSheetHome = () => (
  <View>
    {Object.entries(CARDS).map(([name, Card]) => Card && <Card key={name} />)}
    <InternalUsersOnlyGate email={useSelector(getUserEmail)}>
      <InternalUsers />
    </InternalUsersOnlyGate>
  </View>
);
