import { afterEach, beforeEach, expect, it } from 'vitest';
import { Run } from '@/app/testing/run';
import { deletePublicPlaceReviewSuccess, postPhotoSuccess } from '@/content/publicPlaces/publicPlacesActions';
import { logoutSuccess } from '@/core/session/authActions';
import type { SelectedItem } from './selectedItem';
import {
  clearUndo,
  selectItemSuccess,
  selectTrackImages,
  undoUnselectTrackImage,
  unselectTrackImage,
} from './selectionActions';
import { getSelectedItem, getTrackInitialImages, getTrackSelectedImages } from './selectionSelectors';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

const photo = (id: string) => ({ id });
const harbour: SelectedItem = {
  _id: 'harbour',
  title: 'Vollen',
  item_type: 'PUBLIC_PLACE',
  geometry: { type: 'Point', coordinates: [10.48, 59.81] },
  images: [photo('old')],
  reviews: [{ _id: 'r', _user_id: 'u', created_at: '2026-05-01T10:00:00.000Z' }],
};

it('lets an answer that comes late change only the item that it names', () => {
  const answers = (id: string) => {
    run.store.dispatch(postPhotoSuccess(id, photo('new')));
    run.store.dispatch(deletePublicPlaceReviewSuccess(id, 'r'));
  };
  run.store.dispatch(selectItemSuccess(harbour));
  answers('another harbour');
  expect(getSelectedItem(run.state)).toEqual(harbour);
  answers('harbour');
  expect(getSelectedItem(run.state)).toMatchObject({ images: [photo('new'), photo('old')], reviews: [] });
});

it('forgets the selection of a user who signs out', () => {
  run.store.dispatch(selectItemSuccess(harbour));
  run.store.dispatch(logoutSuccess(undefined));
  expect(getSelectedItem(run.state)).toBeNull();
});

it('takes removed photos back, whether they were uploaded or just picked', () => {
  const ids = () =>
    [getTrackInitialImages(run.state), getTrackSelectedImages(run.state)].map((photos) =>
      photos.map(({ id }) => id).join(),
    );
  run.store.dispatch(selectItemSuccess({ _id: 't', name: 'Monday', images: ['a', 'b', 'c'].map(photo) }));
  run.store.dispatch(selectTrackImages([photo('x'), photo('y')]));

  run.store.dispatch(unselectTrackImage(1));
  run.store.dispatch(unselectTrackImage(2));
  expect(ids()).toEqual(['a,c', 'y']);
  run.store.dispatch(selectTrackImages([photo('z')]));
  run.store.dispatch(undoUnselectTrackImage());
  expect(ids()).toEqual(['a,b,c', 'x,y,z']);

  run.store.dispatch(unselectTrackImage(0));
  run.store.dispatch(clearUndo());
  run.store.dispatch(undoUnselectTrackImage());
  expect(ids()).toEqual(['b,c', 'x,y,z']);
});
