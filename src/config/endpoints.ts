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
}
