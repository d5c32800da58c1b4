import type { Route } from '@/pages'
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
  /** A catalogue key. */
  text: string
  customIcon: boolean
  pagePath: `/${Route}`
  isTabbar?: boolean
}

/** What differs between deployments, tenants and editions. */
export interface Config extends TenantIds {
  tenant_id: string
  applyWork: boolean
  userWorkBoard: boolean
  /** The full edition; false is the slim one. */
  isShow: boolean
  openJG: boolean
  map_global_key: string
  logoUrl: string
  loginText: string
  /** The distribution and asset service, with the paths /das and /dis. */
  dasDomain: string
  /** The REST back end and the script services. */
  basePath: string
  privacyPolicyUrl: string
  protocolUrl: string
  /** The account at the outside messaging service. Without one the back end carries the messages. */
  SDKAPPID: number
  /** The app's id in the back office, where new versions are published. If it is empty, the app doesn't look for updates. */
  appId: string
  tabbarList: readonly Readonly<TabEntry>[]
  /** The key with which passwords are encrypted before they are sent: 16 characters, the same as at the back end. */
  securityKey: string
  showPrivacyPolicy: boolean
  protocolId: string
  privacyPolicyId: string
  /** Names the app to the back end before anybody has signed in: Base64 of client id, colon and secret. */
  clientCredential: string
  /** The dispatch service, which knows a delivery's driver. */
  dispatchPath: string
  /** The map service that turns positions into addresses. */
  mapPath: string
  /** What signs requests to the script services: one key for the main module, one for the packages. */
  signingKey: string
  packageSigningKey: string
  /** From these and the tenant comes the key with which the utility objects sign. */
  utilityKey: { multiplier: number; addend: number; suffix: string }
  /** Stands for the session of a user who has none. */
  placeholderToken: string
  /** The tenant of the community that consultations are kept in, if it is not the app's own. */
  communityTenantId: string
  /** The password of accounts that are made for people whose health file is. Without it none are made. */
  initialPassword: string
  /** The account in whose name consumers' carts are priced, if not the signed-in user's. */
  pricingUserId: string
  /** Stands below the pick-up point of an order. */
  pickUpRemark: string
  /** The article that explains the app to engineers. */
  manualArticleId: string
  /** Under which name the signing service keeps this deployment's contracts. */
  signingMarket: string
  /** The consumers' mini program, and its pages about a teacher and about a series of lessons. */
  c_terminal_AppId?: string
  teacherPage: string
  seriesCoursePage: string
  /** What the back end calls the cloud printers that are bound by a scanned code. */
  printerMachineType: string
  /** Behind the head of those workbenches that have a picture there. */
  homePicture: string
  /** Behind the bar of the pages on which a micro-shop keeps its record. */
  microShopPicture: string
  /** Checks the signature of update packages: an Ed25519 key in Base64. Without it none is installed. */
  updateKey: string
  /** Where the publisher keeps installers for Android, besides the host of `basePath`. From other hosts none is offered. */
  installerHosts: readonly string[]
  /** The account of the push service with which the phone projects are made. Without it they go without notices. */
  pushKey: string
  /** The SMS that tells customers that their goods are ready. */
  pickUpNotice: { templateCode: string; signName: string }
  /** The poster that invites to the lucky wheel: three addresses of pictures, and who invites. */
  wheelPoster: { background: string; qrCode: string; avatar: string; name: string }
  /** Stands above the goods on their posters. */
  posterTitle: string
  /** Stands for authors in the community who have no name. */
  unnamedAuthor: string
  /** A picture that tells the constitutions apart, to which health reports lead. */
  constitutionPicture: string
  /** Where technicians who apply belong until they choose a shop. */
  firstShop: { id: string; name: string }
  /** The customers' mall on the web, to which invitations lead. */
  mallAddress: string
  /** The app's edition for browsers, to which links lead that are shared from phones. Without it they share none. */
  webAddress: string
  /** Map services with web pages: one marks a place, one shows the way to an address, one finds it. */
  markerService: string
  routeService: string
  geocoderService: string
  endpoints: Readonly<typeof endpoints>
}

/** Tenants for whom the app has ways of its own. A deployment names those that it serves. */
export interface TenantIds {
  leaseTenantId: string
  productTenantId: string
  /** Its workbench and its data board show the day so far. */
  storefrontTenantId: string
  /** Its data board does without targets, and without services. */
  reducedBoardTenantId: string
  technicianTenantId: string
  engineerTenantId: string
  agreementTenantId: string
  noShopApplyTenantId: string
  slimHomeTenantId: string
  /** Its shops accept each order first and have it brought by riders. */
  cateringTenantId: string
  /** Its shops accept each order first, too. */
  acceptFirstTenantId: string
  /** Its counters offer no payment of the value "3". */
  fewerPayTypesTenantId: string
  /** Its shops see neither their company nor the account that they are paid to. */
  plainProfileTenantId: string
  /** Only companies open shops there. */
  companiesOnlyTenantId: string
  /** Its workers need neither papers nor an emergency contact. */
  casualWorkerTenantId: string
}

const defaults: Config = {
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
  appId: 'com.pemrow.admin',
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

/** Addresses of services. Requests append a path to them. */
const services = [
  'basePath',
  'dasDomain',
  'dispatchPath',
  'mapPath',
  'markerService',
  'routeService',
  'geocoderService',
] as const

/** Addresses of pages and pictures, which are used as they are. */
const pagesAndPictures = [
  'logoUrl',
  'homePicture',
  'microShopPicture',
  'privacyPolicyUrl',
  'protocolUrl',
] as const

/** Reads the settings block of the page. Addresses that begin with "/" are completed with the page's own origin. */
export function readConfig(block: string | null | undefined, origin: string): Readonly<Config> {
  let settings: Partial<Config> = {}
  try {
    settings = JSON.parse(block || '{}')
  } catch {
    console.error('The settings in this page are not JSON: the app runs without them.')
  }
  const config = { ...defaults, ...settings, endpoints: { ...endpoints, ...settings.endpoints } }
  for (const name of [...services, ...pagesAndPictures])
    if (config[name]?.startsWith('/')) config[name] = origin + config[name]
  for (const name of services) config[name] = config[name]?.replace(/\/+$/, '')
  return Object.freeze(config)
}

/** Read only. Pages that change the tab entries take a copy. */
export const config = readConfig(
  globalThis.document?.getElementById('settings')?.textContent,
  globalThis.location?.origin,
)

const isTenant = (id: string | undefined, tenant: keyof TenantIds) =>
  Boolean(config[tenant]) && id === config[tenant]

/** Whether this is the app of one of these tenants. */
export const isAppOf = (...tenants: (keyof TenantIds)[]): boolean =>
  tenants.some((tenant) => isTenant(config.tenant_id, tenant))

/** Whether this user belongs to the tenant, whose app it may not be. */
export const isUserOf = (tenant: keyof TenantIds, user: { tenantId?: string } | undefined): boolean =>
  isTenant(user?.tenantId, tenant)
