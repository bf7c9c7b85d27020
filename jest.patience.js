// What a test waits for comes at once, but not on a machine that does ten things beside it.
require('@testing-library/react-native').configure({ asyncUtilTimeout: 10_000 });
