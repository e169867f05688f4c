export type RequestTypes<Name extends string = string> = {
  REQUEST: `${Name}_REQUEST`;
  SUCCESS: `${Name}_SUCCESS`;
  FAILURE: `${Name}_FAILURE`;
};

/** Names the three actions of a tracked backend operation. */
export function createRequestTypes<Name extends string>(name: Name): RequestTypes<Name> {
  return { REQUEST: `${name}_REQUEST`, SUCCESS: `${name}_SUCCESS`, FAILURE: `${name}_FAILURE` };
}
