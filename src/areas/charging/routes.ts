import type { AreaRoutes } from '..'

export default {} satisfies AreaRoutes<'charging'>
