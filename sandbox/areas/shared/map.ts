import { html } from 'hono/html'
import type { EndpointGroup } from '../../api.ts'
import { htmlResponse } from '../../framework/replies.ts'
import { sampleIdGenerator } from '../../framework/values.ts'

interface Place {
  id: string
  title: string
  address: string
  location: { lat: number; lng: number }
}

const id = sampleIdGenerator('map')
const place = (title: string, address: string, lat: number, lng: number): Place => ({
  id: id(),
  title,
  address,
  location: { lat, lng },
})

/** Sample places for the map search: several near the sample shops, and one in another city. */
const places = [
  place('观前街', '江苏省苏州市姑苏区观前街', 31.311352, 120.626104),
  place('玄妙观', '江苏省苏州市姑苏区观前街94号', 31.312504, 120.626391),
  place('拙政园', '江苏省苏州市姑苏区东北街178号', 31.324148, 120.629211),
  place('苏州博物馆', '江苏省苏州市姑苏区东北街204号', 31.322916, 120.627521),
  place('平江路历史街区', '江苏省苏州市姑苏区平江路', 31.315602, 120.634118),
  place('网师园', '江苏省苏州市姑苏区带城桥路阔家头巷11号', 31.300116, 120.634942),
  place('苏州大学（天赐庄校区）', '江苏省苏州市姑苏区十梓街1号', 31.303947, 120.641836),
  place('苏州站', '江苏省苏州市姑苏区苏站路27号', 31.329907, 120.610382),
  place('吴中商城', '江苏省苏州市吴中区东吴北路31号', 31.269204, 120.630517),
  place('城南商业广场', '江苏省苏州市吴中区吴中东路260号', 31.265911, 120.638405),
  place('狮山广场', '江苏省苏州市虎丘区狮山路298号', 31.297815, 120.557423),
  place('苏州河公园', '上海市静安区光复路195号', 31.243218, 121.468307),
]

/** Returns the distance in metres between a point such as "31.2657,120.6381" and a place. */
export function distanceInMetres(point: string, { location: { lat, lng } }: Pick<Place, 'location'>): number {
  const [latitude = 0, longitude = 0] = point.split(',').map(Number)
  const north = latitude - lat
  const east = (longitude - lng) * Math.cos((lat * Math.PI) / 180)
  return Math.round(Math.hypot(north, east) * 111_000)
}

/** Adds the distance from a point to each row, and sorts the rows by distance. */
const from = <Row extends Pick<Place, 'location'>>(point: string, rows: readonly Row[]) =>
  rows
    .map((row) => ({ ...row, _distance: distanceInMetres(point, row) }))
    .sort((one, other) => one._distance - other._distance)

/** Local map service with the sample shops and some other places. Every point on the map has the address of the nearest shop. */
export const mapEndpoints: EndpointGroup = (api, { settings, shops }) => {
  const doors = () =>
    shops.rows.map(({ latitude, longitude, ...shop }) => ({
      ...shop,
      location: { lat: Number(latitude), lng: Number(longitude) },
    }))
  const known = (): Place[] => [
    ...doors().map(({ id, name: title, province, city, area, address, location }) => ({
      id,
      title,
      address: province + city + area + address,
      location,
    })),
    ...places,
  ]

  const open = (path: string, answer: (query: Partial<Record<string, string>>) => object) =>
    api.public.get(`/map/ws/${path}`, ({ query }) =>
      Response.json(
        query.key === settings.map_global_key
          ? { status: 0, message: 'Success', ...answer(query) }
          : { status: 311, message: 'key格式错误' },
      ),
    )

  open('geocoder/v1', ({ location = '', get_poi }) => {
    const [shop] = from(location, doors())
    const { name, province, city, area: district, address: street_number } = shop!
    return {
      result: {
        address: province + city + district + street_number,
        formatted_addresses: { recommend: name, rough: district + street_number },
        address_component: {
          nation: '中国',
          province,
          city,
          district,
          street: street_number.replace(/\d.*/, ''),
          street_number,
        },
        ...(get_poi === '1' && { pois: from(location, known()).slice(0, 10) }),
      },
    }
  })

  open('place/v1/suggestion', ({ keyword = '', region = '', location }) => {
    const found = known().filter(({ title, address }) => (title + address).includes(keyword))
    const there = found.filter(({ address }) => address.includes(region))
    const rows = there.length ? there : found
    return { count: rows.length, data: location ? from(location, rows) : rows }
  })

  // Returns the same map picture for every place.
  api.public.get(
    '/map/ws/staticmap/v2',
    () => new Response(null, { status: 302, headers: { location: '/sandbox/pictures/map.svg' } }),
  )

  // Replaces the map websites that the app opens. The page only shows the place and the position in the URL.
  api.public.get('/sandbox/map/*', ({ query: { name, position, address, to, fromcoord } }) => {
    const text = [name ?? address ?? to, position ?? fromcoord].filter(Boolean).join('　')
    return htmlResponse('地图', html`<p>${text}</p>`)
  })
}
