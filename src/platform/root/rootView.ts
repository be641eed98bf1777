import { Dimensions } from 'react-native';

/**
 * The view that everything is drawn in. Android's older versions tell a window's height without the system bars,
 * though we draw behind them as well.
 */
export const rootView: {
  height: number;
  /** What an iPhone's present window was opened by: "" where that was no link. */
  launchAddress?: string | undefined;
} = { height: Dimensions.get('window').height };
