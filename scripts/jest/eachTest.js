/* global beforeEach, afterEach */
// React wants to be told of each change while a test looks at the screen. Once the test is over nobody
// does, and what servers still answer may change it until it is taken down.
beforeEach(() => {
  globalThis.IS_REACT_ACT_ENVIRONMENT = true;
});
afterEach(() => {
  globalThis.IS_REACT_ACT_ENVIRONMENT = false;
});
