/*
 * Describes the settings pages as data: one list for the motor, one for the pedal and one for the
 * remote, each in the order of its rows. An entry's type selects the control that is drawn, and
 * its key leads to its value. For the motor's own settings OWN_SETTINGS maps the key to the
 * reported field and to the bridge function that sets it; for a button the key carries the
 * button's number. Texts are kept as keys and translated when drawn.
 */
import type { TextKey } from '@/i18n/texts';
import type { MotorSettings } from '@/platform/motorBridge/motorBridge';
import { bridge } from '../../link/motors/motorBridge';
import {
  ArrivalMode,
  AudibleTones,
  AutoProp,
  AutopilotMode,
  BatteryNominalVoltage,
  DirectionalLight,
  LightsBrightnessLevel,
  ProgrammableButtonFunction,
  StowDirection,
} from '../../link/motors/motorValues';
import { BUTTON_ICONS, LARGE_BOAT, SMALL_BOAT } from './settingIcons';

/** What is called the same in every language has its name as it is. */
export type SettingOption = { value: number } & ({ label: TextKey } | { name: string });

interface AnySetting {
  /**
   * Has to be unique within its list, as the screen builds React keys from it. A motor setting
   * needs the same key in OWN_SETTINGS; a button's key has to contain 'button', or getSectionValue
   * does not look for a function.
   */
  key: string;
  title: TextKey;
  /** Explains it on demand. */
  infoIcon?: boolean;
}
interface Choice extends AnySetting {
  type: 'radio';
  /**
   * Drawn in this order. The chosen value is sent to the motor as a number, so each has to be one
   * the motor knows for this setting.
   */
  options: readonly SettingOption[];
}
export interface SliderSetting extends AnySetting {
  type: 'slider';
  /**
   * Handed to the slider as its min and max. For boatScale, -5 to 5 in steps of 1 gives eleven
   * positions.
   */
  range: readonly [min: number, max: number];
  step: number;
  trackMarks: readonly number[];
  /**
   * SVG markup, not a file name. It stands under the low end of the slider and beside the second
   * paragraph of the explanation.
   */
  minSVG: string;
  /**
   * Markup for the high end, which comes first in the explanation.
   */
  maxSVG: string;
}
/**
 * A heading between settings. It has no value, but still needs a key of its own for the list.
 */
interface Separator extends AnySetting {
  type: 'separator';
}
export interface ButtonSetting extends AnySetting {
  /** With the second, a long press does something of its own. */
  type: 'selection' | 'selection_short_and_long';
  svg: string;
  options: readonly SettingOption[];
}
/**
 * Told apart by `type`. A new member without a case in DeviceSettingsSection would reach the
 * default branch, which takes only ButtonSetting, and so fail the type check.
 */
export type Setting = Choice | SliderSetting | Separator | ButtonSetting;

interface OwnSetting {
  /**
   * programmableDevices is left out because it holds functions by device and button, not one value
   * that a control could show.
   */
  field: Exclude<keyof MotorSettings, 'programmableDevices'>;
  /**
   * All setters share the type of setBoatScale, so they can be called alike. They take their
   * arguments as one list, as in setBoatScale([MOTOR, 0]) in the tests.
   */
  set: (typeof bridge)['setBoatScale'];
}

/** Where the motor reports a setting of its own, and who sets it. The other keys are buttons of what is attached to it. */
export const OWN_SETTINGS: Readonly<Record<string, OwnSetting | undefined>> = {
  boatScale: { field: 'boatScale', set: bridge.setBoatScale },
  stowDirection: { field: 'stowDirection', set: bridge.setStowDirection },
  batteryNominalVoltage: { field: 'batteryNominalVoltage', set: bridge.setBatteryNominalVoltage },
  arrivalMode: { field: 'arrivalMode', set: bridge.setArrivalMode },
  autopilot: { field: 'autopilotMode', set: bridge.setAutopilotMode },
  autoProp: { field: 'autoProp', set: bridge.setAutoProp },
  audibleTones: { field: 'audibleTones', set: bridge.setAudibleTones },
  dimSettings: { field: 'lightsBrightnessLevel', set: bridge.setLightsBrightnessLevel },
  directionalLed: { field: 'directionalLight', set: bridge.setDirectionalLight },
};

/**
 * The motor's own settings. Some keys differ from the field they read: autopilot reads
 * autopilotMode, dimSettings reads lightsBrightnessLevel and directionalLed reads
 * directionalLight. A key changed here has to change in OWN_SETTINGS as well, or getSectionValue
 * finds no field and shows 0 for the motor. InfoModal also looks for the key autoProp by name.
 */
export const motorSettings: readonly Setting[] = [
  {
    key: 'boatScale',
    title: 'dravel_settings.boat_scale',
    type: 'slider',
    infoIcon: true,
    range: [-5, 5],
    step: 1,
    trackMarks: [0],
    minSVG: SMALL_BOAT,
    maxSVG: LARGE_BOAT,
  },
  {
    key: 'stowDirection',
    title: 'dravel_settings.stow_direction',
    type: 'radio',
    options: [
      { label: 'dravel_settings.prop_out', value: StowDirection.PROP_OUT },
      { label: 'dravel_settings.prop_in', value: StowDirection.PROP_IN },
      { label: 'dravel_settings.off', value: StowDirection.OFF },
    ],
  },
  {
    key: 'batteryNominalVoltage',
    title: 'dravel_settings.battery_voltage',
    type: 'radio',
    options: [
      { name: '24v', value: BatteryNominalVoltage.V24 },
      { name: '36v', value: BatteryNominalVoltage.V36 },
    ],
  },
  {
    key: 'arrivalMode',
    title: 'dravel_settings.arrival_mode',
    type: 'radio',
    options: [
      { label: 'dravel_settings.stand_by', value: ArrivalMode.STAND_BY },
      { label: 'dravel_settings.anchor', value: ArrivalMode.ANCHOR },
      { label: 'dravel_settings.course_lock', value: ArrivalMode.COURSE_LOCK },
      { label: 'dravel_settings.heading_lock', value: ArrivalMode.HEADING_LOCK },
    ],
  },
  {
    key: 'autopilot',
    title: 'dravel_settings.default_autopilot',
    type: 'radio',
    options: [
      { label: 'dravel_settings.course_lock', value: AutopilotMode.COURSE_LOCK },
      { label: 'dravel_settings.heading_lock', value: AutopilotMode.HEADING_LOCK },
    ],
  },
  {
    key: 'autoProp',
    title: 'dravel_settings.prop_autopilot',
    type: 'radio',
    infoIcon: true,
    options: [
      { label: 'dravel_settings.on', value: AutoProp.ON },
      { label: 'dravel_settings.off', value: AutoProp.OFF },
    ],
  },
  {
    key: 'audibleTones',
    title: 'dravel_settings.audible_tones',
    type: 'radio',
    options: [
      { label: 'dravel_settings.off', value: AudibleTones.OFF },
      { label: 'dravel_settings.default', value: AudibleTones.DEFAULT },
      { label: 'dravel_settings.limited', value: AudibleTones.LIMITED },
      { label: 'dravel_settings.full', value: AudibleTones.FULL },
    ],
  },
  {
    key: 'dimSettings',
    title: 'dravel_settings.led_brightness',
    type: 'radio',
    options: [
      { label: 'dravel_settings.low', value: LightsBrightnessLevel.LOW },
      { label: 'dravel_settings.high', value: LightsBrightnessLevel.HIGH },
      { label: 'dravel_settings.sync_with_mfd', value: LightsBrightnessLevel.SYNC_WITH_MFD },
    ],
  },
  {
    key: 'directionalLed',
    title: 'dravel_settings.directional_led',
    type: 'radio',
    options: [
      { label: 'dravel_settings.always_on', value: DirectionalLight.ALWAYS_ON },
      { label: 'dravel_settings.with_prop_on', value: DirectionalLight.ON_WITH_PROP_ON },
      { label: 'dravel_settings.always_off', value: DirectionalLight.ALWAYS_OFF },
    ],
  },
];

/**
 * What a pedal button can do, in the order of the menu. The remote's list is filtered from this
 * one, so a new entry appears there too unless its value is added to OF_PEDAL_ONLY.
 */
const FUNCTIONS: readonly SettingOption[] = [
  { label: 'dravel_settings.no_function', value: ProgrammableButtonFunction.NO_FUNCTION },
  { label: 'dravel_settings.waypoint', value: ProgrammableButtonFunction.WAYPOINT },
  { label: 'dravel_settings.prop_on', value: ProgrammableButtonFunction.PROP_ON },
  { label: 'dravel_settings.course_lock', value: ProgrammableButtonFunction.COURSE_LOCK },
  { label: 'dravel_settings.heading_lock', value: ProgrammableButtonFunction.HEADING_LOCK },
  { label: 'dravel_settings.anchor_lock', value: ProgrammableButtonFunction.ANCHOR_LOCK },
  { label: 'dravel_settings.cruise_control', value: ProgrammableButtonFunction.CRUISE_CONTROL },
  { label: 'dravel_settings.steer_left', value: ProgrammableButtonFunction.STEER_LEFT },
  { label: 'dravel_settings.steer_right', value: ProgrammableButtonFunction.STEER_RIGHT },
  { label: 'dravel_settings.power_pole_up', value: ProgrammableButtonFunction.POWER_POLE_UP },
  { label: 'dravel_settings.power_pole_down', value: ProgrammableButtonFunction.POWER_POLE_DOWN },
  { label: 'dravel_settings.scan', value: ProgrammableButtonFunction.SONAR_360_START_STOP },
  {
    label: 'dravel_settings.veltrace_forward_plus',
    value: ProgrammableButtonFunction.VELTRACE_FW_RANGE_INCREASE,
  },
  {
    label: 'dravel_settings.veltrace_forward_minus',
    value: ProgrammableButtonFunction.VELTRACE_FW_RANGE_DECREASE,
  },
  {
    label: 'dravel_settings.veltrace_down_plus',
    value: ProgrammableButtonFunction.VELTRACE_DW_RANGE_INCREASE,
  },
  {
    label: 'dravel_settings.veltrace_down_minus',
    value: ProgrammableButtonFunction.VELTRACE_DW_RANGE_DECREASE,
  },
];

/** The remote steers and locks by keys of its own. */
const { PROP_ON, COURSE_LOCK, HEADING_LOCK, ANCHOR_LOCK, STEER_LEFT, STEER_RIGHT } =
  ProgrammableButtonFunction;
/**
 * Compared by value, not by label, so renaming a text does not bring a function back to the
 * remote.
 */
const OF_PEDAL_ONLY: readonly number[] = [
  PROP_ON,
  COURSE_LOCK,
  HEADING_LOCK,
  ANCHOR_LOCK,
  STEER_LEFT,
  STEER_RIGHT,
];
/**
 * Filtering keeps the order: 16 functions less these 6 leave 10, beginning with no function,
 * waypoint and cruise control.
 */
const REMOTE_FUNCTIONS = FUNCTIONS.filter(({ value }) => !OF_PEDAL_ONLY.includes(value));

/** The last character of a button's key is its number on the device. */
const pedalButton = (number: number, title: TextKey, svg: string): Setting => ({
  key: `pedal_button_${number}`,
  title,
  type: 'selection',
  svg,
  options: FUNCTIONS,
});
/**
 * Two rows of three buttons. The titles repeat in the lower row while the numbers run on, so its
 * first button is titled btn1 but has the key pedal_button_4. The heading and the picture are what
 * tell equal titles apart for the user.
 */
export const pedalSettings: readonly Setting[] = [
  { key: 'separator1', title: 'dravel_settings.upper', type: 'separator' },
  pedalButton(1, 'dravel_settings.btn1', BUTTON_ICONS.one),
  pedalButton(2, 'dravel_settings.btn2', BUTTON_ICONS.two),
  pedalButton(3, 'dravel_settings.btn3', BUTTON_ICONS.three),
  { key: 'separator2', title: 'dravel_settings.lower', type: 'separator' },
  pedalButton(4, 'dravel_settings.btn1', BUTTON_ICONS.left),
  pedalButton(5, 'dravel_settings.btn2', BUTTON_ICONS.foot),
  pedalButton(6, 'dravel_settings.btn3', BUTTON_ICONS.right),
];

/**
 * Both presses choose from the same functions. The type is what makes getSectionValue return a
 * pair: number 2 gives the key remote_button_2, whose functions are read from button2s and
 * button2l.
 */
const remoteButton = (number: number, title: TextKey, svg: string): Setting => ({
  key: `remote_button_${number}`,
  title,
  type: 'selection_short_and_long',
  svg,
  options: REMOTE_FUNCTIONS,
});
/**
 * Two entries, but four dropdowns on the screen, as each button has one for the short and one for
 * the long press.
 */
export const remoteSettings: readonly Setting[] = [
  remoteButton(1, 'dravel_settings.btn1', BUTTON_ICONS.one),
  remoteButton(2, 'dravel_settings.btn2', BUTTON_ICONS.two),
];
