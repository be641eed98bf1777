import { StyleSheet } from 'react-native';
import { GorlinShadowedView, GorlinText, type ShadowElevation, TextVariant } from '@/design';
import type { Story } from '../browser/story';

const ELEVATIONS: readonly ShadowElevation[] = ['E1', 'E2', 'E3', 'E4'];

const Basic: Story = () =>
  ELEVATIONS.map((elevation) => (
    <GorlinShadowedView key={elevation} shadowElevation={elevation} style={styles.raised}>
      <GorlinText variant={TextVariant.Display1} color="white">
        {elevation}
      </GorlinText>
    </GorlinShadowedView>
  ));

const styles = StyleSheet.create({
  raised: { paddingHorizontal: 8, marginTop: 32, backgroundColor: 'purple' },
});

export default { Basic };
