import { GorlinText, TextVariant } from '@/design';
import type { Story } from '../browser/story';

const VARIANTS = Object.values(TextVariant);

const FontsList: Story = () =>
  VARIANTS.map((variant) => (
    <GorlinText key={variant} variant={variant}>
      {variant}
    </GorlinText>
  ));

const Basic: Story = ({ knobs }) => (
  <GorlinText variant={knobs.choice('variant', VARIANTS, TextVariant.Display1)}>
    {knobs.text('text', 'Button')}
  </GorlinText>
);

export default { 'Fonts list': FontsList, Basic };
