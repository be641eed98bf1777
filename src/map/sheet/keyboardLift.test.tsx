/*
 * Renders the container in a started run of the app, plays keyboard and resize events to it, and
 * reads the result from computed styles. Both tests use the depth mode, whose text field serves as
 * the way to the bar around it.
 */
import { act, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { showScreens } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { BottomSheetContainer } from './BottomSheetContainer';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

/** Points between the lower edge of the screen and the bar in which an element stands. */
const liftOf = (element: HTMLElement | null): number => {
  // The climb ends above the root element. A value such as `auto` parses to NaN and counts as 0.
  if (!element) return 0;
  const { bottom, marginBottom } = getComputedStyle(element);
  return (
    (Number.parseFloat(bottom) || 0) + (Number.parseFloat(marginBottom) || 0) + liftOf(element.parentElement)
  );
};

it.each([
  ['as high as the keyboard', 250],
  ['not below the edge of a window that ends above the keyboard', -100],
])("holds the field for the anchor's depth %s", async (_, covered) => {
  run.store.dispatch(setMapOverlayRootMode(ROOT_MODE.ANCHORING_ALARM_POSITIONING_DEPTH));
  await showScreens(run, { MapWrapperScreen: BottomSheetContainer });
  const lift = () => liftOf(screen.getByRole('textbox'));
  // Only the difference counts, since other offsets may lift the field already.
  const before = lift();
  const { keyboard } = run.phone.platform;
  // A `covered` of 250 puts the keyboard's top 250 points above the window's lower edge; -100 puts
  // it 100 below, where no lift is expected.
  act(() => run.phone.heard.keyboardShown.tell(keyboard.windowHeight() - covered));
  expect(lift() - before).toBe(Math.max(covered, 0));
});

it('gives the bar at the foot the width of a phone that is folded, and leaves room for the buttons beside it', async () => {
  run.store.dispatch(setMapOverlayRootMode(ROOT_MODE.ANCHORING_ALARM_POSITIONING_DEPTH));
  await showScreens(run, { MapWrapperScreen: BottomSheetContainer });
  const widths = () => {
    const found: string[] = [];
    for (let bar: Element | null = screen.getByRole('textbox'); bar; bar = bar.parentElement) {
      found.push(getComputedStyle(bar).width);
    }
    return found;
  };
  expect(widths()).toContain('390px');
  const resize = (width: number, height: number) => {
    run.phone.scripted.screen = { width, height };
    act(() => run.phone.heard.resize.tell());
  };
  // The new size is set before the event is told, so that the render it causes reads it.
  resize(344, 880);
  expect(widths()).toContain('344px');
  // Wider than high, so the bar leaves 412 - 339 = 73 points beside it.
  resize(412, 390);
  expect(widths()).toContain('339px');
});
