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

/** Shows documents that a phone can't draw by itself. */
export const documentViewer: Handler = ({ url }) => {
  const address = url.search.split('&url=')[1] ?? '';
  return page(titleOf(address), html`<p>Here you would leaf through ${address}</p>`);
};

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
