import { onActivated } from 'vue'
import type { CarInfo } from '@/api/install/orderRecord'
import { appStore } from '../../store'

/** When the form is shown again after the choice of cars, takes over the model that was chosen there. */
export function usePickedModel(
  car: () => CarInfo | null | undefined,
  tellYear?: (year: number | null | undefined) => void,
): void {
  onActivated(() => {
    const { isSelectVehicle, vehicleMark, carYear, ...model } = appStore.tempCarInfo
    const target = car()
    if (!isSelectVehicle || !target) return
    if (vehicleMark) {
      Object.assign(target, model)
      tellYear?.(carYear)
    }
    appStore.setTempCarInfo({ isSelectVehicle: false })
  })
}
