import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { writtenColor } from '@/design/testing/writtenColor';
import { PaperTabItem } from '../tabs/PaperTabItem';
import { lightTheme } from '../theme/paperThemes';
import { PaperRangeSlider } from './PaperRangeSlider';
import { PaperSlider } from './PaperSlider';

const grounds = (container: Element) =>
  new Set([...container.querySelectorAll('*')].map((part) => getComputedStyle(part).backgroundColor));

test('a slider has the colours of its caller and reports a number', () => {
  const onChange = vi.fn();
  const track = { lowerTrackColor: 'rgb(1, 2, 3)', upperTrackColor: 'rgb(4, 5, 6)' };
  const { container, rerender } = render(
    <PaperSlider min={0} max={10} step={2} value={4} {...track} onChange={onChange} />,
  );
  const found = grounds(container);
  expect([found.has(track.lowerTrackColor), found.has(track.upperTrackColor)]).toEqual([true, true]);
  fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowRight' });
  rerender(<PaperSlider min={0} max={10} step={2} value={4} disabled onChange={onChange} />);
  fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowRight' });
  expect(onChange.mock.calls).toEqual([[6]]);
});

test('a range moves in steps of 1 and tells of its start, its values and its end', () => {
  const calls: unknown[] = [];
  const { container } = render(
    <PaperRangeSlider
      min={0}
      max={10}
      values={[2, 7]}
      sliderLength={300}
      onValuesChangeStart={(...told: unknown[]) => calls.push(['start', ...told])}
      onValuesChange={(values) => calls.push(values)}
      onValuesChangeFinish={(...told: unknown[]) => calls.push(['end', ...told])}
    />,
  );
  fireEvent.keyDown(screen.getAllByRole('slider')[1]!, { key: 'ArrowLeft' });
  expect(calls).toEqual([['start'], [2, 6], ['end']]);
  expect(grounds(container)).toContain(writtenColor(lightTheme.colors.primaryDark));
});

test('a pressed tab reports its value, and its owner selects it', () => {
  const onChange = vi.fn();
  render(
    <PaperTabItem title="Chart" items={['Day', 'Dusk', 'Night']} rawItems={[1, 2, 3]} onChange={onChange} />,
  );
  fireEvent.click(screen.getByRole('tab', { name: 'NIGHT' }));
  expect(onChange.mock.calls).toEqual([[3]]);
  expect(screen.getByRole('tab', { selected: true }).textContent).toBe('DAY');
});
