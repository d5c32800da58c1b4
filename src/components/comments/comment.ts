/** What somebody has said about an article, a video or a course, and what others have replied. */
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
  /** What stands before the text: who says it, and to whom. */
  by: string
  text: string
}
