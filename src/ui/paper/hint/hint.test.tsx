/*
 * Renders the hint and the fade into a DOM and judges them by computed styles, so what counts is
 * the place, shape and opacity that the browser side sees. The hint tests read the wrapper's
 * children by their order and then check that toggling the hint leaves the control itself mounted.
 * The fade tests switch to fake timers before they render, then alternate between letting time
 * pass and drawing again with other props.
 */
import { render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { describe, expect, test, vi } from 'vitest';
import { passTime } from '@/design/testing/fingers';
import { HINT_POSITION_CONFIGURATION as CORNER } from './hintPositions';
import { PaperFade, type PaperFadeProps } from './PaperFade';
import { PaperHint } from './PaperHint';

// Each row gives the position, the offsets in the order top, bottom, left, right, and the way the
// triangle points. An empty string stands for a side that isn't set. The last row shows that a
// hint without a position lands where BOTTOM_RIGHT does.
describe('hint', () => {
  test.each([
    [CORNER.TOP_LEFT, ['-36px', '', '', '-100px'], 'down'],
    [CORNER.TOP_RIGHT, ['-36px', '', '0px', ''], 'down'],
    [CORNER.BOTTOM_LEFT, ['', '-36px', '', '-100px'], 'up'],
    [CORNER.BOTTOM_RIGHT, ['', '-36px', '0px', ''], 'up'],
    [undefined, ['', '-36px', '0px', ''], 'up'],
  ])('at %s', (position, place, tip) => {
    const { container } = render(
      <PaperHint isVisible position={position}>
        <Text>Menu</Text>
      </PaperHint>,
    );
    // The order of the children matters: the control comes first, then the triangle, then the box.
    // Another element among them would shift what the checks below look at.
    const [control, triangle, box] = [...container.firstElementChild!.children].map((part) =>
      getComputedStyle(part),
    );
    expect(control).toBeDefined();
    expect([box!.top, box!.bottom, box!.left, box!.right].map((side) => side.replace('auto', ''))).toEqual(
      place,
    );
    // A triangle made of borders points away from its coloured side, so a 16px top border is read
    // as pointing down.
    expect(triangle!.borderTopWidth === '16px' ? 'down' : 'up').toBe(tip);
    screen.getByText('Hint Label');
  });

  test('comes and goes around a control that stays', () => {
    const hint = (isVisible: boolean) => (
      <PaperHint isVisible={isVisible} label="Open the menu">
        <Text>Menu</Text>
      </PaperHint>
    );
    const { container, rerender } = render(hint(false));
    const control = screen.getByText('Menu');
    expect(container.textContent).toBe('Menu');
    // With `display: contents` the parent makes no box of its own, so the control is laid out as
    // if it stood there without a hint.
    expect(getComputedStyle(control.parentElement!).display).toBe('contents');
    rerender(hint(true));
    screen.getByText('Open the menu');
    // `toBe` compares identity: a control that was mounted anew when the hint appeared would have
    // the same text and still fail here.
    expect(screen.getByText('Menu')).toBe(control);
  });
});

describe('fade', () => {
  const fade = (props: PaperFadeProps) => (
    <PaperFade {...props}>
      <Text>Loading</Text>
    </PaperFade>
  );
  const opacityOf = (container: Element) => Number(getComputedStyle(container.firstElementChild!).opacity);

  test('content that leaves fades first, and is back at once when it returns', async () => {
    vi.useFakeTimers();
    const { container, rerender } = render(fade({ visible: true }));
    expect([container.textContent, opacityOf(container)]).toEqual(['Loading', 1]);
    // Even with a duration of 0 the content may not vanish at once: it must still be there, partly
    // faded, after 200 ms and be gone after 400 ms.
    rerender(fade({ visible: false, duration: 0 }));
    await passTime(200);
    expect(container.textContent).toBe('Loading');
    expect(opacityOf(container)).toBeLessThan(1);
    await passTime(200);
    expect([container.textContent, opacityOf(container)]).toEqual(['', 0]);
    rerender(fade({ visible: true }));
    expect(container.textContent).toBe('Loading');
    await passTime(400);
    expect(opacityOf(container)).toBe(1);
  });

  test('a first fade waits for its delay, however often its owner draws', async () => {
    vi.useFakeTimers();
    const props = { visible: true, initialFadeIn: true, delay: 1000 };
    const { container, rerender } = render(fade(props));
    // Three rounds of 300 ms end at 900 ms, just short of the delay of 1000 ms. The last check
    // comes at 1400 ms. Had the redraw at 900 ms started the delay again, it would run until 1900
    // ms and the opacity would still be 0.
    for (let drawing = 0; drawing < 3; drawing++) {
      await passTime(300);
      expect(opacityOf(container)).toBe(0);
      rerender(fade(props));
    }
    await passTime(500);
    expect(opacityOf(container)).toBe(1);
  });
});
