import { useEffect, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { mapEvents } from '@/chart/mapEvents';
import type { RootMode } from '@/chart/modes/rootModes';
import { type RouteLegsGroup, RouteLegsGroupType } from '../../legsGroups';
import { RouteLegStatus } from '../../route';
import { ACTIONS_HEIGHT, ROW_HEIGHT, WARNING_HEIGHT } from './rowLayout';

// A route may have thousands of legs. Those far out of view aren't drawn: an empty box keeps the room of neighbours.

/** A route of so many legs is drawn whole. */
const FEW = 50;
/** So many legs come and go together. */
const PART = 10;
/** Points by which the sheet is scrolled before somebody looks again. */
const STEP = 10 * ROW_HEIGHT;

/** With the point at its end, and the first one with that at its beginning. */
const reckonHeight = ({ type, legs }: RouteLegsGroup, isFirst: boolean, isSummaryViewOnly: boolean) => {
  const points = (isFirst ? 2 : 1) * ROW_HEIGHT;
  if (isSummaryViewOnly) {
    return points;
  }
  if (type === RouteLegsGroupType.AutoError) {
    return points + ROW_HEIGHT + ACTIONS_HEIGHT;
  }
  const isShallow = legs.some(({ status }) => status === RouteLegStatus.Danger);
  return points + ROW_HEIGHT + (isShallow ? WARNING_HEIGHT : 0);
};

export interface LegsPart {
  /** The first leg of the part, and the one after its last. */
  from: number;
  to: number;
  height: number;
  isDrawn: boolean;
}

interface Sheet {
  /** Of the sheet that is scrolled. */
  rootMode: RootMode;
  /** The points alone, to read. */
  isSummaryViewOnly?: boolean;
}

/** Where each leg stands in the sheet, and which of them are drawn: those within a screen or so of what is seen. */
export const useLegsInView = (
  groups: readonly RouteLegsGroup[],
  { rootMode, isSummaryViewOnly = false }: Sheet,
) => {
  const screen = useWindowDimensions().height;
  const [position, setPosition] = useState<number>();
  const scrolled = position ?? 0;
  /** So far beyond what is seen, which comes first, and alone. What stands above the legs in the sheet is less. */
  const reach = position === undefined ? 0 : screen + STEP;
  /** Of what has been drawn. The leg that the keyboard has reached stays: where it went, nothing would hear the next key. */
  const [known] = useState(() => ({ top: 0, heights: new WeakMap<RouteLegsGroup, number>(), focusedId: '' }));
  // Neither waits as a transition: while the depths of a long route arrive, the store changes too often for one to end.
  useEffect(() => {
    const timer = setTimeout(() => setPosition((now = 0) => now));
    return () => clearTimeout(timer);
  }, []);
  useEffect(() => {
    let last: number | undefined;
    const { remove } = mapEvents.addListener('onSheetScrolled', (sheet) => {
      const next = Math.floor(sheet.y / STEP) * STEP;
      if (sheet.rootMode === rootMode && next !== last) {
        last = next;
        setPosition(next);
      }
    });
    return () => {
      remove();
    };
  }, [rootMode]);

  const places: number[] = [];
  let end = known.top;
  for (const [index, group] of groups.entries()) {
    places.push(end);
    end += known.heights.get(group) ?? reckonHeight(group, index === 0, isSummaryViewOnly);
  }
  const parts = Array.from({ length: Math.ceil(groups.length / PART) }, (_, index): LegsPart => {
    const from = index * PART;
    const to = Math.min(from + PART, groups.length);
    const [top = end, bottom = end] = [places[from], places[to]];
    const isInView = groups.length <= FEW || (bottom > scrolled - reach && top <= scrolled + screen + reach);
    const isDrawn = isInView || groups.slice(from, to).some(({ groupId }) => groupId === known.focusedId);
    return { from, to, height: bottom - top, isDrawn };
  });
  const measure = (index: number, top: number, height: number) => {
    const group = groups[index];
    if (group) {
      known.heights.set(group, height);
    }
    if (index === 0) {
      known.top = top;
    }
  };
  const keepFocused = (groupId: string) => {
    known.focusedId = groupId;
  };
  return { places, parts, measure, keepFocused };
};
