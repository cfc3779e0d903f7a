/* eslint-disable @typescript-eslint/no-explicit-any -- any action of a child can be forwarded */

/** Views of a child, offered by its parent under the same names. */
export function forwardedViews<Child extends object, Name extends keyof Child & string>(
  child: () => Child,
  names: readonly Name[],
): Readonly<Pick<Child, Name>> {
  const views = {} as Pick<Child, Name>
  for (const name of names)
    Object.defineProperty(views, name, { get: () => child()[name], enumerable: true, configurable: true })
  return views
}

type Actions<Child> = {
  [Name in keyof Child & string as Child[Name] extends (...values: any[]) => any ? Name : never]: Child[Name]
}

/** Actions of a child, offered by its parent under the same names. */
export const forwardedActions = <Child extends object, Name extends keyof Actions<Child>>(
  child: () => Child,
  names: readonly Name[],
): Pick<Child, Name & keyof Child> =>
  Object.fromEntries(names.map(name => [name, (...values: unknown[]) => (child() as any)[name](...values)])) as Pick<
    Child,
    Name & keyof Child
  >
