/*
 * Checks which parts of a notice depend on its props: the technical details on the error's own
 * flag, and the button on having a handler.
 */
import { render, screen, within } from '@testing-library/react-native';
import { type ResolvedAppError, resolveAppError } from '@/core/errors/resolveAppError';
import { Notice } from './Notice';

/**
 * These fields override what `resolveAppError` returns, so the expected lines depend on the values
 * here. The null status makes the dash appear.
 */
const error: ResolvedAppError = {
  ...resolveAppError(null, { audience: 'admin', context: 'generic', locale: 'fa' }),
  code: 'RATE_LIMITED',
  status: null,
  requestId: 'r-1',
  retryable: true,
  showTechnicalDetails: true,
};

test('an administrator reads the technical details, line by line', () => {
  render(<Notice message="نشد" technicalDetails={{ ...error, meta: { retry_after: 5, scope: 'login' } }} />);
  // The pattern matches every non-empty text in the box, so an extra or reordered line fails the
  // test.
  const lines = within(screen.getByTestId('mobile-error-technical-details')).getAllByText(/./);
  expect(lines.map((line) => line.props.children)).toEqual([
    'کد خطا: RATE_LIMITED',
    'HTTP: —',
    'شناسه پیگیری: r-1',
    'قابل تلاش مجدد: بله',
    'retry_after: 5',
    'scope: "login"',
  ]);
});

test('other users see no technical details, and an action label without a handler shows no button', () => {
  render(<Notice actionLabel="دوباره" message="نشد" technicalDetails={{ ...error, showTechnicalDetails: false }} />);
  expect(screen.queryByTestId('mobile-error-technical-details')).toBeNull();
  expect(screen.queryByRole('button')).toBeNull();
});
