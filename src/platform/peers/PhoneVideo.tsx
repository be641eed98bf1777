/*
 * Draws the picture that a stream's URL names, whole within its place.
 */
import { RTCView } from 'react-native-webrtc';
import type { Peers } from './peers';

const PhoneVideo: Peers['Video'] = ({ picture, style }) => (
  <RTCView streamURL={String(picture)} objectFit="contain" style={style} />
);
export default PhoneVideo;
