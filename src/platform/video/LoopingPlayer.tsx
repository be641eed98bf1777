import { useVideoPlayer, VideoView } from 'expo-video';
import type { LoopingVideo } from './video';

const LoopingPlayer: LoopingVideo = ({ source, style }) => {
  const player = useVideoPlayer(source, (created) => {
    created.loop = true;
    created.muted = true;
    created.staysActiveInBackground = true;
    created.play();
  });
  return <VideoView player={player} contentFit="cover" nativeControls={false} style={style} />;
};
export default LoopingPlayer;
