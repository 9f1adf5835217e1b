import { nextTick, reactive, ref } from 'vue'
import { getCarBrands, getCarModels, getCarSeries, type CarName } from '@/api/install/vehicles'
import { backOne } from '@/shell/screen/exits'
import { useAction } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { appStore, type ChosenCar } from '../../store'
import { useCarList } from './useCarList'

type Level = 'brand' | 'series' | 'model'

const unknownModel = '未定义车型'

/** The choice of a car: brand, series, model. The screen that asked for it reads the result from `appStore`. */
export function useCarChoice() {
  const brands = useCarList(getCarBrands, { nothing: '未获取到车辆品牌数据', failed: '获取车辆品牌失败' })
  const series = useCarList(getCarSeries, { nothing: '未获取到车系数据', failed: '获取车系失败' })
  const models = useCarList(getCarModels, { nothing: '未获取到车型数据', failed: '获取车型失败' })

  const level = ref<Level>('brand')
  const places: Partial<Record<Level, number>> = {}
  /** `place`: the scroll position at which the user last left the level `next`. */
  function turnTo(next: Level, place = 0) {
    places[level.value] = window.scrollY
    level.value = next
    void nextTick(() => window.scrollTo(0, place))
  }

  function begin() {
    series.empty()
    models.empty()
    level.value = 'brand'
    appStore.setTempCarInfo({ vehicleMark: false, isSelectVehicle: true })
    return brands.load()
  }

  function pickBrand({ id, name }: CarName) {
    turnTo('series')
    appStore.setTempCarInfo({
      carBrandId: id,
      carBrandName: name,
      carSeriesId: null,
      carSeriesName: null,
      carModelId: null,
      carModelName: null,
      carYear: null,
    })
    void series.load(id)
  }

  function pickSeries({ id, name }: CarName) {
    turnTo('model')
    appStore.setTempCarInfo({ carSeriesId: id, carSeriesName: name })
    void models.load(id)
  }

  function toBrands() {
    series.empty()
    turnTo('brand', places.brand)
  }

  function toSeries() {
    models.empty()
    turnTo('series', places.series)
  }

  const leave = useLeave()
  const { run: choose } = useAction({
    send: (choice: Partial<ChosenCar>) => appStore.setTempCarInfo({ ...choice, vehicleMark: true }),
    then: backOne(),
  })
  const fullName = (...model: string[]) => {
    const { carBrandName, carSeriesName } = appStore.tempCarInfo
    return [carBrandName, carSeriesName, ...model].join('/')
  }

  const pickModel = ({ id, name, year }: CarName) =>
    choose({ carModelId: id, carModelName: name, carFullName: fullName(name), carYear: year })
  const pickUnknown = () =>
    choose({
      carModelId: null,
      carModelName: unknownModel,
      carFullName: fullName(unknownModel),
      carYear: 0,
    })
  const pickNoModel = () => choose({ carFullName: fullName() })

  return reactive({
    level,
    brands,
    series,
    models,
    begin,
    pickBrand,
    pickSeries,
    pickModel,
    pickUnknown,
    pickNoModel,
    toBrands,
    toSeries,
    leave: () => leave(backOne()),
  })
}
