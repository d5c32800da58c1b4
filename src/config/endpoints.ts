/**
 * Paths of requests that aren't part of the back ends' documentation. A deployment can replace these defaults with the setting
 * `endpoints`.
 */
export const endpoints = {
  /** Beginning of the paths of the chats, which are used without an external messaging service. */
  chats: '/message/im',
  /** Returns the signature with which the user signs in to the messaging service. */
  messagingTicket: '/message/tim/userSig',
  orderChat: '/message/tim/createGroup',
  /** Menu of the tools that an agent is allowed to use. */
  menu: '/upms/menu',
  /** Returns the shops that accept technicians. Needs no login. */
  openShops: '/mall/shopinfo/list/open',
  /** Saves changes to the user's own profile. */
  editUser: '/upms/user/edit',
  /** Applications of users who want to become agents. */
  agentApplications: '/mall/useragentapplyrecord/page',
  /** The community service, which also stores the questions of consultations. */
  community: '/php/router/rest',
  /** Customers who have registered with the tenant's mall. */
  mallUsers: '/mall/userinfo/page',
  /** Path for loading product reviews. The next path, `review`, saves a review with the shop's reply. */
  reviews: '/mall/goodsappraises/page',
  review: '/mall/goodsappraises',
  /** Path for loading group purchases. The next path, `groups`, loads the groups that customers have started. */
  groupons: '/mall/grouponinfo/page',
  groups: '/mall/grouponuser/page',
  /**
   * Path for loading bargains. `bargainRuns` loads the customers who have started a bargain, and `bargainCuts` the price cuts by
   * their friends.
   */
  bargains: '/mall/bargaininfo/page',
  bargainRuns: '/mall/bargainuser/page',
  bargainCuts: '/mall/bargaincut/page',
  /**
   * Path for loading flash sales. `seckillHalls` loads the time slots in which flash sales start, and `seckillHall` saves a time
   * slot.
   */
  seckills: '/mall/seckillinfo/page',
  seckillHalls: '/mall/seckillhall/page',
  seckillHall: '/mall/seckillhall',
}
