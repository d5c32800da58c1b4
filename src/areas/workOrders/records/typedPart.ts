import type { Listed } from './lists'

/** A part that a worker has put in, as he describes it himself. */
export interface TypedPart {
  name: string
  model: string
  brand: string
  imgList: string[]
}

/** The same as it comes back from the back end. */
export type FittedPart = { [Field in keyof Omit<TypedPart, 'imgList'>]?: string | null } & {
  imgList?: Listed<string>
}

/** Back ends want one even where there is none. */
export const emptyPart = (): TypedPart => ({ name: '', model: '', brand: '', imgList: [] })

export const isEmptyPart = ({ name, model, brand, imgList }: TypedPart) =>
  !(name || model || brand || imgList.length)
