import { config } from '@/config'
import type { Poster } from '@/platform/posters'

const { background, qrCode, avatar, name } = config.wheelPoster

/** Poster that invites customers to the lucky wheel. The same poster is used for all wheels. */
export const wheelPoster: Poster = {
  name: '幸运大转盘',
  width: 320,
  height: 550,
  parts: [
    { picture: background, x: 0, y: 0, width: 320, height: 550 },
    { picture: qrCode, x: 230, y: 450, width: 64, height: 64 },
    { picture: avatar, x: 30, y: 450, width: 40, height: 40 },
    { text: name, x: 80, y: 475, size: 16, color: '#373842' },
    { text: '邀请您长按识别二维码参与抽奖啦!', x: 30, y: 510, size: 12, color: '#9E9CA5' },
  ],
}
