import { Image, type ImageSourcePropType, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import {
  ButtonColor,
  ButtonTextShape,
  GorlinButton,
  GorlinIcon,
  GorlinIcons,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { usePictureStyle } from '@/design/theme/usePictureStyle';
import { usePairingHeader } from './usePairingHeader';

interface Props {
  title: string;
  description: string;
  picture: ImageSourcePropType;
  tip: string;
  /** The tip tells a time. */
  hasClock?: boolean;
  done: string;
  onDone: () => void;
  help: string;
}

/** What to do with a newer motor so that a phone can be paired with it. */
export const PairingGuideStep = ({
  title,
  description,
  picture,
  tip,
  hasClock,
  done,
  onDone,
  help,
}: Props) => {
  usePairingHeader();
  const { gorlinChips } = useGorlinTheme().theme;
  const { left, right, bottom } = useSafeAreaInsets();
  const brand = gorlinChips.BrandPrincipleDefault.surface;
  const edges = { paddingLeft: left + 16, paddingRight: right + 16 };
  return (
    <View style={[styles.screen, { backgroundColor: gorlinChips.UI1Default.surface }]}>
      <ScrollView bounces={false} contentContainerStyle={[styles.column, styles.content, edges]}>
        <GorlinText variant={TextVariant.BodyBold}>{title}</GorlinText>
        <GorlinText>{description}</GorlinText>
        <Image source={picture} resizeMode="contain" style={[styles.picture, usePictureStyle()]} />
        <View style={styles.tip}>
          {hasClock ? <GorlinIcon name={GorlinIcons.Clock} size={24} color={brand} /> : null}
          <GorlinText variant={TextVariant.BodyBold} style={{ color: brand }}>
            {tip}
          </GorlinText>
        </View>
      </ScrollView>
      <View style={[styles.column, styles.buttons, edges, { paddingBottom: bottom + 16 }]}>
        <GorlinButton
          text={done}
          shape={ButtonTextShape.Lozenge}
          color={ButtonColor.BrandPrinciple}
          onPress={onDone}
        />
        <GorlinButton
          text={help}
          shape={ButtonTextShape.Lozenge}
          color={ButtonColor.UI1}
          onPress={() => navigationUtils.navigate('CustomerSupportMainScreen')}
        />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1 },
  column: { width: '100%', maxWidth: 640, alignSelf: 'center' },
  content: { gap: 16, paddingVertical: 16 },
  picture: { width: '100%', maxWidth: 320, height: 240, alignSelf: 'center' },
  tip: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  buttons: { gap: 12, paddingTop: 8 },
});
