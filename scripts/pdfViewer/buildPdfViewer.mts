/**
 * Makes the page in which an Android phone shows PDF documents of its own, which its web view can't draw. Run it with
 * `npm run build:pdf-viewer` after a change of `viewer.ts` or of the library, and commit what it writes.
 */
import { writeFile } from 'node:fs/promises';
import path from 'node:path';
import { build } from 'esbuild';

const { outputFiles } = await build({
  entryPoints: [path.join(import.meta.dirname, 'viewer.ts')],
  bundle: true,
  minify: true,
  write: false,
  format: 'iife',
  target: 'chrome90',
  legalComments: 'none',
  logOverride: { 'empty-import-meta': 'silent' },
});
const script = outputFiles[0]?.text.replaceAll('</script', '<\\/script');

const page = `<!doctype html>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, minimum-scale=1, maximum-scale=6">
<title>PDF</title>
<style>
  body { margin: 0; background: #808080; font: 16px sans-serif; text-align: center }
  canvas { display: block; width: 100%; margin-bottom: 8px; background: #fff }
</style>
<body><script>${script}</script>
`;
await writeFile(path.resolve(import.meta.dirname, '../../assets/documents/pdfViewer.html'), page);
