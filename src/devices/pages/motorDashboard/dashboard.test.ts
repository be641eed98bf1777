import { describe, expect, it } from 'vitest';
import type { MotorCustomData, MotorSystem } from '@/platform/motorBridge/motorBridge';
import { dashboardOf } from './dashboard';

const here = { currentLatitude: 59, speedOverGround: 1 };
const look = (systemData: MotorSystem, unit?: string, customData: MotorCustomData = here) =>
  dashboardOf({ systemData, customData }, true, unit);

describe('the dashboard of a motor', () => {
  it.each<[what: string, MotorSystem, label: string, value: string, powerShare: number]>([
    ['holds its course at a speed', { mode: 4, propMode: 2, cruise: 2 }, 'target_kn', '3.9', 0],
    ['goes backwards', { mode: 0, propMode: 1, propRPM: -40 }, 'prop_percentage', '40', 0.4],
    ['tells more power than it has', { mode: 0, propMode: 1, propRPM: 101 }, 'prop_percentage', '101', 0],
    ['holds its heading at rest', { mode: 3, propMode: 0, propRPM: 7 }, 'prop_percentage', '0', 0.07],
    ['holds its heading at a speed', { mode: 3, propMode: 2, cruise: 1 }, 'target_kn', '1.9', 0],
    ['holds its heading by hand', { mode: 3, propMode: 1, propRPM: 30 }, 'prop_percentage', '30', 0.3],
    ['is stowed', { mode: 1, propMode: 1, propRPM: 30 }, 'prop_percentage', '---', 0],
    ['has said nothing yet', {}, 'prop_percentage', '---', 0],
    ["doesn't tell its power", { mode: 0 }, 'prop_percentage', '---', 0],
  ])('tells the power of one that %s', (_what, system, label, value, powerShare) => {
    const dashboard = look(system, 'knots');
    expect([dashboard.power, dashboard.powerShare]).toEqual([
      { label: `quessa_intro_card.${label}`, value },
      powerShare,
    ]);
  });

  it('names what it does, and that it rests meanwhile', () => {
    const texts = [0, 2, 4, 10, 11].flatMap((mode) => [
      look({ mode }).text,
      look({ mode, propMode: 3 }).text,
    ]);
    expect(texts.map((text) => text?.replace('quessa_intro_card.', ''))).toEqual([
      ...['manual', 'manual'],
      ...['manual', 'manual'],
      ...['course_lock', 'paused'],
      ...['stowed', 'paused'],
      ...[undefined, undefined],
    ]);
  });

  it.each([
    ['in km/h', 'kmh', here, 'sog_kph', '3.6', true],
    ['in miles for whoever has no unit', undefined, here, 'sog_mph', '2.2', true],
    ['not without a position', 'knots', { ...here, currentLatitude: 2_147_483_647 }, 'sog_kn', '0.0', false],
  ])('tells the speed %s', (_what, unit, customData, label, value, hasPosition) => {
    const dashboard = look({ mode: 0 }, unit, customData);
    expect([dashboard.speed, dashboard.hasPosition]).toEqual([
      { label: `quessa_intro_card.${label}`, value },
      hasPosition,
    ]);
  });

  it('tells nothing of a motor that was connected before', () => {
    const gone = dashboardOf({ systemData: { mode: 4, propRPM: 50 }, customData: here }, false, 'knots');
    expect(gone).toMatchObject({
      text: 'quessa_intro_card.not_connected',
      speed: { value: '---' },
      power: { value: '---' },
      powerShare: 0,
    });
  });
});
