import { lazy, Suspense } from 'react';
import { View } from 'react-native';
import type { LoopingVideo as Facility } from './video';

// The player is large, and few ever see a video.
const Player = lazy(() => import('./LoopingPlayer'));

export const LoopingVideo: Facility = (props) => (
  <Suspense fallback={<View style={props.style} />}>
    <Player {...props} />
  </Suspense>
);
