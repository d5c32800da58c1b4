/** Shortens a region's name to three characters, because the filter menus are narrow. */
export const truncateRegionName = (name = ''): string => (name.length > 3 ? `${name.slice(0, 3)}...` : name)
