import { GorlinSvg, GorlinThemeType, useGorlinTheme } from '@/design';

interface Props {
  /** As the charge of a battery is drawn by `getQuessaBatteryStatus`. */
  svg: string;
  size: number;
  testID?: string;
}

/** Yellow would dazzle eyes that are used to the night: there the bars alone tell the charge. */
export const BatteryDrawing = ({ svg, ...look }: Props) => {
  const isNight = useGorlinTheme().theme.type === GorlinThemeType.Night;
  return <GorlinSvg xmlSvgSrc={isNight ? svg.replace(/#\w{6}/g, 'currentColor') : svg} {...look} />;
};
