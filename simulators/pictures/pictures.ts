/*
 * Turns a file name into a PNG response: the name is split into subject and number, the scene for
 * them is painted stroke by stroke, and the encoded file goes through a cache keyed by the name.
 */
import CanvasKitInit, { type CanvasKit } from 'canvaskit-wasm';
import { Cache } from '../chart/geometry/cache';
import { HEIGHT, SUBJECTS, type Subject, sceneOf, WIDTH } from './scenes';

let loading: Promise<CanvasKit> | undefined;

const draw = async (subject: Subject, number: number): Promise<Uint8Array> => {
  // The promise is kept, not the kit, so drawings that start together share one load.
  loading ??= CanvasKitInit();
  const kit = await loading;
  const surface = kit.MakeSurface(WIDTH, HEIGHT);
  if (!surface) throw new Error('there is nothing to draw on');
  const paint = new kit.Paint();
  paint.setAntiAlias(true);
  for (const { outline, colour } of sceneOf(subject, number)) {
    const path = kit.Path.MakeFromSVGString(outline);
    if (!path) throw new Error(`no outline can be read from ${outline}`);
    paint.setColor(kit.parseColorString(colour));
    surface.getCanvas().drawPath(path, paint);
    // CanvasKit's objects live in WebAssembly memory, which the garbage collector does not free.
    path.delete();
  }
  const image = surface.makeImageSnapshot();
  const file = image.encodeToBytes();
  for (const used of [image, paint, surface]) {
    used.delete();
  }
  return file ?? new Uint8Array();
};

const drawn = new Cache<Uint8Array>(64);

export const pictureName = (subject: Subject, number: number) => `${subject}-${number}.png`;

/** The drawing of that name. Places have no photographers here. */
export const pictureOf = async (name: string): Promise<Response | undefined> => {
  // A name that does not match leaves `word` undefined, so no subject is found. "bay-7.png" gives
  // "bay" and "7".
  const [, word, number] = /^([a-z]+)-(\d{1,9})\.png$/.exec(name) ?? [];
  const subject = SUBJECTS.find((known) => known === word);
  if (!subject) {
    return undefined;
  }
  const file = await drawn.get(name, () => draw(subject, Number(number)));
  return new Response(Buffer.from(file), {
    headers: { 'content-type': 'image/png', 'cache-control': 'max-age=86400' },
  });
};
