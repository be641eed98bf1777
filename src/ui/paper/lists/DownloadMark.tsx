import { Circle, Path, Svg } from 'react-native-svg';
import { useComposedTheme } from '../theme/composedTheme';

/** Whether data lies on this device: an arrow in a disc, grey while it doesn't. */
export const DownloadMark = ({ downloaded = false }: { downloaded?: boolean }) => {
  const { primary, disabled, background } = useComposedTheme().colors;
  return (
    <Svg viewBox="0 0 18 18" width={18} height={18} style={{ marginRight: 5 }}>
      <Circle cx={9} cy={9} r={9} fill={downloaded ? primary : disabled} />
      <Path
        d="M9 4.5v6M6.25 8 9 10.75 11.75 8M5.5 13.25h7"
        fill="none"
        stroke={background}
        strokeWidth={1.5}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
};
