/** A region's name where there is little room. */
export const truncateRegionName = (name = ''): string => (name.length > 3 ? `${name.slice(0, 3)}...` : name)
