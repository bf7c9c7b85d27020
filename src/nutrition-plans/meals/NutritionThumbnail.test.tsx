/*
 * Checks when the thumbnail shows its picture and when its placeholder, finding both by their
 * accessibility labels. One test renders URLs that can't be used; the other takes the picture
 * through an error, a new URL and a finished load.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { NutritionThumbnail } from './NutritionThumbnail';

const thumbnail = (imageUrl: string | null) => <NutritionThumbnail imageUrl={imageUrl} name="برنج" />;
const picture = () => screen.getByLabelText('تصویر برنج');
const missing = () => screen.getByLabelText('تصویر برنج موجود نیست');

test.each([null, '   ', '//elsewhere.example/rice.webp', '/media/../rice.webp', 'https://elsewhere.example/rice.webp'])(
  'the placeholder is shown for the image URL %j',
  (imageUrl) => {
    render(thumbnail(imageUrl));
    // `getByLabelText` throws if nothing matches, so this bare call is an assertion.
    missing();
    expect(screen.queryByLabelText('در حال بارگذاری تصویر')).toBeNull();
  },
);

test('a new image is shown after the previous one failed', () => {
  render(thumbnail('/media/rice.webp'));
  screen.getByLabelText('در حال بارگذاری تصویر');
  fireEvent(picture(), 'error');
  missing();

  screen.rerender(thumbnail('/media/rice-2.webp'));
  fireEvent(picture(), 'load');
  picture();
  expect(screen.queryByLabelText('در حال بارگذاری تصویر')).toBeNull();
});
