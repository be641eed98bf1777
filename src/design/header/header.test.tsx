/*
 * Renders the two headers into a DOM under fixed safe-area insets, then checks them by role, by
 * click and by computed style. Layout is judged from style values, since no real measuring takes
 * place: rows are recognised by their heights and the right end by its minimum width. Changing
 * those numbers in the components means changing them here as well.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { setLocale } from '@/i18n/texts';
import { GorlinText } from '../text/GorlinText';
import { GorlinBottomSheetHeader, type GorlinBottomSheetHeaderProps } from './GorlinBottomSheetHeader';
import { GorlinHeader, type GorlinHeaderProps } from './GorlinHeader';

beforeEach(() => setLocale('en'));

/**
 * The insets differ on each side, so a header that mixes up two sides fails instead of passing by
 * chance.
 */
const onPhone = (header: ReactElement) => (
  <SafeAreaInsetsContext.Provider value={{ top: 47, left: 5, right: 6, bottom: 34 }}>
    {header}
  </SafeAreaInsetsContext.Provider>
);

/** The row of a header in which something stands: its height and what stays free at its top. */
const rowOf = (element: Element | null): string[] | undefined => {
  // Climbing past the root, or starting from an element that wasn't found, ends here. An absent
  // title therefore compares as undefined.
  if (!element) return undefined;
  const { height, paddingTop } = getComputedStyle(element);
  return height === '72px' || height === '64px' ? [height, paddingTop] : rowOf(element.parentElement);
};

describe('screen header', () => {
  // The third value is the height and top padding of the title's row, the fourth the top padding
  // of the buttons' row. Expanded, the title gets the 64px row without padding, while the buttons
  // stay in the 72px row, lowered by 20px.
  test.each<[string, GorlinHeaderProps, title: string[] | undefined, free: string]>([
    ['a title stands beside the buttons', { title: 'Tides' }, ['72px', '0px'], '0px'],
    ['expanded, it moves below them', { title: 'Tides', expanded: true }, ['64px', '0px'], '20px'],
    [
      'a large header keeps it beside them',
      { title: 'Tides', expanded: true, isLargeSize: true },
      ['72px', '20px'],
      '20px',
    ],
    ['without a title there is no row for one', { title: '', expanded: true }, undefined, '20px'],
  ])('%s', (_name, props, title, free) => {
    render(onPhone(<GorlinHeader {...props} backAction={() => {}} />));
    // The query form returns null for a missing heading where the get form would throw, which the
    // case without a title needs.
    expect(rowOf(screen.queryByRole('heading'))).toEqual(title);
    expect(rowOf(screen.getByRole('button'))).toEqual(['72px', free]);
  });

  test('its buttons go back and close, and going back comes before a decoration', () => {
    const backAction = vi.fn();
    const closeAction = vi.fn();
    render(
      onPhone(
        <GorlinHeader
          title="Route"
          nonInteractiveIcon="volume-mute"
          backAction={backAction}
          extraActions={<GorlinText>Save</GorlinText>}
          closeAction={closeAction}
        />,
      ),
    );
    fireEvent.click(screen.getByRole('button', { name: 'Back' }));
    expect([backAction.mock.calls.length, closeAction.mock.calls.length]).toEqual([1, 0]);
    fireEvent.click(screen.getByRole('button', { name: 'Close' }));
    expect(closeAction).toHaveBeenCalledTimes(1);
    // The decoration is an SVG drawing, so none may be present while there is a back action. The
    // check spans the whole document, and so also relies on the button icons being glyphs.
    expect(document.querySelector('svg')).toBeNull();
    expect(getComputedStyle(screen.getByText('Save').parentElement!).minWidth).toBe('104px');
  });

  test.each([
    ['with a button', () => {}],
    ['without one', undefined],
  ])('a title keeps clear of the right end, %s', (_name, closeAction) => {
    render(onPhone(<GorlinHeader title="Route" closeAction={closeAction} />));
    // From the heading up: the title block, then the leading part of the row. Its next sibling is
    // the right end, whose minimum width holds even when it is empty.
    const leading = screen.getByRole('heading').parentElement!.parentElement!;
    expect(getComputedStyle(leading.nextElementSibling!).minWidth).toBe('80px');
  });

  test('it stays clear of the status bar and of the corners, unless told otherwise', () => {
    const { container, rerender } = render(onPhone(<GorlinHeader title="Route" />));
    // Reads the styles afresh at each call, so the same function serves before and after the
    // rerender. The outer element carries the shadow, its first child the insets.
    const look = () => {
      const bar = container.firstElementChild!;
      const { paddingTop, paddingLeft, paddingRight, paddingBottom } = getComputedStyle(
        bar.firstElementChild!,
      );
      return {
        insets: [paddingTop, paddingLeft, paddingRight, paddingBottom],
        hasShadow: getComputedStyle(bar).boxShadow !== '',
      };
    };
    expect(look()).toEqual({ insets: ['47px', '5px', '6px', '0px'], hasShadow: true });
    rerender(onPhone(<GorlinHeader title="Route" ignoreSafeArea useShadow={false} />));
    expect(look()).toEqual({ insets: ['0px', '0px', '0px', '0px'], hasShadow: false });
  });
});

describe('bottom-sheet header', () => {
  test.each<[GorlinBottomSheetHeaderProps, shown: string[], button: string]>([
    [{ titleSecondRow: '11° E', caption: 'Waypoint' }, ['11° E'], 'Back'],
    [{ caption: 'Waypoint', leftButtonIconType: 'collapse' }, ['Waypoint'], 'Hide'],
  ])('%j', (props, shown, button) => {
    const leftButtonAction = vi.fn();
    render(onPhone(<GorlinBottomSheetHeader title="58° N" {...props} leftButtonAction={leftButtonAction} />));
    expect(['11° E', 'Waypoint'].filter((text) => screen.queryByText(text))).toEqual(shown);
    // Always there, also without anything to call.
    fireEvent.click(screen.getByRole('button', { name: 'Close' }));
    // Closing without a close action must do nothing, and above all must not fall through to the
    // left button's action.
    expect(leftButtonAction).not.toHaveBeenCalled();
    fireEvent.click(screen.getByRole('button', { name: button }));
    expect(leftButtonAction).toHaveBeenCalledTimes(1);
  });
});
