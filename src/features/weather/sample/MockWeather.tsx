import { IS_TEST_BUILD } from '@/core/config/buildSettings';
import { useAppDispatch } from '@/core/store/hooks';
import { PaperButton } from '@/ui/paper';
import { WeatherOverviewScreen as ids } from '../weatherTestIds';

/** Brings the same weather at every run to those who test. Users never see it. */
export const MockWeather = () => {
  const dispatch = useAppDispatch();
  const load = async () => {
    const { mockWeatherData } = await import('./sampleWeather');
    dispatch(mockWeatherData());
  };
  return IS_TEST_BUILD ? <PaperButton text="Sample weather" testID={ids.MOCK_BUTTON} onPress={load} /> : null;
};
