import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { getUserGeneratedContentCount } from '@/content/items/userContent';
import {
  GorlinIcon,
  GorlinIcons,
  type GorlinIconsType,
  GorlinListItem,
  GorlinListItemMiddle,
} from '@/design';
import { type TextKey, t } from '@/i18n/texts';
import { OrvanePlanBottomSheetYourContent as ids } from '../activityTestIds';
import { toEdges } from '../edges';
import { toList } from '../waysOut';

const CHEVRON = <GorlinIcon name={GorlinIcons.ChevronRight} />;

interface RowProps {
  icon: GorlinIconsType;
  title: TextKey;
  count: number;
  testID: string;
  onPress: () => void;
}

const Row = ({ icon, title, count, testID, onPress }: RowProps) => (
  <GorlinListItem
    testID={testID}
    leftComponent={<GorlinIcon name={icon} />}
    middleComponent={<GorlinListItemMiddle title={t(title, { count })} />}
    rightComponent={CHEVRON}
    onPress={onPress}
  />
);

/** What the user has saved, and can make the next trip of. */
export const ActivityBottomSheetPlan = () => {
  const { places, routes, tracks } = useSelector(getUserGeneratedContentCount);
  return (
    <View style={toEdges}>
      <Row
        icon={GorlinIcons.Location}
        title="your_places"
        count={places}
        testID={ids.YOUR_PLACES_BUTTON}
        onPress={toList(ROOT_MODE.PLACES_DATA_MANAGEMENT)}
      />
      <Row
        icon={GorlinIcons.Routes}
        title="your_routes"
        count={routes}
        testID={ids.YOUR_ROUTES_BUTTON}
        onPress={toList(ROOT_MODE.ROUTES_DATA_MANAGEMENT)}
      />
      <Row
        icon={GorlinIcons.Tracks}
        title="your_tracks"
        count={tracks}
        testID={ids.YOUR_TRACKS_BUTTON}
        onPress={toList(ROOT_MODE.TRACKS_DATA_MANAGEMENT)}
      />
    </View>
  );
};
