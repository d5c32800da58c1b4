/**
 * Addresses that the back ends' documents do not give. They are the usual ones; a deployment whose back end has others
 * names them in its settings as `endpoints`.
 */
export const endpoints = {
  /** The ticket for the messaging service. */
  messagingTicket: '/message/tim/userSig',
  /** Opens the chat of an order. */
  orderChat: '/message/tim/createGroup',
  /** The tools that an agent may use. */
  menu: '/upms/menu',
  /** Saves what users change about themselves. */
  editUser: '/upms/user/edit',
  /** Everybody's applications to become an agent. */
  agentApplications: '/mall/useragentapplyrecord/page',
  /** The community, which keeps what customers ask in their consultations. */
  community: '/php/router/rest',
  /** All who have registered with the tenant's mall. */
  mallUsers: '/mall/userinfo/page',
  /** What customers say of goods; the second address stores one with the shop's reply. */
  reviews: '/mall/goodsappraises/page',
  review: '/mall/goodsappraises',
  /** Group buying, and the groups that have begun. */
  groupons: '/mall/grouponinfo/page',
  groups: '/mall/grouponuser/page',
  /** Bargains, the customers who have begun one, and how far their friends have cut the price. */
  bargains: '/mall/bargaininfo/page',
  bargainRuns: '/mall/bargainuser/page',
  bargainCuts: '/mall/bargaincut/page',
  /** Flash sales, and the halls in which they begin together; the last address stores one of these. */
  seckills: '/mall/seckillinfo/page',
  seckillHalls: '/mall/seckillhall/page',
  seckillHall: '/mall/seckillhall',
}
