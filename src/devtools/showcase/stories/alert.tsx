/*
 * Stories for a toast, an info box, a mini toast and a badge, which take their looks from knobs.
 * The toast, the info box and the badge draw on one list of colours, and the mini toast leaves its
 * timing to a component with state.
 */
import { GorlinBadge, GorlinIcons, GorlinInfoBox, GorlinToast, type ToastColor } from '@/design';
import type { Story } from '../browser/story';
import { MiniToastLife } from './MiniToastLife';

/**
 * The type makes a name that is no toast colour fail to compile. The badge spreads this list into
 * a new one, to add two colours that are its own.
 */
const COLORS: readonly ToastColor[] = ['negative', 'warning', 'system', 'positive', 'info'];
const LONG =
  'The wind has turned to the north and is getting stronger. Look after your anchor before the night falls.';

const Toast: Story = ({ knobs }) => (
  <GorlinToast
    label="My alert example"
    secondaryText={LONG}
    iconName={GorlinIcons.Alert}
    actionText="Action"
    withButton={knobs.yesNo('big button', false)}
    color={knobs.choice('alert color', COLORS, 'info')}
  />
);

const InfoBox: Story = ({ knobs }) => (
  <GorlinInfoBox
    title={knobs.text('title', 'Title')}
    description={knobs.text('description', LONG)}
    leadingIcon={knobs.yesNo('leading icon', true)}
    color={knobs.choice('alert color', COLORS, 'info')}
  />
);

/**
 * Turning the knob while the toast is alive starts its time anew with the new duration.
 */
const MiniToast: Story = ({ knobs }) => (
  <MiniToastLife message="Alert message" duration={knobs.number('life duration', 2000)} />
);

const Badge: Story = ({ knobs }) => (
  <GorlinBadge
    color={knobs.choice('badge color', [...COLORS, 'brand', 'ui'], 'negative')}
    variant={knobs.choice('badge variant', ['empty', 'number', 'icon'], 'empty')}
    shape={knobs.choice('badge shape', ['round', 'square'], 'round')}
  />
);

export default { Toast, InfoBox, MiniToast, Badge };
