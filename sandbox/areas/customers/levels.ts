/*
 * Lists the member levels, each with the number of customers who currently have it, and leaves the
 * other endpoints for levels to the general resource helper.
 */
import type { Part } from '../../app.ts'
import { resource } from '../../frame/endpoints.ts'
import { paged } from '../../frame/rows.ts'

/** The ranks of members and what they bring. */
export const memberLevels: Part = (api, { customers, levels }) => {
  api.get('/mall/userinfolevel/page', ({ query }) => {
    const num = (level: string) => customers.rows.filter((customer) => customer.userLevelId === level).length
    return paged(
      levels.rows.map((level) => ({ ...level, num: num(level.id) })),
      query,
    )
  })
  resource(api, '/mall/userinfolevel', levels)
}
