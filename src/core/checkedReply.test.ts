/*
 * Runs both checks on each sample reply and compares the results with the row's two flags. A check
 * passes if it returns the very value it was given, not a copy.
 */
import { checkedList, checkedRecord } from './checkedReply';

test.each([
  { what: 'an object', reply: {}, record: true, list: false },
  { what: 'an empty list', reply: [], record: false, list: true },
  { what: 'a list of objects', reply: [{ id: 'a' }], record: false, list: true },
  { what: 'a list of texts', reply: ['a'], record: false, list: false },
  { what: 'a text', reply: 'Welcome to the airport Wi-Fi', record: false, list: false },
  { what: 'null', reply: null, record: false, list: false },
  { what: 'undefined', reply: undefined, record: false, list: false },
])('$what is accepted as a record: $record, as a list: $list', ({ reply, record, list }) => {
  const passes = (check: (name: string, reply: unknown) => unknown) => {
    try {
      return check('note', reply) === reply;
    } catch (error) {
      // An error with another message fails the test here instead of counting as a rejection.
      expect(error).toEqual(new Error('Invalid note response'));
      return false;
    }
  };
  expect([passes(checkedRecord), passes(checkedList)]).toEqual([record, list]);
});
