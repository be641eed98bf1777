import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { GorlinHeader } from '@/design';
import { TideStationScreen } from './TideStationScreen';

interface Props {
  route: { params?: { name?: string; subtitle?: string } };
}

/** The tides of a station that was chosen on the chart. */
const TideStationPredictionScreen = ({ route }: Props) => {
  const navigation = useNavigation();
  const { name, subtitle } = route.params ?? {};
  useLayoutEffect(() => {
    navigation.setOptions({
      header: () => <GorlinHeader title={name} description={subtitle} backAction={navigation.goBack} />,
    });
  }, [navigation, name, subtitle]);
  return <TideStationScreen />;
};
export default TideStationPredictionScreen;
