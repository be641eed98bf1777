import { Appearance } from 'react-native';
import type { SetSystemLook } from './systemLook';

export const setSystemLook: SetSystemLook = (look) => Appearance.setColorScheme(look);
