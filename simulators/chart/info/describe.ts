/*
 * Turns a chart object into the texts and icons that are shown for it, in the wanted language and
 * unit. Each value passes through `attribute`, which gives a list of one or none, so that
 * spreading the lists leaves out what the object lacks. A light carried by another object becomes
 * a reference of its own.
 */
import { isRecord, isText, type JsonRecord } from '../../http/record';
import { zoneName } from '../settings/protectedAreas';
import { type Language, textOf } from '../settings/texts';

type Attribute = { key: string; value: string } | { ic_name: string; ic_off_x?: number; ic_off_y?: number };

const FEET = 3.280_84;

/**
 * Gives false for anything but a number, which `attribute` then drops. Only feet are made whole: 2
 * m is 6.56 ft, so a height reads 7 ft, but a depth, passed with `Math.floor`, reads 6 ft and
 * never promises more water than there is.
 */
const length = (metres: unknown, isInFeet: boolean, toWhole = Math.round) =>
  typeof metres === 'number' && (isInFeet ? `${toWhole(metres * FEET)} ft` : `${metres} m`);

/** Where the flare of a light belongs beside the mark that carries it. */
const FLARE = { ic_name: 'flare', ic_off_x: 6, ic_off_y: -8 };

/** What the quick answer said of an object, in words. */
export const describeObject = (object: JsonRecord, language: Language, isInFeet: boolean) => {
  const text = (key: string) => textOf(key, language);
  const attribute = (key: string, value: unknown): Attribute[] =>
    isText(value) && value ? [{ key: text(key), value }] : [];

  const kind = text(String(object.kind));
  const side = isText(object.side) ? text(object.side) : undefined;
  const light = isRecord(object.light) ? object.light : undefined;
  const ofLight = light
    ? [
        ...attribute('character', light.character),
        ...attribute('height', length(light.height, isInFeet)),
        ...attribute('range', `${light.range} M`),
      ]
    : [];
  // An object that is itself a light lists these attributes as its own, and so gets no reference.
  const isLight = object.kind === 'LIGHTS';
  return {
    fid: object.fid,
    geometry: object.geometry,
    description: side ? `${kind}, ${side.toLowerCase()}` : kind,
    category_description: kind,
    attributes: [
      { ic_name: String(object.symbol) },
      ...attribute('name', object.name),
      ...attribute('depth', length(object.depth, isInFeet, Math.floor)),
      ...attribute('rule', isText(object.zone) && zoneName(object.zone)),
      ...(isLight ? ofLight : []),
    ],
    references:
      light && !isLight
        ? [
            {
              description: text('LIGHTS'),
              category_description: text('LIGHTS'),
              attributes: [FLARE, ...ofLight],
            },
          ]
        : [],
  };
};
