import { act, cleanup, screen } from '@testing-library/react';
import { Dimensions } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { getRawMapCameraCenter } from '@/chart/camera/mapSelectors';
import { setCamera } from '@/chart/camera/mapState';
import { setTelvarStyles } from '@/chart/engine/telvarState';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import { CenterMapMarker } from '@/chart/view/choosePoint';
import { playSystem, SIZE } from '@/chart/view/testing/mapPackage';
import { mapRenderer } from '@/platform/mapRenderer/phone';
import { bottomSheetConfig } from '../sheet/bottomSheetConfig';
import { OrvaneMapWrapper } from './OrvaneMapWrapper';

vi.mock(
  '@maplibre/maplibre-react-native',
  async () => (await import('@/chart/view/testing/mapPackage')).mapPackage,
);

let run: Run;
beforeEach(async () => {
  vi.spyOn(Dimensions, 'get').mockReturnValue({ ...SIZE, scale: 1, fontScale: 1 });
  run = await Run.start();
  run.phone.platform.mapRenderer = mapRenderer;
});
afterEach(() => {
  cleanup();
  run.end();
});

const modes = Object.values(ROOT_MODE).filter(
  (mode) => bottomSheetConfig[mode]?.FullScreenOverlayComponent === CenterMapMarker,
);

/** Where the user sees it. */
const crossHair = (): [number, number] => {
  const area = screen.getByTestId('OrvanePlacesEdit/COORDINATES_BUTTON').parentElement?.parentElement;
  const edge = (side: 'top' | 'right' | 'bottom' | 'left') =>
    Number.parseFloat(getComputedStyle(area ?? document.body)[side]);
  return [(SIZE.width + edge('left') - edge('right')) / 2, (SIZE.height + edge('top') - edge('bottom')) / 2];
};

it.each([
  ['an Android phone', true],
  ['an iPhone', false],
])('stores on %s what lies under the cross-hair', async (_phone, isAndroid) => {
  const phone = playSystem({ isAndroid });
  run.store.dispatch(setTelvarStyles([{ styleid: 'default' }]));
  drawOnPhone(run, <OrvaneMapWrapper onDidFinishLoadingMap={() => {}} />);
  const pass = async () => {
    await act(async () => phone.map.tell());
    await act(() => vi.advanceTimersByTimeAsync(1000));
  };
  const open = (mode: RootMode) => act(async () => run.store.dispatch(setMapOverlayRootMode(mode)));
  await pass();
  await act(async () => phone.map.load());
  await pass();
  expect(modes.length).toBeGreaterThan(4);
  for (const mode of modes) {
    for (const turn of [0, 30]) {
      await open(ROOT_MODE.ACTIVITY);
      // Uneven room around it.
      const area = setCamera({
        bounds: [
          [10, 59],
          [10.1, 59.1],
        ],
        userInitiated: false,
      });
      await act(async () => run.store.dispatch(area));
      await pass();
      phone.map.drag(20, 30, turn);
      await act(async () => phone.map.tell());
      // The hand still holds the chart.
      await open(mode);
      phone.map.drag(10, -40);
      phone.map.letGo();
      const [longitude, latitude] = phone.map.positionAt(crossHair());
      await act(async () => phone.map.tell());
      const stored = getRawMapCameraCenter(run.state);
      expect(stored).toEqual([expect.closeTo(longitude, 5), expect.closeTo(latitude, 5)]);
      await pass();
      expect(phone.map.pointAt(stored).map(Math.round)).toEqual(crossHair().map(Math.round));
    }
  }
});
