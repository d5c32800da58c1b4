import { usePagedList } from '@/components/requests/usePagedList'

/** Placeholder data for the pages of rented devices, because no back end has these records yet. */
export const leasedDevice = {
  type: '帐篷',
  shop: '湖畔露营装备店',
  leased: '120分钟',
  times: '1次',
  rental: {
    orderNo: '456781',
    facts: {
      '借出时间：': '2022-12-06 12：00',
      '归还时间：': '2022-12-06 12：00',
      租赁总时长: '2小时',
    },
  },
}

const rows = [1, 2, 3].map((id) => ({ id }))
export const usePlaceholderRentals = () => usePagedList({ load: () => Promise.resolve({ data: rows }) })
