import type { FeatureCollection } from 'geojson';
import type {
  AddLayerObject,
  FilterSpecification,
  GeoJSONSource,
  Map as GlMap,
  SourceSpecification,
} from 'maplibre-gl';
import { splitStyle } from '../layerStyle';
import type { MapLayerProps } from '../mapRenderer';
import { featureChanges } from './featureChanges';

interface Layer extends MapLayerProps {
  source?: string;
}

interface Shape {
  specification: SourceSpecification;
  data?: FeatureCollection;
}

/**
 * What the application draws over the chart. Screens say what should be there, in any order and whenever they
 * like; after each round the map is brought to that, and again after each new style.
 */
export class Overlay {
  private map: GlMap | undefined;
  private isStyleLoaded = false;
  private isScheduled = false;
  private readonly sources = new Map<string, Shape>();
  /** In the order in which they came; that is the order in which they lie over each other. */
  private readonly layers = new Map<string, Layer>();
  private readonly images = new Map<string, ImageBitmap | HTMLImageElement>();
  private readonly drawn = new Map<string, Layer>();
  private readonly shown = new Map<string, FeatureCollection>();

  attach(map: GlMap) {
    this.map = map;
    map.on('style.load', () => {
      this.isStyleLoaded = true;
      this.drawn.clear();
      this.shown.clear();
      this.update();
    });
  }

  /** The map goes. Its parts go after it, and each of them still says so. */
  detach() {
    this.map = undefined;
  }

  styleWillChange() {
    this.isStyleLoaded = false;
  }

  setSource(id: string, source: Shape) {
    this.sources.set(id, source);
    this.schedule();
  }
  removeSource(id: string) {
    this.sources.delete(id);
    this.schedule();
  }
  setLayer(layer: Layer) {
    this.layers.set(layer.id, layer);
    this.schedule();
  }
  removeLayer(id: string) {
    this.layers.delete(id);
    this.schedule();
  }
  setImage(name: string, image: ImageBitmap | HTMLImageElement) {
    this.images.set(name, image);
    this.schedule();
  }

  /** One round for everything that a drawing of the screen changes. */
  private schedule() {
    if (!this.isScheduled) {
      this.isScheduled = true;
      queueMicrotask(() => {
        this.isScheduled = false;
        this.update();
      });
    }
  }

  private update() {
    const { map } = this;
    if (!map || !this.isStyleLoaded) {
      return;
    }
    for (const [name, image] of this.images) {
      if (!map.hasImage(name)) {
        map.addImage(name, image, { pixelRatio: 2 });
      }
    }
    for (const [id, layer] of this.drawn) {
      const wanted = this.layers.get(id);
      if (!wanted || wanted.source !== layer.source || wanted.type !== layer.type) {
        map.removeLayer(id);
        this.drawn.delete(id);
      }
    }
    this.updateSources(map);
    // A layer may stand beside one that comes later in the order, hence the rounds.
    while (this.addLayers(map) > 0);
  }

  private updateSources(map: GlMap) {
    for (const id of this.shown.keys()) {
      if (!this.sources.has(id)) {
        map.removeSource(id);
        this.shown.delete(id);
      }
    }
    for (const [id, { specification, data }] of this.sources) {
      const source = map.getSource<GeoJSONSource>(id);
      const earlier = this.shown.get(id);
      if (!source) {
        map.addSource(id, data ? { ...specification, type: 'geojson', data } : specification);
      } else if (data && earlier && data !== earlier) {
        const changes = featureChanges(earlier, data);
        if (changes) {
          source.updateData(changes);
        } else {
          source.setData(data);
        }
      }
      this.shown.set(id, data ?? { type: 'FeatureCollection', features: [] });
    }
  }

  private addLayers(map: GlMap): number {
    let added = 0;
    for (const [id, layer] of this.layers) {
      const drawn = this.drawn.get(id);
      if (drawn) {
        if (drawn !== layer) {
          this.restyle(map, drawn, layer);
        }
      } else if (this.canAdd(map, layer)) {
        map.addLayer(specificationOf(layer), this.placeOf(map, layer));
        this.drawn.set(id, layer);
        added += 1;
      }
    }
    return added;
  }

  private canAdd(map: GlMap, { source, aboveLayerID, belowLayerID }: Layer) {
    const neighbour = aboveLayerID ?? belowLayerID;
    return (!source || map.getSource(source)) && (!neighbour || map.getLayer(neighbour));
  }

  /** The layer that it has to be put under. */
  private placeOf(map: GlMap, { aboveLayerID, belowLayerID }: Layer): string | undefined {
    if (!aboveLayerID) {
      return belowLayerID;
    }
    const order = map.getLayersOrder();
    return order[order.indexOf(aboveLayerID) + 1];
  }

  private restyle(map: GlMap, drawn: Layer, layer: Layer) {
    this.drawn.set(layer.id, layer);
    const [earlier, next] = [splitStyle(drawn.style), splitStyle(layer.style)];
    for (const property of new Set([...Object.keys(earlier.paint), ...Object.keys(next.paint)])) {
      if (earlier.paint[property] !== next.paint[property]) {
        map.setPaintProperty(layer.id, property, next.paint[property]);
      }
    }
    for (const property of new Set([...Object.keys(earlier.layout), ...Object.keys(next.layout)])) {
      if (earlier.layout[property] !== next.layout[property]) {
        map.setLayoutProperty(layer.id, property, next.layout[property]);
      }
    }
    if (drawn.filter !== layer.filter) {
      map.setFilter(layer.id, toFilter(layer.filter));
    }
  }
}

const toFilter = (filter: unknown[] | undefined) => filter as FilterSpecification | undefined;

const specificationOf = ({
  id,
  type,
  source,
  sourceLayerID,
  filter,
  minZoomLevel,
  maxZoomLevel,
  style,
}: Layer): AddLayerObject =>
  ({
    id,
    type,
    ...splitStyle(style),
    ...(source && { source }),
    ...(sourceLayerID && { 'source-layer': sourceLayerID }),
    ...(filter && { filter }),
    ...(minZoomLevel !== undefined && { minzoom: minZoomLevel }),
    ...(maxZoomLevel !== undefined && { maxzoom: maxZoomLevel }),
  }) as AddLayerObject;
