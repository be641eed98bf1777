import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { G, Path } from 'react-native-svg';
import { GorlinIcon, GorlinIcons } from '@/design';
import { PaperIcon } from '@/ui/paper';

const SIDE = 46;

const Disc = ({ color, children }: { color: string; children: ReactNode }) => (
  <View style={[styles.disc, { backgroundColor: color }]}>{children}</View>
);

// In the colours by which people find them.
export const FacebookIcon = () => (
  <Disc color="#1877F2">
    <PaperIcon name="facebook" size={28} color="#fff" />
  </Disc>
);

const BUBBLE =
  'M12 2a10 10 0 0 0-8.6 15.1L2 22l5.1-1.3A10 10 0 1 0 12 2zm0 1.9a8.1 8.1 0 1 1-4.2 15l-.3-.2-3 .8.8-2.9-.2-.4A8.1 8.1 0 0 1 12 3.9z';
const RECEIVER =
  'M6.6 10.8c1.4 2.8 3.8 5.1 6.6 6.6l2.2-2.2c.3-.3.7-.4 1-.2 1.1.4 2.3.6 3.6.6.6 0 1 .4 1 1V20c0 .6-.4 1-1 1C10.6 21 3 13.4 3 4c0-.6.4-1 1-1h3.5c.6 0 1 .4 1 1 0 1.2.2 2.4.6 3.6.1.3 0 .7-.3 1z';

export const WhatsAppIcon = () => (
  <Disc color="#25D366">
    <Svg width={30} height={30} viewBox="0 0 24 24">
      <Path d={BUBBLE} fill="#fff" />
      <G transform="translate(6.2 6) scale(0.5)">
        <Path d={RECEIVER} fill="#fff" />
      </G>
    </Svg>
  </Disc>
);

export const MessageIcon = ({ color }: { color: string }) => (
  <Disc color={color}>
    <GorlinIcon name={GorlinIcons.Comments} size={28} color="#fff" />
  </Disc>
);

const styles = StyleSheet.create({
  disc: { width: SIDE, height: SIDE, borderRadius: SIDE / 2, alignItems: 'center', justifyContent: 'center' },
});
