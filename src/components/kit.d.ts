/** Declares the components of the UI kit for use in templates, e.g. its `Picker` as <van-picker>. */
type Kit = typeof import('vant/es')
type KitElements = { [Name in keyof Kit as `Van${Name}`]: Kit[Name] }

declare module 'vue' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type
  interface GlobalComponents extends KitElements {}
}

export {}
