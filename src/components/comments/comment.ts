/** A comment on an article, a video, a course or a post, with its replies. */
export interface Comment {
  id: string
  author: string
  avatar?: string | null
  text: string
  time: string
  replies: Reply[]
}

export interface Reply {
  id: string
  /** Name of the reply's author. If the reply answers another person, also contains that person's name. */
  by: string
  text: string
}
