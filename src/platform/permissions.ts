/** What the user has allowed the app on Android; other systems ask by themselves, with the app's reason. */
export async function isAllowed(use: 'CAMERA' | 'GALLERY' | 'LOCATION'): Promise<boolean> {
  if (use === 'LOCATION') {
    const { Geolocation } = await import('@capacitor/geolocation')
    // Fails while the phone's location service is off.
    const states = await Geolocation.checkPermissions().catch(() => undefined)
    return states?.coarseLocation === 'granted'
  }
  const { Camera } = await import('@capacitor/camera')
  const { camera, photos } = await Camera.checkPermissions()
  return (use === 'CAMERA' ? camera : photos) === 'granted'
}
