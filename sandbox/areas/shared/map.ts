import type { Part } from '../../app.ts'

/** Knows the streets of the sample shops: every place lies at the nearest of them. */
export const map: Part = (api, { settings, shops }) => {
  api.public.get('/map/ws/geocoder/v1', ({ query }) => {
    if (query.key !== settings.map_global_key) return Response.json({ status: 311, message: 'key格式错误' })
    const [latitude = 0, longitude = 0] = (query.location ?? '').split(',').map(Number)
    const distance = (shop: { latitude: string; longitude: string }) =>
      Math.hypot(Number(shop.latitude) - latitude, Number(shop.longitude) - longitude)
    const shop = shops.rows.reduce((near, one) => (distance(one) < distance(near) ? one : near))
    const { province, city, area: district, address: street_number } = shop
    return Response.json({
      status: 0,
      message: 'Success',
      result: {
        address: province + city + district + street_number,
        formatted_addresses: { recommend: shop.name, rough: district + street_number },
        address_component: {
          nation: '中国',
          province,
          city,
          district,
          street: street_number.replace(/\d.*/, ''),
          street_number,
        },
      },
    })
  })
}
