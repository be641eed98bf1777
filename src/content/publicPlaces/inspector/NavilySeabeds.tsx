import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Path, Rect, Svg } from 'react-native-svg';
import { GorlinText, TextVariant } from '@/design';
import { i18n, t } from '@/i18n/texts';
import { PaperScroller } from '@/ui/paper';

/** What a diver would see: the ground, and what lies or grows on it. */
const GROUNDS: Partial<Record<string, { ground: string; ink: string; drawing: string; isLine?: boolean }>> = {
  mud: {
    ground: '#5b4a3a',
    ink: '#6d5a47',
    drawing:
      'M0 64Q30 50 62 62T124 58T165 66V94H0ZM18 30A9 3.5 0 1 0 18 31ZM120 24A14 5 0 1 0 120 25ZM76 84A11 4 0 1 0 76 85Z',
  },
  sand: {
    ground: '#8a734a',
    ink: '#a58c5e',
    drawing:
      'M0 14Q20 6 41 14T83 14T124 14T165 14M0 34Q20 26 41 34T83 34T124 34T165 34M0 60Q20 52 41 60T83 60T124 60T165 60M0 82Q20 74 41 82T83 82T124 82T165 82',
    isLine: true,
  },
  algae: {
    ground: '#23504f',
    ink: '#3b7a5c',
    drawing:
      'M14 94Q6 74 16 56T12 22M38 94Q48 76 36 60T42 34M64 94Q56 72 68 54T60 14M92 94Q102 78 90 62T96 40M118 94Q110 72 122 52T114 20M146 94Q156 76 144 58T150 30',
    isLine: true,
  },
  rock: {
    ground: '#3f4850',
    ink: '#5a656e',
    drawing:
      'M6 94L14 66L38 54L58 70L62 94ZM66 94L76 60L104 46L126 64L124 94ZM128 94L138 70L158 62L165 74V94ZM20 40L34 26L54 34L48 46ZM108 30L124 16L146 24L138 38Z',
  },
};

/** Anchors hold in some and slip on others. */
export const NavilySeabeds = memo(function NavilySeabeds({ seabeds }: { seabeds: readonly string[] }) {
  return seabeds.length > 0 ? (
    <View>
      <GorlinText role="heading" variant={TextVariant.Header1}>
        {t('seabeds')}
      </GorlinText>
      <PaperScroller>
        {seabeds.map((seabed, index) => {
          const { ground = '#3f4850', ink, drawing, isLine } = GROUNDS[seabed] ?? {};
          return (
            // biome-ignore lint/suspicious/noArrayIndexKey: the guide lists them in its own order
            <PaperScroller.Item key={index} itemStyle={[styles.tile, { backgroundColor: ground }]}>
              {drawing ? (
                <Svg viewBox="0 0 165 94" style={StyleSheet.absoluteFill}>
                  <Rect width={165} height={94} fill={ground} />
                  <Path
                    d={drawing}
                    {...(isLine ? { stroke: ink, strokeWidth: 4, fill: 'none' } : { fill: ink })}
                  />
                </Svg>
              ) : null}
              <GorlinText variant={TextVariant.BodyBold} color="white" style={styles.label}>
                {i18n.lookUp(`${seabed}_seabed`)}
              </GorlinText>
            </PaperScroller.Item>
          );
        })}
      </PaperScroller>
    </View>
  ) : null;
});

const styles = StyleSheet.create({
  tile: { width: 165, height: 94, borderRadius: 5, overflow: 'hidden' },
  label: { position: 'absolute', top: '40%', left: 0, right: 0, textAlign: 'center' },
});
