import chartplotter from '@assets/pictures/devices/generic_mfd.png';
import { GorlinIcons } from '@/design';
import { ArcProgress } from '@/devices/parts/cards/ArcProgress';
import { GorlinPreviewList } from '@/devices/parts/cards/GorlinPreviewList';
import type { PreviewItem } from '@/devices/parts/cards/PreviewCard';
import type { Story } from '../browser/story';

const items: PreviewItem[] = [
  {
    type: 'image',
    title: 'Foredeck',
    description: 'Strait 9',
    thumbnail: chartplotter,
    imageResizeMode: 'contain',
    titleIcon: GorlinIcons.WifiHigh,
  },
  { type: 'video', title: 'Connect your chartplotter', url: 'https://youtu.be/connect-001' },
  { type: 'pdf', title: 'User manual', description: 'What every key does' },
];

const gauge: Story = ({ knobs }) => (
  <ArcProgress
    largeProgress={knobs.number('speed', 60) / 100}
    smallProgress={knobs.number('battery', 40) / 100}
    largeProgressGray={knobs.yesNo('grey', false)}
  />
);

export default {
  'large cards': (() => <GorlinPreviewList data={items} />) satisfies Story,
  'a strip': (() => <GorlinPreviewList data={items} horizontal size="small" />) satisfies Story,
  gauge,
};
