import type { TextKey } from '@/i18n/texts';
import { HINT_POSITION_CONFIGURATION as CORNER, type HintPosition } from '@/ui/paper/hint/hintPositions';
import { ACTIVITY } from '../modes/rootModes';
import { BOTTOM_SHEET_POSITION_NAMES } from '../modes/sheetModes';
import * as keys from './hintKeys';

/** Part of an action: what it names has to be equal in the action, which may hold more. */
export type ActionPattern = { type: string; payload?: Record<string, unknown> };

/** A hint that has a text, under its name with "_hint_label" behind it. */
type HintLabel = TextKey extends infer Key
  ? Key extends `${infer Label}_hint_label`
    ? Label
    : never
  : never;

export interface HintConfiguration {
  label: HintLabel;
  /** Milliseconds from the trigger to the bubble. */
  entryDelay: number;
  position: HintPosition;
  /** Shows the hint. */
  entryAction?: ActionPattern;
  /** Tells that the user has done what the hint is about. */
  exitAction?: ActionPattern | ActionPattern[];
}

const hint = (
  label: HintLabel,
  entryDelay: number,
  position: HintPosition = CORNER.TOP_RIGHT,
  triggers: Pick<HintConfiguration, 'entryAction' | 'exitAction'> = {},
): HintConfiguration => ({ label, entryDelay, position, ...triggers });

const SHEET_MOVED = 'MAP_OVERLAY/SET_BOTTOM_SHEET_POSITION';

/** The first row that an action matches decides. */
const HINTS: HintConfiguration[] = [
  hint(keys.MAIN_MENU, 20_000, CORNER.BOTTOM_RIGHT, {
    entryAction: { type: 'DEEP_LINKING/STACK_COMPLETED' },
    exitAction: { type: 'MAP_OVERLAY/SET_ACTIVITY_MODE', payload: { activity: ACTIVITY.HOME } },
  }),
  hint(keys.PLAN_MODE, 2000, CORNER.TOP_RIGHT, {
    entryAction: { type: SHEET_MOVED, payload: { position: { name: BOTTOM_SHEET_POSITION_NAMES.BOTTOM } } },
    exitAction: {
      type: SHEET_MOVED,
      payload: { userInitiated: true, position: { name: BOTTOM_SHEET_POSITION_NAMES.MIDDLE } },
    },
  }),
  hint(keys.PLAN_HH, 2000),
  hint(keys.OPEN_CHART, 1000),
  hint(keys.PRT, 1000),
  hint(keys.MANAGE_DEVICES, 1000),
  hint(keys.HELP, 1000),
  hint(keys.WEATHER, 1000),
  hint(keys.WEATHER_OVERLAY, 500, CORNER.BOTTOM_LEFT),
  hint(keys.WEATHER_OVERLAY_TIMELINE, 500),
  hint(keys.SAVE_PLACE, 200),
  hint(keys.PRESS_TO_PLOT, 200),
  hint(keys.EDIT_ICON_AND_COLOR, 1000),
  hint(keys.EDIT_COORDINATES, 1000),
  hint(keys.PRESS_TO_WAYPOINT, 1000),
  hint(keys.ROUTE_TO_CREATE, 1000),
  hint(keys.CHOOSE_POINT_SAVE, 100),
  hint(keys.SELECT_WHERE_TO_START, 100, CORNER.BOTTOM_LEFT),
  hint(keys.TAP_ON_WEATHER, 1000),
  hint(keys.SEE_FRIENDS_AROUND, 1000),
];
const table: Record<string, HintConfiguration> = Object.fromEntries(HINTS.map((row) => [row.label, row]));

export const getHintConfiguration = () => table;
