import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { installPlatform } from '@/platform';
import { createTestPlatform } from '@/platform/testing/testPlatform';
import { PreviewCard } from './PreviewCard';
import { extractYoutubeVideoPreview } from './videoPreview';

it.each([
  ['https://youtu.be/abc-DEF_123', '/vi/abc-DEF_123/0.jpg'],
  ['https://www.youtube.example/watch?v=abc-DEF_123&t=4', '/vi/abc-DEF_123/0.jpg'],
  ['https://www.youtube.example/embed/abc-DEF_123#top', '/vi/abc-DEF_123/0.jpg'],
  ['https://youtu.be/short', undefined],
  ['https://example.com/manual', undefined],
  [undefined, undefined],
])('the picture of the video at %s is %s', (link, path) => {
  const address = extractYoutubeVideoPreview(link);
  expect(address && new URL(address).pathname.replace('/video-pictures', '')).toBe(path);
});

it('opens what a card stands for, and nothing where there is nothing', () => {
  installPlatform(createTestPlatform().platform);
  const navigate = vi.spyOn(navigationUtils, 'navigate').mockImplementation(() => {});
  const manual = { type: 'pdf', title: 'Manual', url: 'https://example.com/manual.pdf' } as const;
  const { rerender } = render(<PreviewCard item={manual} size="small" width={150} />);
  fireEvent.click(screen.getByRole('button', { name: /Manual/ }));
  expect(navigate).toHaveBeenCalledWith('WebViewScreen', { url: manual.url, title: 'Manual' });
  rerender(<PreviewCard item={{ ...manual, url: undefined }} size="small" width={150} />);
  expect(screen.getByRole('button', { name: /Manual/ }).getAttribute('aria-disabled')).toBe('true');
});
