import type { Part } from '../../app.ts'

/** Some of the country, by official codes: two digits for each level. */
const names: [code: string, name: string][] = [
  ['31', '上海市'],
  ['3101', '市辖区'],
  ['310101', '黄浦区'],
  ['310104', '徐汇区'],
  ['310106', '静安区'],
  ['310112', '闵行区'],
  ['310115', '浦东新区'],
  ['32', '江苏省'],
  ['3201', '南京市'],
  ['320102', '玄武区'],
  ['320104', '秦淮区'],
  ['320106', '鼓楼区'],
  ['320115', '江宁区'],
  ['3202', '无锡市'],
  ['320211', '滨湖区'],
  ['320213', '梁溪区'],
  ['320282', '宜兴市'],
  ['3205', '苏州市'],
  ['320505', '虎丘区'],
  ['320506', '吴中区'],
  ['320507', '相城区'],
  ['320508', '姑苏区'],
  ['320509', '吴江区'],
  ['320583', '昆山市'],
  ['33', '浙江省'],
  ['3301', '杭州市'],
  ['330102', '上城区'],
  ['330106', '西湖区'],
  ['330110', '余杭区'],
  ['3302', '宁波市'],
  ['330203', '海曙区'],
  ['330212', '鄞州区'],
]

const regionsIn = (parent: string): object[] =>
  names
    .filter(([code]) => code.length === parent.length + 2 && code.startsWith(parent))
    .map(([code, name]) => ({ code: code.padEnd(6, '0'), name, children: regionsIn(code) }))

export const regions: Part = (api) => {
  api.get('/mall/region/get3LevelData', () => regionsIn(''))
}
