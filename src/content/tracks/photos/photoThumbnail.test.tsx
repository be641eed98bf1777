import { render } from '@testing-library/react';
import { expect, it } from 'vitest';
import { Run } from '@/app/testing/run';
import { GorlinThemeProvider } from '@/design';
import { PhotoThumbnail } from './PhotoThumbnail';

it('is dim at night, but not in a picture that others get', async () => {
  const run = await Run.start();
  const photo = { id: '1', links: { url: 'https://photos.example/1.jpg' } };
  const { container } = render(
    <GorlinThemeProvider themeType="night">
      <PhotoThumbnail photo={photo} />
      <PhotoThumbnail photo={photo} isForOthers />
    </GorlinThemeProvider>,
  );
  const shown = [...container.children].map((element) => Number(getComputedStyle(element).opacity || 1));
  expect(shown).toEqual([0.5, 1]);
  run.end();
});
