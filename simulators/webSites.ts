/*
 * Plays the web sites around the app: brand pages, newsletter forms, documents and videos. What is
 * posted in a form goes into the `forms` of the cloud that the caller hands in, where others can
 * read it. The other answers keep no state and follow from the address alone, with titles made
 * from its last part.
 */
import type { Cloud } from './cloud/cloud';
import { html, page } from './http/page';
import { isRecord } from './http/record';
import { refuse } from './http/refusal';
import { get, type Handler, post, serve } from './http/routes';
import { pictureName, pictureOf } from './pictures/pictures';

const titleOf = (path: string) => {
  // "/files/quick_start-guide.pdf" becomes "Quick start guide pdf". A last part made of separators
  // alone is blank after trimming, which `||` catches as well as a missing one.
  const words =
    path
      .split('/')
      .filter(Boolean)
      .at(-1)
      ?.replaceAll(/[-_.]+/g, ' ')
      .trim() || 'Welcome';
  return words.charAt(0).toUpperCase() + words.slice(1);
};

/**
 * Text that can't be parsed becomes undefined, which the caller refuses in the same way as JSON
 * that is no record.
 */
const jsonOf = (text: string): unknown => {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
};

/**
 * The brands' web sites: a page for every path, which says whose it would be. Each takes what the owner of a new device
 * has filled in.
 */
export const webSites = ({ forms }: Cloud): Handler =>
  serve([
    post('/:site/Exponea/SendPostedFormData', ({ path, url }) => {
      const fields = jsonOf(url.searchParams.get('jsonString') ?? '');
      // The fields are checked while the entry is being built, so a refused form is never added to
      // the list.
      forms.push({ path, fields: isRecord(fields) ? fields : refuse('VALIDATION') });
      return Response.json({});
    }),
    get('/*path', ({ path }) =>
      page(titleOf(path), html`<p>Here you would read https:/${decodeURI(path)}</p>`),
    ),
  ]);

/** Takes the same for the makers' newsletters. */
export const newsletterForms = ({ forms }: Cloud): Handler =>
  serve([
    post('/forms/h/:form', async ({ path, request }) => {
      // Of fields that share a name, the last one is kept.
      forms.push({ path, fields: Object.fromEntries(new URLSearchParams(await request.text())) });
      return page('Thank you', html`<p>We have it.</p>`);
    }),
  ]);

/** A document of one page, with its name on it. */
const pdf = (title: string) => {
  // Brackets and backslashes have a meaning inside a PDF string and would end or change it, so
  // they become spaces.
  const text = `BT /F1 24 Tf 72 720 Td (${title.replaceAll(/[()\\]/g, ' ')}) Tj ET`;
  // The position in this list is the object's number: "4 0 R" means the fourth entry. Moving one
  // means changing every reference to it.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((content, index) => {
    // The table at the end needs the byte at which each object starts. Counting characters gives
    // that as long as the text is ASCII.
    const place = file.length;
    file += `${index + 1} 0 obj\n${content}\nendobj\n`;
    // An entry of the table has to be exactly 20 bytes long, line break included, hence the
    // padding and the space before the break.
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  // One more than the objects, for the free entry numbered 0 that opens the table.
  const size = objects.length + 1;
  return `${file}xref\n0 ${size}\n0000000000 65535 f \n${places.join('')}trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF`;
};

/** The makers' documents, and a viewer for whoever can't draw them. */
export const documents: Handler = serve([
  get('/gview', ({ url }) => {
    // Read from the raw query and left encoded. It is found when another parameter stands before
    // it.
    const address = url.search.split('&url=')[1] ?? '';
    return page(titleOf(address), html`<p>Here you would leaf through ${address}</p>`);
  }),
  get(
    '/files/*path',
    ({ path }) => new Response(pdf(titleOf(path)), { headers: { 'content-type': 'application/pdf' } }),
  ),
]);

const TITLES = [
  'How to begin',
  'Your first route',
  'Charts without the internet',
  'Connect your chartplotter',
];
const titleOfVideo = (id: string) => {
  // "abc5" gives 5, and 5 % 4 picks the second title: "Your first route (6)". An id without digits
  // at its end counts as 0.
  const number = Number.parseInt(/\d+$/.exec(id)?.[0] ?? '0', 10);
  return `${TITLES[number % TITLES.length]} (${number + 1})`;
};

/** The video service: what its videos are called, and a player for each. */
export const videos: Handler = serve([
  get('/youtube/v3/videos', ({ url }) => {
    // Empty parts are dropped, so a request without ids gets an empty list.
    const ids = (url.searchParams.get('id') ?? '').split(',').filter(Boolean);
    return Response.json({ items: ids.map((id) => ({ id, snippet: { title: titleOfVideo(id) } })) });
  }),
  get('/embed/:id', ({ params }) =>
    page(
      titleOfVideo(String(params.id)),
      html`<button class="ytp-large-play-button ytp-button">Play</button>`,
    ),
  ),
]);

/** What a video begins with. */
export const videoPictures: Handler = serve([
  get(
    '/vi/:id/0.jpg',
    async ({ params }) =>
      (await pictureOf(pictureName('harbour', String(params.id).length))) ?? refuse('NOT_FOUND'),
  ),
]);
