/** One native view, as React Native's renderer makes it. Every change makes a new one. */
export interface View {
  tag: number;
  name: string;
  props: Record<string, unknown>;
  /** React's own record of it, by which it takes events. */
  instance: object;
  children: View[];
}
type Props = Record<string, unknown>;
type HandleEvent = (instance: object, event: string, details: object) => void;

/**
 * Stands in for every layout: each view is told that it fills this whole frame, so positions and
 * sizes say nothing about where one view lies against another.
 */
const FRAME = { x: 0, y: 0, width: 390, height: 844 };
const INSETS = { top: 24, left: 0, right: 0, bottom: 16 };
const MAP = { center: [10.6, 59.7], zoom: 11, bearing: 0, pitch: 0, bounds: [10.4, 59.6, 10.8, 59.8] };

/** What the system tells a view once it stands on the screen. */
const FIRST_EVENTS: Record<string, [event: string, details: object][]> = {
  RNCSafeAreaProvider: [['topInsetsChange', { insets: INSETS, frame: FRAME }]],
  MLRNAndroidTextureMapView: [
    ['topDidFinishLoadingMap', {}],
    ['topRegionDidChange', { ...MAP, animated: false, userInteraction: false }],
  ],
};

/** Where the map shows a point of it. */
const unproject = (_map: number, [x = 0, y = 0]: number[]) => {
  // Scales linearly over the frame, with y growing southward. The middle of the screen, x 195 and
  // y 422, gives 10.4 + 0.4 * 195 / 390 = 10.6 and 59.8 - 0.2 * 422 / 844 = 59.7, which is the
  // center in MAP.
  const [west = 0, south = 0, east = 0, north = 0] = MAP.bounds;
  return [west + ((east - west) * x) / FRAME.width, north - ((north - south) * y) / FRAME.height];
};

const measured = (_view: View, tell: (...frame: number[]) => void) =>
  tell(FRAME.x, FRAME.y, FRAME.width, FRAME.height, 0, 0);
/** Counts from below the status bar, though the application is drawn behind it. */
const measuredInWindow = (_view: View, tell: (...frame: number[]) => void) =>
  tell(FRAME.x, FRAME.y - INSETS.top, FRAME.width, FRAME.height);

/** Plays the native half of React Native's renderer: it keeps the tree that would be drawn. */
export const createScreen = (later: (work: () => void) => void) => {
  // Does nothing until the renderer registers its own handler, so an early event is lost rather
  // than thrown.
  let handle: HandleEvent = () => {};
  let roots: View[] = [];
  // Tags outlive the view objects, which are replaced on every change. Without this set each
  // commit would send the first events again.
  const mounted = new Set<number>();
  /** By the tag of a map. */
  const charts = new Map<number, unknown>();

  // Goes through later, so that no event reaches the handler in the midst of a commit, and reads
  // handle when the work runs.
  const send = (view: View, event: string, details: object) =>
    later(() => handle(view.instance, event, details));
  // Runs over the whole tree on each commit, parents before children, and sends events just for
  // what is new.
  const mount = (view: View) => {
    // A view without a mapStyle compares undefined with undefined and gets nothing. Styles are
    // compared by identity, so a new object counts as a new style.
    if (view.props.mapStyle !== charts.get(view.tag)) {
      charts.set(view.tag, view.props.mapStyle);
      send(view, 'topDidFinishLoadingStyle', {});
    }
    if (!mounted.has(view.tag)) {
      mounted.add(view.tag);
      if (view.props.onLayout) {
        send(view, 'topLayout', { layout: FRAME, target: view.tag });
      }
      for (const [event, details] of FIRST_EVENTS[view.name] ?? []) {
        send(view, event, details);
      }
    }
    view.children.forEach(mount);
  };

  const manager = {
    createNode: (tag: number, name: string, _root: number, props: Props | null, instance: object): View => ({
      tag,
      name,
      props: props ?? {},
      instance,
      children: [],
    }),
    cloneNode: (view: View): View => ({ ...view }),
    cloneNodeWithNewChildren: (view: View, children: View[] = []): View => ({ ...view, children }),
    // The renderer hands over the props that differ, so they are laid over the old ones; replacing
    // them would lose the rest.
    cloneNodeWithNewProps: (view: View, props: Props): View => ({
      ...view,
      props: { ...view.props, ...props },
    }),
    // Starts without children, since the renderer appends them afterwards.
    cloneNodeWithNewChildrenAndProps: (view: View, props: Props): View => ({
      ...view,
      children: [],
      props: { ...view.props, ...props },
    }),
    createChildSet: (): View[] => [],
    appendChild: (view: View, child: View) => {
      view.children.push(child);
      return view;
    },
    appendChildToSet: (set: View[], child: View) => set.push(child),
    // The set becomes the whole tree, whichever root it was meant for, and queries see it from
    // here on.
    completeRoot: (_root: number, set: View[]) => {
      roots = set;
      set.forEach(mount);
    },
    registerEventHandler: (handler: HandleEvent) => {
      handle = handler;
    },
    measure: measured,
    measureInWindow: measuredInWindow,
    getBoundingClientRect: () => [FRAME.x, FRAME.y, FRAME.width, FRAME.height],
    configureNextLayoutAnimation() {},
    dispatchCommand() {},
    sendAccessibilityEvent() {},
    setIsJSResponder() {},
    setNativeProps() {},
    unstable_DefaultEventPriority: 32,
    unstable_DiscreteEventPriority: 2,
    unstable_ContinuousEventPriority: 8,
    unstable_IdleEventPriority: 268435456,
    unstable_getCurrentEventPriority: () => 32,
  };

  /** Each view with those that it stands in, the nearest first. */
  const all = () => {
    // Gives one list for each view, parents first. For A holding B holding C: [A], [B, A], [C, B,
    // A].
    const walk = (view: View, within: View[]): View[][] => [
      [view, ...within],
      ...view.children.flatMap((child) => walk(child, [view, ...within])),
    ];
    return roots.flatMap((view) => walk(view, []));
  };
  // The last match in tree order wins, so of several views with the same text the one drawn latest
  // is taken.
  const find = (what: string) =>
    all().findLast(([view]) =>
      [view?.props.testID, view?.props.text, view?.props.accessibilityLabel].includes(what),
    );

  return {
    manager,
    answers: {
      MLRNMapViewModule: { unproject },
      NativeDOMCxx: {
        linkRootNode: () => ({}),
        getBoundingClientRect: manager.getBoundingClientRect,
        measure: measured,
        measureInWindow: measuredInWindow,
      },
    },
    has: (what: string) => find(what) !== undefined,
    /** The names of those that are so, judged with the views that they stand in. */
    those: (isSo: (view: View, within: readonly View[]) => boolean) =>
      all().flatMap(([view, ...within]) => (view && isSo(view, within) ? [view.name] : [])),
    texts: () => all().flatMap(([view]) => (typeof view?.props.text === 'string' ? [view.props.text] : [])),
    press(what: string) {
      const [view, ...within] = find(what) ?? [];
      // Views below the one found, known by having it among those they stand in. With nothing
      // found this stays empty.
      const inside = all().flatMap(([inner, ...outer]) =>
        inner && outer.some((one) => one === view) ? [inner] : [],
      );
      // Tries the view itself, then what it contains, then its surroundings from the nearest
      // outward, so a press on a label reaches the button around it.
      const pressable = [...(view ? [view] : []), ...inside, ...within].find(({ props }) => props.onClick);
      if (!pressable) {
        throw new Error(`Nothing takes a press on ${what}`);
      }
      // Calls the handler at once, unlike send, so the press has been handled when this returns.
      handle(pressable.instance, 'topClick', {});
    },
    type(what: string, text: string) {
      const [field] = find(what) ?? [];
      if (!field) {
        throw new Error(`There is no field ${what}`);
      }
      // Focus comes before the change, as on a device where a field is entered before it is typed
      // in.
      handle(field.instance, 'topFocus', { target: field.tag });
      handle(field.instance, 'topChange', { text, eventCount: 1, target: field.tag });
    },
  };
};
