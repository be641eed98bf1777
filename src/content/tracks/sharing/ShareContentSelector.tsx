import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import {
  ButtonColor,
  ButtonMode,
  GorlinCheckbox,
  GorlinIcon,
  GorlinIconButton,
  GorlinIcons,
  GorlinText,
  getShadowStyleObj,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { ModalWindow } from '@/design/modal/ModalWindow';
import { Backdrop } from '@/design/touch/Backdrop';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { getModalParams, hideModal } from '@/ui/modals/modalsState';
import { getPlacesOfTrack } from '../../places/trackPlaces';
import { isTrack, type Track } from '../track';
import { SharePicture } from './SharePicture';
import {
  type ShareConfig,
  sendAsMessage,
  sendElsewhere,
  sendToFacebook,
  sendToWhatsApp,
} from './shareTargets';
import { FacebookIcon, MessageIcon, WhatsAppIcon } from './targetIcons';

const ShareIcons = {
  FACEBOOK_ICON: 'ShareIcons/FACEBOOK_ICON',
  WHATSAPP_ICON: 'ShareIcons/WHATSAPP_ICON',
  MESSAGE_ICON: 'ShareIcons/MESSAGE_ICON',
} as const;

type Send = (send: typeof sendToFacebook) => unknown;

const TracksSharingOptions = ({ onSend }: { onSend: Send }) => {
  const { BrandPrincipleDefault } = useGorlinTheme().theme.gorlinChips;
  const targets = [
    { label: t('facebook'), icon: <FacebookIcon />, send: sendToFacebook, testID: ShareIcons.FACEBOOK_ICON },
    { label: t('whatsapp'), icon: <WhatsAppIcon />, send: sendToWhatsApp, testID: ShareIcons.WHATSAPP_ICON },
    {
      label: t('message'),
      icon: <MessageIcon color={BrandPrincipleDefault.surface} />,
      send: sendAsMessage,
      testID: ShareIcons.MESSAGE_ICON,
    },
    {
      label: t('share_more'),
      icon: <GorlinIcon name={GorlinIcons.Utility} size={46} />,
      send: sendElsewhere,
    },
  ];
  return (
    <View style={styles.targets}>
      {targets.map(({ label, icon, send, testID }) => (
        <TouchSurface
          key={label}
          accessibilityLabel={label}
          testID={testID}
          style={styles.target}
          onPress={() => onSend(send)}
        >
          {icon}
          <GorlinText variant={TextVariant.Label1Regular}>{label}</GorlinText>
        </TouchSurface>
      ))}
    </View>
  );
};

/** Milliseconds after which the window goes; the panel is nearly out of it then. */
const CLOSING = 200;
const SPRING = { stiffness: 93, damping: 25, mass: 1 };

/** Comes up from below, and goes down again before the window closes. */
const useSlide = (distance: number, onClosed: () => void) => {
  const offset = useSharedValue(distance);
  useEffect(() => {
    offset.value = withSpring(0, SPRING);
  }, [offset]);
  const motion = useAnimatedStyle(() => ({ transform: [{ translateY: offset.value }] }), [offset]);
  const close = () => {
    offset.value = withSpring(distance, SPRING);
    setTimeout(onClosed, CLOSING);
  };
  return { motion, close };
};

const Selector = ({ track }: { track: Track }) => {
  const dispatch = useAppDispatch();
  const { surface, strokeOn, subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const { width, height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const [shorter, longer] = [Math.min(width, height), Math.max(width, height)];
  const picture = useRef<View>(null);
  const [config, setConfig] = useState<ShareConfig>({ images: true, waypoints: true });
  const { motion, close } = useSlide(longer, () => dispatch(hideModal()));

  const places = useSelector((state: RootState) => getPlacesOfTrack(state, track));
  const send: Send = (sendTo) =>
    dispatch(sendTo({ track, config, capture: () => platform().captureView(picture) }));
  const option = (name: keyof ShareConfig, label: 'photos' | 'waypoints') => (
    <GorlinCheckbox
      value={config[name]}
      text={t(label)}
      testID={`${label}_checkbox`}
      onPress={(isOn) => setConfig({ ...config, [name]: isOn })}
    />
  );

  return (
    <ModalWindow visible aria-label={t('share_content_title')} onRequestClose={close}>
      <View style={[styles.ground, width > height && styles.landscape]}>
        <Animated.View style={[styles.panel, { width: shorter, backgroundColor: surface }, motion]}>
          <GorlinIconButton
            iconName={GorlinIcons.Cross}
            mode={ButtonMode.Text}
            color={ButtonColor.UI1}
            accessibilityLabel={t('close')}
            containerStyle={styles.close}
            onPress={close}
          />
          <ScrollView
            style={styles.scroll}
            contentContainerStyle={[styles.content, { paddingBottom: bottom + 16 }]}
          >
            <GorlinText role="heading" variant={TextVariant.Header1}>
              {t('share_content_title')}
            </GorlinText>
            <GorlinText variant={TextVariant.BodyRegular} numberOfLines={2}>
              {track.name}
            </GorlinText>
            <SharePicture
              ref={picture}
              track={track}
              width={shorter - 32}
              withPhotos={config.images}
              places={config.waypoints ? places : undefined}
            />
            <View style={styles.options}>
              {track.images?.length ? option('images', 'photos') : null}
              {places.length > 0 ? option('waypoints', 'waypoints') : null}
            </View>
            <View style={styles.separator}>
              <View style={[styles.line, { backgroundColor: strokeOn }]} />
              <GorlinText variant={TextVariant.Label1Regular} color={subOn}>
                {t('share_using')}
              </GorlinText>
              <View style={[styles.line, { backgroundColor: strokeOn }]} />
            </View>
            <TracksSharingOptions onSend={send} />
            <GorlinText variant={TextVariant.Label1Regular} color={subOn}>
              {t('share_content_description')}
            </GorlinText>
          </ScrollView>
        </Animated.View>
      </View>
      <Backdrop style={styles.backdrop} onPress={close} />
    </ModalWindow>
  );
};

/** Makes a picture of a track, and sends it with a link. */
const ShareContentSelector = () => {
  const params = useSelector(getModalParams);
  const track = params && 'selectedItem' in params ? params.selectedItem : undefined;
  return isTrack(track) ? <Selector track={track} /> : null;
};
export default ShareContentSelector;

const styles = StyleSheet.create({
  // Above the backdrop, though it comes first: the focus goes to the first thing that takes it.
  ground: { flex: 1, zIndex: 1, alignItems: 'center', justifyContent: 'flex-end', pointerEvents: 'box-none' },
  landscape: { paddingTop: 16 },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: '#0008', cursor: 'auto' },
  panel: {
    flexShrink: 1,
    borderTopLeftRadius: 8,
    borderTopRightRadius: 8,
    ...getShadowStyleObj('E1'),
  },
  close: { alignSelf: 'flex-end' },
  scroll: { flexGrow: 0 },
  content: { gap: 16, paddingHorizontal: 16 },
  options: { flexDirection: 'row', gap: 24 },
  separator: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { flex: 1, height: StyleSheet.hairlineWidth },
  targets: { flexDirection: 'row', justifyContent: 'space-between' },
  target: { flex: 1, alignItems: 'center', gap: 6 },
});
