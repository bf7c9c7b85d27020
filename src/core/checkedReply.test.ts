import { checkedList, checkedRecord } from './checkedReply';

test.each([
  { reply: {}, record: true, list: false },
  { reply: [], record: false, list: true },
  { reply: [{ id: 'a' }], record: false, list: true },
  { reply: ['a'], record: false, list: false },
  { reply: 'Welcome to the airport Wi-Fi', record: false, list: false },
  { reply: null, record: false, list: false },
  { reply: undefined, record: false, list: false },
])('the reply $reply is accepted as a record: $record, as a list: $list', ({ reply, record, list }) => {
  const passes = (check: (name: string, reply: unknown) => unknown) => {
    try {
      return check('note', reply) === reply;
    } catch (error) {
      expect(error).toEqual(new Error('Invalid note response'));
      return false;
    }
  };
  expect([passes(checkedRecord), passes(checkedList)]).toEqual([record, list]);
});
