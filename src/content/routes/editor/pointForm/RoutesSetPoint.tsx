import { StyleSheet, View } from 'react-native';
import { GorlinSvg, GorlinText, GorlinTextFieldLayout, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { PaperTouchableOpacity } from '@/ui/paper';
import type { RoutePlace } from '../../route';
import { DESTINATION_ICON, START_ICON } from '../legs/pointIcons';

interface RowProps {
  isStartPoint: boolean;
  text: string;
}

const Icon = ({ isStartPoint, color }: { isStartPoint: boolean; color: string }) => (
  <GorlinSvg xmlSvgSrc={isStartPoint ? START_ICON : DESTINATION_ICON} color={color} />
);

const RoutesSetPointSuccess = ({ isStartPoint, text }: RowProps) => {
  const { userContentColors } = useGorlinTheme().theme;
  return (
    <GorlinTextFieldLayout
      LeftElement={<Icon isStartPoint={isStartPoint} color={userContentColors.routesActive} />}
      TextElement={
        <GorlinText numberOfLines={1} style={styles.text}>
          {text}
        </GorlinText>
      }
      RightElement={<View style={styles.end} />}
    />
  );
};

const RoutesSetPointPlaceholder = ({ isStartPoint }: Pick<RowProps, 'isStartPoint'>) => {
  const { gorlinChips, userContentColors } = useGorlinTheme().theme;
  return (
    <GorlinTextFieldLayout
      LeftElement={<Icon isStartPoint={isStartPoint} color={userContentColors.wandtBlue} />}
      TextElement={
        <GorlinText numberOfLines={1} style={styles.text} color={gorlinChips.UI1Default.subOn}>
          {t(
            isStartPoint ? 'routing_set_from_to_select_startpoint' : 'routing_set_from_to_select_destination',
          )}
        </GorlinText>
      }
      RightElement={<View style={styles.end} />}
    />
  );
};

interface Props extends RowProps {
  point: RoutePlace | undefined;
  onPress: () => void;
}

/** One end of the route, or the invitation to choose it. */
export const RoutesSetPoint = ({ isStartPoint, point, text, onPress }: Props) => (
  <PaperTouchableOpacity onPress={onPress}>
    {point ? (
      <RoutesSetPointSuccess isStartPoint={isStartPoint} text={text} />
    ) : (
      <RoutesSetPointPlaceholder isStartPoint={isStartPoint} />
    )}
  </PaperTouchableOpacity>
);

const styles = StyleSheet.create({
  text: { flex: 1, marginLeft: 12 },
  // The button that turns the route round lies over it.
  end: { width: 48 },
});
