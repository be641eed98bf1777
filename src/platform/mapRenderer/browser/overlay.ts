import type { FeatureCollection } from 'geojson';
import type { GeoJSONSource, Map as GlMap, SourceSpecification, StyleSpecification } from 'maplibre-gl';
import type { MapImagesProps } from '../mapRenderer';
import { carryOver } from './carryOver';
import { featureChanges } from './featureChanges';
import { type Layer, restyleLayer, specificationOf } from './layers';
import { pictureAt, pictureAtOnce } from './pictures';
import { moveTiles } from './tiles';

export interface Source {
  specification: SourceSpecification;
  /** Of a source that is ours from the first feature to the last. */
  data?: FeatureCollection;
}

/** What a layer has from its beginning to its end: where it changes, another layer takes its place. */
const FIXED = ['source', 'sourceLayerID', 'type', 'aboveLayerID', 'belowLayerID'] as const;

/** To judge one layer, the renderer would write out the whole chart: dozens of times before its first picture. */
const UNCHECKED = { validate: false };

const NOTHING = { width: 1, height: 1, data: new Uint8Array(4) };

/**
 * What the application draws over the chart. Screens say what should be there, in any order and whenever they
 * like; after each round the map is brought to that.
 */
export class Overlay {
  private map: GlMap | undefined;
  private isStyleLoaded = false;
  private isScheduled = false;
  private readonly wanted = {
    sources: new Map<string, Source>(),
    /** In the order in which they came; that is the order in which they lie over each other. */
    layers: new Map<string, Layer>(),
  };
  private images: MapImagesProps['images'] = {};
  private readonly drawn = { sources: new Map<string, Source>(), layers: new Map<string, Layer>() };

  attach(map: GlMap) {
    this.map = map;
    const wait = () => {
      this.isStyleLoaded = false;
    };
    map.on('styledataloading', wait);
    // A phone's browser may take the drawing surface away. The chart has no style until that is back.
    map.on('webglcontextlost', wait);
    map.on('styleimagemissing', ({ id }) => this.addImage(map, id));
    map.once('idle', () => this.fetchImages());
    map.on('style.load', () => {
      this.isStyleLoaded = true;
      this.forget((id) => !map.getLayer(id), this.drawn.layers);
      this.forget((id) => !map.getSource(id), this.drawn.sources);
      this.update();
    });
  }

  /** The map goes. Its parts go after it, and each of them still says so. */
  detach() {
    this.map = undefined;
  }

  /** For a chart that takes the place of the one under all this. */
  readonly ontoChart = (shown: StyleSpecification | undefined, next: StyleSpecification) =>
    carryOver(shown, next, this.drawn);

  setSource(id: string, source: Source) {
    this.wanted.sources.set(id, source);
    this.schedule();
  }
  removeSource(id: string) {
    this.wanted.sources.delete(id);
    this.schedule();
  }
  setLayer(layer: Layer) {
    this.wanted.layers.set(layer.id, layer);
    this.schedule();
  }
  removeLayer(id: string) {
    this.wanted.layers.delete(id);
    this.schedule();
  }
  setImages(images: MapImagesProps['images']) {
    this.images = images;
  }

  /** Brings all of them ahead: on board, a layer may ask when the internet is out of reach. */
  private fetchImages() {
    for (const address of Object.values(this.images)) {
      pictureAt(String(address));
    }
  }

  private addImage(map: GlMap, name: string) {
    const address = this.images[name];
    if (address === undefined) {
      return;
    }
    const options = { pixelRatio: 2 };
    const there = pictureAtOnce(String(address));
    if (there) {
      map.addImage(name, there, options);
      return;
    }
    // The renderer complains of pictures that aren't there at once.
    map.addImage(name, NOTHING);
    pictureAt(String(address)).then((picture) => {
      const show = () => {
        if (this.map === map && map.style && map.hasImage(name)) {
          map.removeImage(name);
          map.addImage(name, picture, options);
        }
      };
      if (map.style) {
        show();
      } else {
        map.once('webglcontextrestored', show);
      }
    });
  }

  private forget(isGone: (id: string) => boolean, drawn: Map<string, unknown>) {
    for (const id of [...drawn.keys()].filter(isGone)) {
      drawn.delete(id);
    }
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
    this.removeLayers(map);
    this.updateSources(map);
    // A layer may stand beside one that comes later in the order, hence the rounds.
    while (this.addLayers(map));
  }

  private removeLayers(map: GlMap) {
    for (const [id, layer] of this.drawn.layers) {
      const wanted = this.wanted.layers.get(id);
      if (!wanted || FIXED.some((property) => wanted[property] !== layer[property])) {
        map.removeLayer(id);
        this.drawn.layers.delete(id);
      }
    }
  }

  private updateSources(map: GlMap) {
    for (const id of this.drawn.sources.keys()) {
      if (!this.wanted.sources.has(id)) {
        map.removeSource(id);
        this.drawn.sources.delete(id);
      }
    }
    for (const [id, source] of this.wanted.sources) {
      const drawn = this.drawn.sources.get(id);
      if (!drawn) {
        map.style.addSource(id, source.specification, UNCHECKED);
      } else if (drawn !== source) {
        this.updateSource(map, id, drawn, source);
      }
      this.drawn.sources.set(id, source);
    }
  }

  private updateSource(map: GlMap, id: string, drawn: Source, { specification, data }: Source) {
    if (data && drawn.data && data !== drawn.data) {
      const shapes = map.getSource<GeoJSONSource>(id);
      const changes = featureChanges(drawn.data, data);
      if (changes) {
        shapes?.updateData(changes);
      } else {
        shapes?.setData(data);
      }
    } else {
      moveTiles(map, id, specification);
    }
  }

  private addLayers(map: GlMap): boolean {
    let hasAdded = false;
    for (const [id, layer] of this.wanted.layers) {
      const drawn = this.drawn.layers.get(id);
      if (drawn) {
        restyleLayer(map, drawn, layer);
        this.drawn.layers.set(id, layer);
      } else if (this.canAdd(map, layer)) {
        const place = this.placeOf(map, layer);
        map.style.addLayer(specificationOf(layer), place, UNCHECKED);
        // Of this the map hears by itself, and draws.
        map.moveLayer(id, place);
        this.drawn.layers.set(id, layer);
        hasAdded = true;
      }
    }
    return hasAdded;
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
}
