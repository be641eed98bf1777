import { lazy, Suspense } from 'react';
import type { CodeReader as Facility } from './codeReader';

// A camera is much to carry through every start.
const CameraReader = lazy(() => import('./CameraReader'));

export const CodeReader: Facility = (props) => (
  <Suspense fallback={null}>
    <CameraReader {...props} />
  </Suspense>
);
