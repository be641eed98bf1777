import { devLog } from '../liveLog/developmentLog';
import { perRun } from '../store/holder';

/** What internal users flip while the application runs. Every start begins with the defaults. */
const toggles = perRun(() => ({
  developerDialogWhenShaking: true,
  mavrinOta: false,
  darkThemeSelector: false,
  mockNetCellular: false,
}));

export const GET_ENABLE_DEVELOPER_DIALOG_WHEN_SHAKING = () => toggles().developerDialogWhenShaking;
export const SET_ENABLE_DEVELOPER_DIALOG_WHEN_SHAKING = (isOn: boolean) => {
  toggles().developerDialogWhenShaking = isOn;
};

export const GET_DEBUG_MAVRIN_OTA = () => toggles().mavrinOta;
export const SET_DEBUG_MAVRIN_OTA = (isOn: boolean) => {
  toggles().mavrinOta = isOn;
};

export const GET_DARK_THEME_SELECTOR = () => toggles().darkThemeSelector;
export const SET_DARK_THEME_SELECTOR = (isOn: boolean) => {
  toggles().darkThemeSelector = isOn;
};

export const GET_DEBUG_AUTO_UPDATE_MOCK_NET_CELLULAR = () => toggles().mockNetCellular;
export const SET_DEBUG_AUTO_UPDATE_MOCK_NET_CELLULAR = (isOn: boolean) => {
  devLog(`SET_DEBUG_AUTO_UPDATE_MOCK_NET_CELLULAR ${isOn}`);
  toggles().mockNetCellular = isOn;
};
