/**
 * Creates an empty location of a shop or company. Province, city and area are stored as names. Fields with "$" contain the text
 * shown in the form.
 */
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
