import { restRequest } from '@/api/clients/rest'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'

export interface Video {
  id: string
  title: string
  /** The picture shown before it plays. */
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

/** Whether the user likes it: any number but 0. */
export const getVideoLikesStatus = (data: {
  userId: string
  videoId: string
}): Promise<ReplyEnvelope<string | number>> => restRequest({ url: '/mall/videoLikes/status', data })

/** Likes a video, or takes that back. */
export const videoLikesHandle = (data: { videoId: string; userId: string }) =>
  restRequest({ url: '/mall/videoLikes/likes', data, writes: true })

export interface VideoComment {
  id: string
  remark: string
  createTime: string
  nickName: string
  headimgUrl?: string
  /** What was replied to it. */
  videoRemarks?: VideoComment[]
}

export const getVideoComment = (data: { videoId: string }): Promise<ReplyEnvelope<VideoComment[]>> =>
  restRequest({ url: '/mall/videoRemark/getRemarks', data })

/** `relationId` names the video at `level` 0, and at `level` 1 the comment that is replied to. */
export const addVideoComment = (data: { remark: string; level: 0 | 1; relationId: string }) =>
  restRequest({ url: '/mall/videoRemark', method: 'POST', data })
