import { render } from '@testing-library/react';
import type { ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import type { Run } from './run';

/** An upright phone without a notch. */
const METRICS = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

/** Draws parts of a running application with what they find around themselves there. */
export const drawOnPhone = (run: Run, parts: ReactNode) =>
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <Provider store={run.store}>{parts}</Provider>
    </SafeAreaProvider>,
  );
