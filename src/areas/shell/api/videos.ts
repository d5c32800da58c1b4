import { restRequest } from '@/api/clients/rest'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'

export interface Video {
  id: string
  title: string
  /** Address of the preview picture. */
  images?: string
  url: string
  author?: string
  authorUrl?: string
  readings: number
  likes: number
  summary?: string
}

export const getVideo = (data: { recommend: 1 }): Promise<ReplyEnvelope<PagedReply<Video>>> =>
  restRequest({ url: '/mall/videoInfo/page', data })

export const getVideoInfoDetail = (id: string): Promise<ReplyEnvelope<Video>> =>
  restRequest({ url: path`/mall/videoInfo/${id}` })

/** Loads whether the user likes a video. 0: no, any other number: yes. */
export const getVideoLikesStatus = (data: {
  userId: string
  videoId: string
}): Promise<ReplyEnvelope<string | number>> => restRequest({ url: '/mall/videoLikes/status', data })

/** Adds the user's like to a video, or removes it. */
export const videoLikesHandle = (data: { videoId: string; userId: string }) =>
  restRequest({ url: '/mall/videoLikes/likes', data, writes: true })

export interface VideoComment {
  id: string
  remark: string
  createTime: string
  nickName: string
  headimgUrl?: string
  /** Replies to the comment. */
  videoRemarks?: VideoComment[]
}

export const getVideoComment = (data: { videoId: string }): Promise<ReplyEnvelope<VideoComment[]>> =>
  restRequest({ url: '/mall/videoRemark/getRemarks', data })

/**
 * Adds a comment. With `level` 0, `relationId` is the id of the video. With `level` 1, `relationId` is the id of the comment that
 * the user replies to.
 */
export const addVideoComment = (data: { remark: string; level: 0 | 1; relationId: string }) =>
  restRequest({ url: '/mall/videoRemark', method: 'POST', data })
