/** Where a shop or a company is. The region goes by its names; fields with a dollar are what the form shows. */
export const newBusinessLocation = () => ({
  province: '',
  city: '',
  area: '',
  $area: '',
  longitude: '' as number | '',
  latitude: '' as number | '',
  $local: '',
  address: '',
})

export type BusinessLocation = ReturnType<typeof newBusinessLocation>
