import { lazy, Suspense } from 'react';
import type { VectorAnimation as Facility } from './vectorAnimation';

// Few ever see one.
const Player = lazy(() => import('./PhoneAnimation'));

export const VectorAnimation: Facility = (props) => (
  <Suspense>
    <Player {...props} />
  </Suspense>
);
