import { html, page } from './http/page';
import { get, type Handler, serve } from './http/routes';

const titleOf = (path: string) => {
  const words =
    path
      .split('/')
      .filter(Boolean)
      .at(-1)
      ?.replaceAll(/[-_.]+/g, ' ')
      .trim() || 'Welcome';
  return words.charAt(0).toUpperCase() + words.slice(1);
};

/** The brands' web sites: a page for every path, which says whose it would be. */
export const webSites: Handler = ({ path }) =>
  page(titleOf(path), html`<p>Here you would read https:/${decodeURI(path)}</p>`);

/** A document of one page, with its name on it. */
const pdf = (title: string) => {
  const text = `BT /F1 24 Tf 72 720 Td (${title.replaceAll(/[()\\]/g, ' ')}) Tj ET`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((content, index) => {
    const place = file.length;
    file += `${index + 1} 0 obj\n${content}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const size = objects.length + 1;
  return `${file}xref\n0 ${size}\n0000000000 65535 f \n${places.join('')}trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF`;
};

/** The makers' documents, and a viewer for whoever can't draw them. */
export const documents: Handler = serve([
  get('/gview', ({ url }) => {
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
  const number = Number.parseInt(/\d+$/.exec(id)?.[0] ?? '0', 10);
  return `${TITLES[number % TITLES.length]} (${number + 1})`;
};

/** The video service: what its videos are called, and a player for each. */
export const videos: Handler = serve([
  get('/youtube/v3/videos', ({ url }) => {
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
