/** Where a shop or a company is. The region goes by its names; fields with a dollar are what the form shows. */
export const newSite = () => ({
  province: '',
  city: '',
  area: '',
  $area: '',
  longitude: '' as number | '',
  latitude: '' as number | '',
  $local: '',
  address: '',
})

export type Site = ReturnType<typeof newSite>
