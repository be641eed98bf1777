import { getDocument, type PDFDocumentProxy } from 'pdfjs-dist/legacy/build/pdf.mjs';
// Puts itself where the other module looks for it: a page of a file can't start a worker.
import 'pdfjs-dist/legacy/build/pdf.worker.mjs';

/** Only this way may a page that is a file read another one. */
const read = (address: string) =>
  new Promise<ArrayBuffer>((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open('GET', address);
    request.responseType = 'arraybuffer';
    request.onload = () => resolve(request.response);
    request.onerror = reject;
    request.send();
  });

/** As sharp as the screen, and twice that for whoever looks closer. */
const SHARPNESS = 2 * Math.min(window.devicePixelRatio, 2);

const draw = async (document_: PDFDocumentProxy, number: number, canvas: HTMLCanvasElement) => {
  const page = await document_.getPage(number);
  const { width } = page.getViewport({ scale: 1 });
  const viewport = page.getViewport({ scale: (canvas.clientWidth * SHARPNESS) / width });
  canvas.width = viewport.width;
  canvas.height = viewport.height;
  await page.render({ canvas, viewport }).promise;
};

/** Draws the document that the address names behind its "#". Pages come as they are scrolled to, and go again. */
const show = async () => {
  const address = decodeURIComponent(location.hash.slice(1));
  const document_ = await getDocument({ data: await read(address) }).promise;
  const { width, height } = (await document_.getPage(1)).getViewport({ scale: 1 });
  const numbers = new Map<Element, number>();
  const watch = new IntersectionObserver(
    (entries) => {
      for (const { target, isIntersecting } of entries) {
        const canvas = target as HTMLCanvasElement;
        if (isIntersecting) {
          draw(document_, numbers.get(canvas) ?? 1, canvas);
        } else {
          canvas.width = 0;
        }
      }
    },
    { rootMargin: '100%' },
  );
  for (let number = 1; number <= document_.numPages; number += 1) {
    const canvas = document.createElement('canvas');
    canvas.style.aspectRatio = `${width} / ${height}`;
    numbers.set(canvas, number);
    document.body.append(canvas);
    watch.observe(canvas);
  }
};

show().catch(() => {
  document.body.textContent = 'This document can’t be shown.';
});
