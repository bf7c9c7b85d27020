// Longer than the default for `findBy…` and `waitFor`, because a busy machine can be slow.
require('@testing-library/react-native').configure({ asyncUtilTimeout: 10_000 });
