import { type ReactNode, type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { Platform } from 'react-native';
import { onTestFinished } from 'vitest';
import { type Position, toRadians } from '@/measures/geodesy';
import { project, TILE_SIZE, unproject } from '@/measures/geodesy/mercator';
import { type Bounds, boundsOf, centerOf, zoomFor } from '../../camera/viewport';

// Plays the package that draws maps on phones, as its native halves have it. What they do unlike a browser, they do here:
// they hear of properties when the task has ended, and of commands at once; they forget none that is left out; layers
// that name a missing one go on waiting for it, also after they were removed.

type Properties = Record<string, unknown>;
interface Padding {
  top: number;
  right: number;
  bottom: number;
  left: number;
}
interface Stop {
  center?: Position;
  bounds?: [number, number, number, number];
  zoom?: number;
  bearing?: number;
  padding?: Padding;
}

/** Of the phone's screen, in points. The map fills it. */
export const SIZE = { width: 390, height: 844 };
const NOTHING: Padding = { top: 0, right: 0, bottom: 0, left: 0 };

interface Drawn {
  id: string;
  /** Not on a chart: only such a layer can be put there. */
  isFree: boolean;
  properties: Properties;
}

/** What an engine has sent, with all that was put onto it since. */
class Chart {
  readonly layers: Drawn[] = [{ id: 'LAND', isFree: false, properties: {} }];
  readonly shapes = new Map<string, unknown>([['tovric-standard', undefined]]);

  placeOf = (id: string) => this.layers.findIndex((layer) => layer.id === id);
  add(layer: Drawn, place = this.layers.length) {
    if (!layer.isFree || this.placeOf(layer.id) >= 0) {
      throw new Error(`Cannot add layer twice: ${layer.id}`);
    }
    this.layers.splice(place, 0, Object.assign(layer, { isFree: false }));
  }
  remove(layer: Drawn) {
    const place = this.placeOf(layer.id);
    if (place >= 0) {
      this.layers.splice(place, 1);
      layer.isFree = true;
    }
  }
}

/** Of each element that stands for a native view, what React has given to it. */
const given = new WeakMap<Element, { kind: string; props: Properties }>();
const propsOf = (element: Element) => given.get(element)?.props ?? {};
const childrenOf = (element: Element): Element[] =>
  [...element.children].flatMap((child) => (given.has(child) ? child : childrenOf(child)));

class Layer {
  private drawn: Drawn | undefined;
  constructor(
    private readonly map: PlayedMap,
    readonly element: Element,
  ) {}

  add() {
    const { chart } = this.map;
    if (!chart) {
      return;
    }
    const { id, beforeId, afterId } = propsOf(this.element);
    const there = chart.layers[chart.placeOf(String(id))];
    const drawn = there ?? { id: String(id), isFree: true, properties: {} };
    this.drawn = drawn;
    this.restyle();
    if (!there) {
      const neighbour = afterId ?? beforeId;
      const put = (place?: number) => {
        if (this.map.chart && this.drawn) {
          this.map.chart.add(this.drawn, place);
          this.map.serveWaiters(this.drawn.id);
        }
      };
      if (neighbour) {
        const besides = () => put((this.map.chart?.placeOf(String(neighbour)) ?? 0) + (afterId ? 1 : 0));
        this.map.waitFor(String(neighbour), besides);
      } else {
        put();
      }
    }
  }
  restyle() {
    const { layout, paint } = propsOf(this.element);
    Object.assign(this.drawn?.properties ?? {}, layout, paint);
  }
  remove() {
    if (this.drawn) {
      this.map.chart?.remove(this.drawn);
    }
    if (!this.map.isAndroid) {
      this.drawn = undefined;
    }
  }
}

class Source {
  private layers: Layer[] = [];
  private waiting: Layer[] | undefined;
  private given: unknown;
  data: unknown;
  constructor(
    private readonly map: PlayedMap,
    readonly element: Element,
  ) {
    this.waiting = childrenOf(element).map((child) => new Layer(map, child));
    this.given = propsOf(element).data;
    this.data = this.given;
  }
  get id() {
    return String(propsOf(this.element).id);
  }

  add() {
    this.map.whenLoaded((chart) => {
      if (!chart.shapes.has(this.id)) {
        chart.shapes.set(this.id, this.data);
      }
      this.layers = this.waiting?.length ? this.waiting : this.layers;
      this.waiting = undefined;
      for (const layer of this.layers) {
        layer.add();
      }
    });
  }
  setData(data: unknown) {
    this.data = data;
    this.map.chart?.shapes.set(this.id, data);
  }
  update() {
    const { data } = propsOf(this.element);
    if (data !== this.given) {
      this.given = data;
      this.setData(data);
    }
    const wanted = childrenOf(this.element);
    const gone = this.layers.filter(({ element }) => !wanted.includes(element));
    for (const layer of gone) {
      layer.remove();
    }
    this.layers = this.layers.filter((layer) => !gone.includes(layer));
    for (const element of wanted) {
      const known = this.layers.find((layer) => layer.element === element);
      if (known) {
        known.restyle();
      } else if (!this.waiting) {
        const layer = new Layer(this.map, element);
        this.layers.push(layer);
        layer.add();
      }
    }
  }
  remove() {
    for (const layer of this.layers) {
      layer.remove();
    }
    if (this.waiting && this.map.isAndroid) {
      this.waiting = [];
    }
    this.map.chart?.shapes.delete(this.id);
  }
}

export class PlayedMap {
  private address: unknown;
  private next: Chart | undefined;
  chart: Chart | undefined;
  private hasLoaded = false;
  private hasFailed = false;
  private inset = NOTHING;
  private readonly parts = new Map<Element, Layer | Source>();
  private readonly waiters = new Map<string, (() => void)[]>();
  private starters: ((chart: Chart) => void)[] = [];
  /** What the package has reported, and React not yet heard. */
  private events: (() => void)[] = [];
  private isTouched = false;
  /** Another finger rests on the sheet. Android then tells that of all touches. */
  isSheetTouched = false;
  /** What moves the chart. A hand does also while the chart glides on. */
  private mover: 'pan' | 'pinch' | 'flight' | undefined;
  /** The package's word for that. */
  private isByHand = false;
  /** Flights last until `arrive`, and are half-way by then. */
  isSlow = false;
  private destination: Position | undefined;
  /** The middle of what the last command has left free. */
  private view = { center: [0, 0] as Position, zoom: 0, bearing: 0, padding: NOTHING };

  constructor(
    readonly element: Element,
    readonly isAndroid: boolean,
    private readonly mix: <Item>(items: Item[]) => Item[],
  ) {}

  /** What React has changed, at the end of its task. */
  hear() {
    const { mapStyle, contentInset } = propsOf(this.element);
    if (mapStyle !== this.address) {
      this.address = mapStyle;
      for (const part of this.parts.values()) {
        if (part instanceof Source) {
          part.remove();
        }
      }
      this.next = new Chart();
      this.chart = undefined;
      this.hasFailed = false;
    }
    this.inset = { ...NOTHING, ...(contentInset as Partial<Padding> | undefined) };
    const wanted = childrenOf(this.element).filter((child) =>
      ['source', 'layer'].includes(given.get(child)?.kind ?? ''),
    );
    for (const [element, part] of this.parts) {
      if (!wanted.includes(element)) {
        this.parts.delete(element);
        part.remove();
        if (!this.isAndroid) {
          this.waiters.clear();
        }
      }
    }
    for (const element of wanted) {
      const known = this.parts.get(element);
      if (known instanceof Source) {
        known.update();
      } else if (known) {
        known.restyle();
      } else {
        const Kind = given.get(element)?.kind === 'source' ? Source : Layer;
        const part = new Kind(this, element);
        this.parts.set(element, part);
        part.add();
      }
    }
  }
  sourceOf = (element: Element) => {
    const part = this.parts.get(element);
    return part instanceof Source ? part : undefined;
  };

  /** What of all that React wants on the chart lacks there, lies elsewhere, or looks as it did before. */
  compare() {
    const { layers, shapes, placeOf } = this.chart ?? new Chart();
    const parts = childrenOf(this.element);
    const sources = parts.filter((part) => given.get(part)?.kind === 'source');
    const wanted = [...parts, ...sources.flatMap(childrenOf)]
      .filter((part) => given.get(part)?.kind === 'layer')
      .map(propsOf);
    const isAstray = ({ id, beforeId, afterId }: Properties) => {
      const [place, neighbour] = [placeOf(String(id)), placeOf(String(beforeId ?? afterId))];
      const between = layers.slice(Math.min(place, neighbour) + 1, Math.max(place, neighbour));
      return (
        neighbour > place === (afterId !== undefined) || between.some((one) => one.id.startsWith('TOP_OF/'))
      );
    };
    const isStale = ({ id, layout, paint }: Properties) => {
      const known = { ...(layout as Properties), ...(paint as Properties) };
      const drawn = layers[placeOf(String(id))]?.properties ?? {};
      return Object.keys(drawn).some((name) => drawn[name] !== known[name]);
    };
    const idsOf = (list: Properties[]) => list.map(({ id }) => id);
    const oldData = [...this.parts.values()].filter(
      (part) => part instanceof Source && shapes.get(part.id) !== part.data,
    );
    return {
      missing: idsOf(wanted.filter(({ id }) => placeOf(String(id)) < 0)),
      astray: idsOf(wanted.filter((layer) => (layer.beforeId ?? layer.afterId) && isAstray(layer))),
      stale: idsOf([...wanted.filter(isStale), ...oldData.map(({ element }) => propsOf(element))]),
    };
  }

  whenLoaded(start: (chart: Chart) => void) {
    if (this.chart) {
      start(this.chart);
    } else {
      this.starters.push(start);
    }
  }
  waitFor(id: string, put: () => void) {
    if (this.chart && this.chart.placeOf(id) >= 0) {
      put();
    } else {
      this.waiters.set(id, [...(this.waiters.get(id) ?? []), put]);
    }
  }
  serveWaiters(id: string) {
    for (const put of this.waiters.get(id) ?? []) {
      put();
    }
    this.waiters.delete(id);
  }

  private report(event: string, details: object = {}) {
    this.events.push(() => {
      const handle = propsOf(this.element)[event];
      if (typeof handle === 'function') {
        handle({ nativeEvent: details });
      }
    });
  }
  /** React hears of what has happened. */
  tell() {
    const events = this.events;
    this.events = [];
    for (const tell of events) {
      tell();
    }
  }

  /** The chart, a tile or a picture can't be had by now. The package asks again by itself. */
  fail() {
    this.hasFailed = true;
    this.report('onDidFailLoadingMap');
  }

  /** The engine has answered, if it was asked. Android brings sources alone, in the order of their hashes, and after a failure none. */
  load() {
    if (!this.next) {
      return;
    }
    this.chart = this.next;
    this.next = undefined;
    const parts = [...this.parts.values()];
    const sources = parts.filter((part) => part instanceof Source);
    const others = parts.filter((part) => part instanceof Layer);
    const brought = this.hasFailed ? [] : this.mix(sources);
    for (const part of this.isAndroid ? brought : [...sources, ...others]) {
      part.add();
    }
    const { starters, chart } = this;
    this.starters = [];
    for (const start of starters) {
      start(chart);
    }
    if (!this.hasLoaded) {
      this.hasLoaded = true;
      const first = childrenOf(this.element).find((child) => given.get(child)?.kind === 'camera');
      this.go((first && propsOf(first).initialViewState) ?? {});
    }
    this.report('onDidFinishLoadingStyle');
    this.report('onDidFinishLoadingMap');
  }

  go({ center, bounds, padding = NOTHING, ...stop }: Stop) {
    if (!this.hasLoaded) {
      return;
    }
    const sides = ['top', 'right', 'bottom', 'left'] as const;
    const room = Object.fromEntries(sides.map((side) => [side, padding[side] + this.inset[side]]));
    const covered = { ...NOTHING, ...room };
    const from = this.view.center;
    this.view = { ...this.view, ...JSON.parse(JSON.stringify(stop)) };
    if (center) {
      this.view = { ...this.view, center, padding: covered };
    } else if (bounds) {
      const [west, south, east, north] = bounds;
      const corners: Bounds = [
        [west, south],
        [east, north],
      ];
      const width = SIZE.width - covered.left - covered.right;
      const height = SIZE.height - covered.top - covered.bottom;
      const zoom = zoomFor(corners, { width, height });
      this.view = { ...this.view, center: centerOf(corners), zoom, padding: covered };
    }
    // A chart that glides has another end by now, but is the hand's to that.
    this.isByHand = this.mover !== undefined && this.isByHand;
    if (this.isSlow) {
      this.reportView('onRegionWillChange');
      this.destination = this.view.center;
      this.view.center = centerOf(boundsOf([from, this.destination]));
      this.reportView('onRegionIsChanging');
      this.mover = 'flight';
    } else {
      this.rest();
    }
  }
  get isMoving() {
    return this.mover !== undefined;
  }
  arrive() {
    if (this.mover === 'flight') {
      this.view.center = this.destination ?? this.view.center;
      this.rest();
    }
  }
  private rest() {
    this.mover = undefined;
    this.reportView('onRegionDidChange');
  }

  /** Where the last command's middle is, how large the earth is, and how it is turned. */
  private get frame() {
    const { zoom, bearing, padding } = this.view;
    return {
      x: (SIZE.width + padding.left - padding.right) / 2,
      y: (SIZE.height + padding.top - padding.bottom) / 2,
      scale: TILE_SIZE * 2 ** zoom,
      sine: Math.sin(toRadians(bearing)),
      cosine: Math.cos(toRadians(bearing)),
    };
  }
  positionAt([x, y]: readonly [number, number]): Position {
    const { scale, sine, cosine, ...middle } = this.frame;
    const [aside, down] = [(x - middle.x) / scale, (y - middle.y) / scale];
    const [east, south] = project(...this.view.center);
    return unproject(east + aside * cosine - down * sine, south + aside * sine + down * cosine);
  }
  pointAt(position: Position): [x: number, y: number] {
    const { scale, sine, cosine, x, y } = this.frame;
    const [there, here] = [project(...position), project(...this.view.center)];
    const [east, south] = [(there[0] - here[0]) * scale, (there[1] - here[1]) * scale];
    return [x + east * cosine + south * sine, y - east * sine + south * cosine];
  }
  private reportView(event: string) {
    const { center, zoom, bearing } = this.view;
    const { width, height } = SIZE;
    const corners = [this.positionAt([0, 0]), this.positionAt([width, 0]), this.positionAt([0, height])];
    const bounds = boundsOf([...corners, this.positionAt([width, height])]).flat();
    // Android's package counts commands among what the user does.
    const userInteraction = this.isByHand || this.isAndroid;
    this.report(event, {
      center,
      zoom,
      bearing,
      pitch: 0,
      bounds,
      userInteraction,
      animated: !this.isByHand,
    });
  }
  /** An iPhone's chart stands still under a finger, and the package tells so only after a pan. */
  touch() {
    if (!this.isTouched && !this.isAndroid && this.mover) {
      if (this.mover === 'pan') {
        this.rest();
      }
      this.mover = undefined;
    }
    this.isTouched = true;
    this.reportTouch('onTouchStart');
  }
  private reportTouch(event: string) {
    if (!this.isSheetTouched || !this.isAndroid) {
      const targets = [...(this.isTouched ? ['map'] : []), ...(this.isSheetTouched ? ['sheet'] : [])];
      this.report(event, { target: 'map', touches: targets.map((target) => ({ target })) });
    }
  }
  /** A hand moves the chart, and turns it. */
  drag(aside: number, down: number, turn = 0, mover: 'pan' | 'pinch' = 'pan') {
    const { x, y } = this.frame;
    this.touch();
    this.mover = mover;
    this.isByHand = true;
    this.reportView('onRegionWillChange');
    this.view = {
      ...this.view,
      center: this.positionAt([x - aside, y - down]),
      bearing: this.view.bearing + turn,
    };
    this.reportView('onRegionIsChanging');
  }
  /** A tap of an unsteady hand. An Android takes that for a drag, though the chart doesn't go along. */
  slip() {
    this.touch();
    if (this.isAndroid) {
      this.isByHand = true;
      this.reportView('onRegionWillChange');
      if (this.mover) {
        this.rest();
      }
    }
    this.lift();
  }
  /** The finger has gone, and the chart glides. */
  lift() {
    this.isTouched = false;
    this.reportTouch('onTouchEnd');
  }
  letGo() {
    this.lift();
    this.rest();
  }
}

interface System {
  isAndroid: boolean;
  /** In which order Android's map brings back what it has. */
  mix?: <Item>(items: Item[]) => Item[];
}
let system: System = { isAndroid: true };
let maps: PlayedMap[] = [];
let isHearing = false;
const faults: unknown[] = [];

const hearLater = () => {
  if (!isHearing) {
    isHearing = true;
    queueMicrotask(() => {
      isHearing = false;
      maps = maps.filter(({ element }) => element.isConnected);
      for (const map of maps) {
        try {
          map.hear();
        } catch (error) {
          faults.push(error);
        }
      }
    });
  }
};

/** The phone on which the next maps are drawn. */
export const playSystem = (played: System) => {
  const { OS } = Platform;
  Object.assign(Platform, { OS: played.isAndroid ? 'android' : 'ios' });
  onTestFinished(() => void Object.assign(Platform, { OS }));
  system = played;
  maps = [];
  faults.length = 0;
  return {
    faults,
    get map() {
      const map = maps.at(-1);
      if (!map) {
        throw new Error('No map is shown');
      }
      return map;
    },
  };
};

interface ViewProps extends Properties {
  children?: ReactNode;
}

/** Stands for a native view, so that the document holds the tree that React would give to the phone. */
const useNative = (kind: string, props: Properties) => {
  const element = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (element.current) {
      given.set(element.current, { kind, props });
    }
    hearLater();
  });
  useLayoutEffect(() => hearLater, []);
  return element;
};
const mapOf = (element: Element | null) => maps.find((map) => element && map.element.contains(element));

const NativeMap = ({ children, ref, ...props }: ViewProps & { ref?: Ref<object> }) => {
  const element = useNative('map', props);
  useLayoutEffect(() => {
    // React repeats this when it shows again what it had hidden.
    if (element.current && !mapOf(element.current)) {
      maps.push(new PlayedMap(element.current, system.isAndroid, system.mix ?? ((items) => items)));
    }
  }, [element]);
  useImperativeHandle(ref, () => ({
    project: async (position: Position) => mapOf(element.current)?.pointAt(position),
    unproject: async (point: [number, number]) => mapOf(element.current)?.positionAt(point),
    queryRenderedFeatures: async () => [],
  }));
  return <div ref={element}>{children}</div>;
};

const Camera = ({ ref, ...props }: Properties & { ref?: Ref<object> }) => {
  const element = useNative('camera', props);
  const go = (stop: Stop) => mapOf(element.current)?.go(stop);
  useImperativeHandle(ref, () => ({
    setStop: go,
    fitBounds: (bounds: Stop['bounds'], options: Stop) => go({ ...options, bounds }),
  }));
  return <div ref={element} />;
};

const NativeSource = ({ children, ref, ...props }: ViewProps & { ref?: Ref<object> }) => {
  const element = useNative('source', { ...props, data: JSON.stringify(props.data) });
  useImperativeHandle(ref, () => ({
    getAnimatableRef: () => ({
      setNativeProps: ({ data }: { data: string }) => {
        const source = element.current && mapOf(element.current)?.sourceOf(element.current);
        source?.setData(data);
      },
    }),
  }));
  return <div ref={element}>{children}</div>;
};

const NativeLayer = (props: Properties) => <div ref={useNative('layer', props)} />;

const nothing = () => {};
export const mapPackage = {
  Map: NativeMap,
  Camera,
  GeoJSONSource: NativeSource,
  RasterSource: NativeSource,
  Layer: NativeLayer,
  Images: () => null,
  LogManager: { onLog: nothing },
  NetworkManager: { setConnected: nothing },
  StaticMapImageManager: { createImage: async () => '' },
  TransformRequestManager: { addUrlSearchParam: nothing },
};
