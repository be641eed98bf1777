/** Milliseconds. There are many pictures, and the internet may be away for days. */
const PAUSE = 15_000;

const asked = new Map<string, Promise<HTMLImageElement>>();
const here = new Map<string, HTMLImageElement>();

const fetchPicture = (address: string) =>
  new Promise<HTMLImageElement>((resolve) => {
    const picture = new Image();
    picture.crossOrigin = 'anonymous';
    picture.onload = () => {
      here.set(address, picture);
      resolve(picture);
    };
    picture.onerror = () => {
      setTimeout(() => {
        picture.src = address;
      }, PAUSE);
    };
    picture.src = address;
  });

/** Fetched once, and tried again for as long as the network is away. */
export const pictureAt = (address: string): Promise<HTMLImageElement> => {
  const picture = asked.get(address) ?? fetchPicture(address);
  asked.set(address, picture);
  return picture;
};

export const pictureAtOnce = (address: string) => here.get(address);
