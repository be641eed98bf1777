import { useEffect, useState } from 'react';
import { Image } from 'react-native';
import { useSelector } from 'react-redux';
import { getTelvarStyleURL } from '@/chart/engine/chartStyle';
import { perRun } from '@/core/store/holder';
import { platform } from '@/platform';

/** Where a symbol lies in the sheet, in the sheet's pixels. */
export interface SpriteSymbol {
  x: number;
  y: number;
  width: number;
  height: number;
  pixelRatio: number;
}

/** The one picture that holds all symbols of the chart. */
export interface ChartSprite {
  address: string;
  width: number;
  height: number;
  symbols: Partial<Record<string, SpriteSymbol>>;
}

const TIMEOUT = 20_000;

const readJson = async <Content>(address: string): Promise<Content> => {
  const answer = await platform().chartEngine.relay(address, {
    method: 'GET',
    headers: {},
    timeout: TIMEOUT,
  });
  return JSON.parse(await answer.text());
};

const sizeOf = (address: string) =>
  new Promise<[width: number, height: number]>((resolve, reject) => {
    Image.getSize(address, (width, height) => resolve([width, height]), reject);
  });

const load = async (styleAddress: string): Promise<ChartSprite | undefined> => {
  try {
    const { sprite } = await readJson<{ sprite: string }>(styleAddress);
    const address = `${sprite}@2x.png`;
    const [symbols, [width, height]] = await Promise.all([
      readJson<ChartSprite['symbols']>(`${sprite}@2x.json`),
      sizeOf(address),
    ]);
    return { address, width, height, symbols };
  } catch {
    return undefined;
  }
};

/** Of the style that the chart has now: every symbol in a list comes from the same sheet. */
const current = perRun<{ style?: string; sprite?: Promise<ChartSprite | undefined> }>(() => ({}));

const loadOnce = (styleAddress: string) => {
  const held = current();
  if (held.style !== styleAddress || !held.sprite) {
    held.style = styleAddress;
    held.sprite = load(styleAddress).then((sprite) => {
      if (!sprite && held.style === styleAddress) {
        held.sprite = undefined;
      }
      return sprite;
    });
  }
  return held.sprite;
};

/** Nothing until the chart's symbols are there. */
export const useChartSprite = (): ChartSprite | undefined => {
  const styleAddress = useSelector(getTelvarStyleURL);
  const [sprite, setSprite] = useState<ChartSprite>();
  useEffect(() => {
    let isCurrent = true;
    if (styleAddress) {
      loadOnce(styleAddress).then((loaded) => {
        if (isCurrent) {
          setSprite(loaded);
        }
      });
    }
    return () => {
      isCurrent = false;
    };
  }, [styleAddress]);
  return sprite;
};
