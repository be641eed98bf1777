import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { setLorvexStructure } from '../tracksActions';
import TrackCompareVariablesScreen from './TrackCompareVariablesScreen';

let run: Run;
const onSelect = vi.fn();
const Stack = createNativeStackNavigator();

beforeEach(async () => {
  run = await Run.start();
  const sensor_data = { tripId: 'trip', deviceId: 'cpu', lorvexUrl: 'x' };
  run.store.dispatch(selectItemSuccess(Object.assign({ _id: 't', item_type: 'TRACK' }, { sensor_data })));
  const fields = ['Bow Position', 'Heel', 'True Wind Speed', 'Boat Speed', 'Trim', 'Apparent Wind Speed'];
  run.store.dispatch(setLorvexStructure('trip', Object.fromEntries(fields.map((field) => [field, 'none']))));
  const params = { graphs: ['Trim', 'Boat_Speed', 'Gone'], onSelect };
  drawOnPhone(
    run,
    <NavigationContainer initialState={{ routes: [{ name: 'Screen', params }] }}>
      <Stack.Navigator>
        <Stack.Screen name="Screen" component={TrackCompareVariablesScreen} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await act(() => vi.advanceTimersByTimeAsync(150));
});
afterEach(() => run.end());

/** The labels of all rows, the compared ones first. */
const rows = () =>
  screen
    .getAllByText(/^(Heel|Trim|Boat speed|True wind speed|Apparent wind speed|Bow position)$/)
    .map(({ textContent }) => textContent);
const press = (label: string) => fireEvent.click(screen.getByText(label));

it('compares three at most, in the order that the user gives them', () => {
  expect(rows()).toEqual(['Trim', 'Boat speed', 'Apparent wind speed', 'Heel', 'True wind speed']);
  press('Heel');
  press('True wind speed');
  expect(run.phone.alerts.at(-1)?.title).toBe('You cannot compare more data. Remove some first.');
  press('Trim');
  press('True wind speed');
  const [first] = screen.getAllByLabelText('Change the order');
  fireEvent.keyDown(first!, { key: 'ArrowDown' });
  press('Compare');
  expect(onSelect).toHaveBeenCalledWith(['Heel', 'Boat_Speed', 'True_Wind_Speed']);
});

it('finds by a part of the name, and shows what is taken out whatever was typed', () => {
  fireEvent.change(screen.getByPlaceholderText('Find data'), { target: { value: 'wInD' } });
  expect(rows()).toEqual(['Trim', 'Boat speed', 'Apparent wind speed', 'True wind speed']);
  press('Trim');
  expect(rows()).toEqual(['Boat speed', 'Apparent wind speed', 'Trim', 'True wind speed']);
});
