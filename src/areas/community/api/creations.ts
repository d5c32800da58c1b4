import { serviceRequest } from '@/api/clients/service'
import type { ScriptReply } from '@/api/reply'
import { loadAccessibleTeachers } from '@/areas/courses/api/teachers'
import type { Teacher } from '@/areas/courses/records/teacher'
import type { Post, Topic } from '../records/post'
import { communityMethodNames as names } from './community'

/** Sends a request for teachers' posts with the token of the signed-in user. */
const requestAsUser = <Data = unknown>(
  method: string,
  fields: object = {},
  httpMethod: 'GET' | 'POST' = 'GET',
) => serviceRequest<Data>(method, { ...fields }, { httpMethod, service: true })

type ListOf<Row> = Promise<ScriptReply<{ list?: Row[] | null } | null>>

export const getTopicList = (): ListOf<Topic> => requestAsUser(names.GET_COMMUNITY_TOPIC_LIST)

/**
 * Loads the teachers for whom the user can publish posts. Posts belong to a teacher's consumer account (the account as a
 * customer), so teachers without this account are left out.
 */
export const getTeachersToPublishFor = async (): Promise<Teacher[]> =>
  (await loadAccessibleTeachers()).filter(({ c_user_id }) => c_user_id)

/**
 * Loads a page of posts by teachers. `user_id` limits the result to one teacher, and is the id of the teacher's consumer account.
 */
export const getPostsOfAuthor = (fields: {
  page: number
  limit: 10
  user_id?: string
  query_user_id?: string
}): ListOf<Post> => requestAsUser(names.GET_USER_DYNAMIC_LIST, fields)

/** Publishes a post. `dynamic` is the post as JSON text, `user_id` its author. */
export const publishPost = (fields: {
  dynamic: string
  user_name?: string
  headimg_url: string
  user_id?: string
}): Promise<ScriptReply<unknown>> => requestAsUser(names.PUBLISH_COMMUNITY_DYNAMIC, fields, 'POST')
