/** The kit's elements in templates: <van-picker> is its Picker. */
type Kit = typeof import('vant/es')
type KitElements = { [Name in keyof Kit as `Van${Name}`]: Kit[Name] }

declare module 'vue' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type
  interface GlobalComponents extends KitElements {}
}

export {}
