import { queryText } from '@/common/query'
import { config } from '@/config'
import { openInAppBrowser } from './addresses'
import { toast } from './dialogs'
import type { MapPoint } from './mapService'

/** Message for the user if the settings of this deployment don't name a map service. */
export const noMapService = '地图服务未开通'

/** Returns the URL of a web page that shows a place on a map. */
export const mapMarkerUrl = ({ latitude, longitude }: MapPoint, name: string): string =>
  `${config.markerService}/marker?${queryText({
    position: `${longitude},${latitude}`,
    name,
    src: 'mypage',
    coordinate: 'gaode',
    callnative: 1,
  })}`

/** Returns the URL of a web page that shows the driving route from a point to an address. */
export const drivingRouteUrl = (from: MapPoint, toAddress: string): string =>
  `${config.routeService}/uri/v1/routeplan?${queryText({
    type: 'drive',
    fromcoord: `${from.latitude},${from.longitude}`,
    to: toAddress,
    policy: 1,
    referer: config.map_global_key,
  })}`

/** Returns the URL of a web page that searches for an address on a map. */
export const addressSearchUrl = (address: string): string =>
  `${config.geocoderService}/geocoder?${queryText({ address, output: 'html', src: 'webapp.baidu.openAPIdemo' })}`

/** Shows a place on a map outside of the app, where the user can also get directions. */
export const openMapInBrowser = async (point: MapPoint, name = ''): Promise<void> =>
  config.markerService ? openInAppBrowser(mapMarkerUrl(point, name)) : toast(noMapService)
