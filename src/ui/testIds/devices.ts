export const DevicesList = {
  ADD_ICON: 'DevicesList/ADD_ICON',
  MANAGE_BUTTON: 'DevicesList/MANAGE_BUTTON',
} as const;

export const CardItem = {
  ADD_TEXT_BUTTON: 'CardItem/ADD_TEXT_BUTTON',
} as const;

export const AddDevices = {
  DEVICE_CARD_ITEM: 'AddDevices/DEVICE_CARD_ITEM',
} as const;

export const PrimaryButtons = {
  PRIMARY_BUTTON: 'TrollingMotorGuideScreen/PRIMARY_BUTTON',
  SECONDARY_BUTTON: 'TrollingMotorGuideScreen/SECONDARY_BUTTON',
  TERTIARY_BUTTON: 'TrollingMotorGuideScreen/TERTIARY_BUTTON',
} as const;

export const TrollingMotorRegisterScreen = {
  motorNameTestID: 'TrollingMotorRegisterScreen/motorNameTestID',
} as const;

export const TrollingMotorInfoScreen = {
  REMOVE_DEVICE: 'TrollingMotorInfoScreen/REMOVE_DEVICE',
  UPDATE_FIRMWARE: 'TrollingMotorInfoScreen/UPDATE_FIRMWARE',
} as const;

export const TrollingMotorConnectingScreen = {
  CONNECTING_ANIMATION: 'TrollingMotorConnectingScreen/CONNECTING_ANIMATION',
} as const;

export const SimulatorMfdScreen = {
  OKAY_BUTTON: 'SimulatorMfdScreen/OKAY_BUTTON',
  MFD_URL_INPUT: 'SimulatorMfdScreen/mfdNameTestID',
} as const;

export const DeviceInfoScreen = {
  REMOVE_DEVICE: 'DeviceInfoScreen/REMOVE_DEVICE',
} as const;

export const SimulatorLorvexScreen = {
  OKAY_BUTTON: 'SimulatorLorvexScreen/OKAY_BUTTON',
  LORVEX_URL_INPUT: 'SimulatoLorvexScreen/lorvexNameTestID',
} as const;
