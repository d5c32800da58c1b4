// Not "@/pages", because the build also imports this file, before it knows this alias.
import { appSettings } from '../pages'
import type { Route } from '../pages'
import { endpoints } from './endpoints'
import informationOn from './tab/information-on.svg'
import information from './tab/information.svg'
import userOn from './tab/user-on.svg'
import user from './tab/user.svg'
import workbenchOn from './tab/workbench-on.svg'
import workbench from './tab/workbench.svg'

export interface TabEntry {
  iconPath: string
  selectedIconPath: string
  /** Key of the tab's label in the translated texts, e.g. "public.workbench". */
  text: string
  customIcon: boolean
  pagePath: `/${Route}`
  isTabbar?: boolean
}

/** Settings that differ between deployments and tenants. */
export interface Config extends TenantIds {
  /** Id of the tenant to which this app belongs. */
  tenant_id: string
  /** Whether the login page has a link with which people can apply as a worker. */
  applyWork: boolean
  /** Whether the workbench of workers shows work orders instead of appointments. The slim edition always shows work orders. */
  userWorkBoard: boolean
  /** Whether this is the full edition of the app. False for the slim edition. */
  isShow: boolean
  /** Whether phones receive push notifications. They also need a `pushKey`. */
  openJG: boolean
  /** Key of the map service (`mapPath`). If it is empty, the app can't find addresses and places. */
  map_global_key: string
  /** Logo of the app. `loginText` is the text below it on the login page. */
  logoUrl: string
  loginText: string
  /** Address of the distribution and asset service, which has the paths /das and /dis. */
  dasDomain: string
  /**
   * Address of the REST back end. The back ends for bookings, courses and work orders ("script services") have the same address.
   */
  basePath: string
  /** Web pages with the privacy policy and the user agreement. If empty, the app shows the articles with the ids below. */
  privacyPolicyUrl: string
  protocolUrl: string
  /** App id at the external messaging service. If it is 0, messages are sent through the back end. */
  SDKAPPID: number
  /**
   * Id of this app in the back office, where new versions are published. Default: the id of the phone apps. If it is empty, the
   * app doesn't look for updates.
   */
  appId: string
  tabbarList: readonly Readonly<TabEntry>[]
  /** Key with 16 characters that encrypts passwords before they are sent. Must be the same as at the back end. */
  securityKey: string
  /** Whether the login page links to the privacy policy and the user agreement. */
  showPrivacyPolicy: boolean
  /** Ids of the articles with the user agreement and the privacy policy. */
  protocolId: string
  privacyPolicyId: string
  /** Credentials of the app itself for requests before a user has signed in: Base64 of "client id:secret". */
  clientCredential: string
  /** Address of the dispatch service, which returns the driver of a delivery. */
  dispatchPath: string
  /** Address of the map service, which finds addresses and places. */
  mapPath: string
  /**
   * Key that signs requests about prints and the requests of `serviceRequest`, e.g. for managing courses. Requests about
   * community posts and requests of learners need `packageSigningKey`.
   */
  signingKey: string
  packageSigningKey: string
  /** Parameters with which the app computes a signing key from the tenant id. */
  utilityKey: { multiplier: number; addend: number; suffix: string }
  /** Sent instead of a session token if the user has none, and always by `workOrderRequest` and `bookingRequest`. */
  placeholderToken: string
  /** Tenant id for requests to the community service about consultations, if it differs from `tenant_id`. */
  communityTenantId: string
  /**
   * Initial password of accounts that the app creates together with a customer's health file. If it is empty, no accounts are
   * created.
   */
  initialPassword: string
  /** User id with which the back end calculates the price of a cart. Default: the id of the signed-in user. */
  pricingUserId: string
  /** Text below the pick-up point of an order. */
  pickUpRemark: string
  /** Id of the article that explains the app to engineers. */
  manualArticleId: string
  /** Name of this deployment at the service that signs contracts. */
  signingMarket: string
  /**
   * App id of the customers' mini program. `teacherPage` and `seriesCoursePage` are its pages for a teacher and for a course
   * series.
   */
  c_terminal_AppId: string
  teacherPage: string
  seriesCoursePage: string
  /** Printer type that the app sends to the back end when the user adds a cloud printer by scanning its code. */
  printerMachineType: string
  /** Background image of the workbench header. */
  homePicture: string
  /** Background image behind the navigation bar of the micro-shop pages. */
  microShopPicture: string
  /** Ed25519 key in Base64 that verifies the signature of update packages (`.wgt`). If it is empty, they aren't installed. */
  updateKey: string
  /** Hosts from which the app can download Android installers, besides the host of `basePath`. */
  installerHosts: readonly string[]
  /** App key of the push service, compiled into the phone projects. If it is empty, phones receive no push notifications. */
  pushKey: string
  /** SMS that tells customers that their order is ready for pick-up. */
  pickUpNotice: { templateCode: string; signName: string }
  /** Poster that invites customers to the lucky wheel: three image URLs and the name of the inviter. */
  wheelPoster: { background: string; qrCode: string; avatar: string; name: string }
  /** Heading on the posters of goods. */
  posterTitle: string
  /** Name shown for community authors without a name. */
  unnamedAuthor: string
  /** Image that explains the body constitution types of health reports. */
  constitutionPicture: string
  /** Shop to which new technicians belong until they choose one. */
  firstShop: { id: string; name: string }
  /** Address of the customers' mall on the web, used in invitations. */
  mallAddress: string
  /** Address of this app's browser version, used in links that phones share. If it is empty, phones don't share links. */
  webAddress: string
  /**
   * Web pages of map services: `markerService` shows a place, `routeService` the way to it, and `geocoderService` finds an
   * address.
   */
  markerService: string
  routeService: string
  geocoderService: string
  endpoints: Readonly<typeof endpoints>
}

/** Ids of tenants for which the app behaves differently. A deployment sets the ids of its own tenants. */
export interface TenantIds {
  /** Shops of this tenant rent out vehicles. */
  leaseTenantId: string
  /** Shops of this tenant have the workbench for restaurants. */
  productTenantId: string
  /** This tenant has a different workbench, which also shows sales targets and monthly figures. */
  storefrontTenantId: string
  /** For this tenant, the dashboard shows no targets, and ranks goods and services together. */
  reducedBoardTenantId: string
  /** People can apply to this tenant as a technician, but not as a shop. */
  technicianTenantId: string
  /** Workers of this tenant are called engineers and have a different workbench. */
  engineerTenantId: string
  /** The login page of this tenant links to a guide to the app. */
  agreementTenantId: string
  /** The login page of this tenant has no link with which people can apply as a shop. */
  noShopApplyTenantId: string
  /** In the slim edition, the tab bar of this tenant has the additional tab "首页". */
  slimHomeTenantId: string
  /** Shops of this tenant have to accept each order before they process it. Riders deliver the orders. */
  cateringTenantId: string
  /** Shops of this tenant have to accept each order before they process it. */
  acceptFirstTenantId: string
  /**
   * The counters of this tenant don't offer payment type 3. Each back end defines its own payment types. In the local back end, 3
   * is cash.
   */
  fewerPayTypesTenantId: string
  /** Shops of this tenant can't see the details of their company and its bank account. */
  plainProfileTenantId: string
  /** Only companies can open a shop with this tenant. */
  companiesOnlyTenantId: string
  /** Workers of this tenant need no identity card and no emergency contact. */
  casualWorkerTenantId: string
}

/**
 * Values of the settings that a deployment doesn't set. The build uses them to check the names and types in settings files.
 */
export const defaults: Config = {
  tenant_id: '',
  applyWork: false,
  userWorkBoard: false,
  isShow: true,
  openJG: true,
  map_global_key: '',
  logoUrl: '',
  loginText: '',
  dasDomain: '',
  basePath: '',
  privacyPolicyUrl: '',
  protocolUrl: '',
  SDKAPPID: 0,
  appId: appSettings.phoneAppId,
  tabbarList: [
    {
      iconPath: workbench,
      selectedIconPath: workbenchOn,
      text: 'public.workbench',
      customIcon: false,
      pagePath: '/pages/home/index',
      isTabbar: true,
    },
    {
      iconPath: information,
      selectedIconPath: informationOn,
      text: 'public.information',
      customIcon: false,
      pagePath: '/timPackage/pages/TUI-Conversation/conversation/conversation',
    },
    {
      iconPath: user,
      selectedIconPath: userOn,
      text: 'public.user',
      customIcon: false,
      pagePath: '/pages/user/user',
      isTabbar: true,
    },
  ],
  securityKey: '',
  showPrivacyPolicy: true,
  protocolId: '',
  privacyPolicyId: '',
  clientCredential: '',
  dispatchPath: '',
  mapPath: '',
  signingKey: '',
  packageSigningKey: '',
  utilityKey: { multiplier: 1, addend: 0, suffix: '' },
  initialPassword: '',
  placeholderToken: '',
  communityTenantId: '',
  pricingUserId: '',
  pickUpRemark: '',
  manualArticleId: '',
  signingMarket: '',
  c_terminal_AppId: '',
  teacherPage: '',
  seriesCoursePage: '',
  printerMachineType: '',
  homePicture: '',
  microShopPicture: '',
  updateKey: '',
  installerHosts: [],
  pushKey: '',
  pickUpNotice: { templateCode: '', signName: '' },
  wheelPoster: { background: '', qrCode: '', avatar: '', name: '' },
  posterTitle: '',
  unnamedAuthor: '社区用户',
  constitutionPicture: '',
  firstShop: { id: '', name: '' },
  mallAddress: '',
  webAddress: '',
  markerService: '',
  routeService: '',
  geocoderService: '',
  endpoints,
  leaseTenantId: '',
  productTenantId: '',
  storefrontTenantId: '',
  reducedBoardTenantId: '',
  technicianTenantId: '',
  engineerTenantId: '',
  agreementTenantId: '',
  noShopApplyTenantId: '',
  slimHomeTenantId: '',
  cateringTenantId: '',
  acceptFirstTenantId: '',
  fewerPayTypesTenantId: '',
  plainProfileTenantId: '',
  companiesOnlyTenantId: '',
  casualWorkerTenantId: '',
}

/** Settings with addresses of services. A slash at the end is removed, because request paths begin with a slash. */
export const services = [
  'basePath',
  'dasDomain',
  'dispatchPath',
  'mapPath',
  'markerService',
  'routeService',
  'geocoderService',
] as const

/** Settings with addresses of pages and pictures. A slash at the end is kept. */
export const pagesAndPictures = [
  'logoUrl',
  'homePicture',
  'microShopPicture',
  'privacyPolicyUrl',
  'protocolUrl',
  'constitutionPicture',
  'mallAddress',
  'webAddress',
] as const

/** Reads the settings from a JSON text in the HTML page. Adds the page's own origin to addresses that begin with "/". */
export function readConfig(block = '{}', origin = ''): Readonly<Config> {
  const settings: Partial<Config> = JSON.parse(block)
  const config = { ...defaults, ...settings, endpoints: { ...endpoints, ...settings.endpoints } }
  for (const name of [...services, ...pagesAndPictures])
    if (config[name]?.startsWith('/')) config[name] = origin + config[name]
  for (const name of services) config[name] = config[name]?.replace(/\/+$/, '')
  return Object.freeze(config)
}

/**
 * Reads the settings of this deployment. If someone has edited them in the published page and made a mistake, shows a message on
 * the launch screen, and throws the error, so that the app doesn't start.
 */
function readPageConfig() {
  try {
    return readConfig(
      globalThis.document?.getElementById('settings')?.textContent,
      globalThis.location?.origin,
    )
  } catch (error) {
    const launchText = document.querySelector<HTMLElement>('#launch p')
    if (launchText) {
      launchText.textContent = '应用设置有误，无法读取。请联系管理员'
      launchText.style.animation = 'none' // shows the text immediately
    }
    throw error
  }
}

/** Settings of this deployment. They can't be changed while the app is running. */
export const config = readPageConfig()

const isTenant = (id: string | undefined, tenant: keyof TenantIds) =>
  Boolean(config[tenant]) && id === config[tenant]

/** Whether this app was deployed for one of these tenants. */
export const isAppOf = (...tenants: (keyof TenantIds)[]): boolean =>
  tenants.some((tenant) => isTenant(config.tenant_id, tenant))

/** Whether the user belongs to the tenant. Users of other tenants can sign in to this app, too. */
export const isUserOf = (tenant: keyof TenantIds, user: { tenantId?: string } | undefined): boolean =>
  isTenant(user?.tenantId, tenant)
