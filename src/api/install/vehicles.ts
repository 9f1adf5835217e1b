import { $api } from '@/shell/http'

/** A brand, a series or a model. */
export interface CarName {
  id: string
  name: string
  image?: string | null
  year?: number
}

export interface CarGroup {
  title: string
  names: CarName[]
}

interface BrandGroup {
  code: string
  dataInfos?: { id: string; name: string | null; imageUrl?: string | null }[] | null
}

interface SeriesGroup {
  Name: string | null
  Vehicle_Series?: { Id: string; Name: string | null }[] | null
}

interface YearGroup {
  year: number | string
  infolist?: { VehicleInfoId: string; VehicleName: string | null; Year: number }[] | null
}

const askCentre = async <Group>(path: string, query: Record<string, string>): Promise<Group[]> => {
  const address = `${config.DATACENTER_BASEURL}vehicle/${path}`
  return (await $api.get<{ Data?: Group[] | null } | null>(address, query))?.Data ?? []
}

/** All brands, by their first letter. */
export async function getCarBrands(): Promise<CarGroup[]> {
  const groups = await $api.get<BrandGroup[] | null>('Support/GetTopGroupBrands')
  return (groups || []).map(({ code, dataInfos }) => ({
    title: code,
    names: (dataInfos ?? []).map(({ id, name, imageUrl }) => ({ id, name: name ?? '', image: imageUrl })),
  }))
}

/** The series of a brand, by who builds them. */
export async function getCarSeries(parentId: string): Promise<CarGroup[]> {
  const groups = await askCentre<SeriesGroup>('Brand/GetChildListByParentId', { parentId })
  return groups.map(({ Name, Vehicle_Series }) => ({
    title: Name ?? '',
    names: (Vehicle_Series ?? []).map((series) => ({ id: series.Id, name: series.Name ?? '' })),
  }))
}

/** The models of a series, by year. */
export async function getCarModels(seriesId: string): Promise<CarGroup[]> {
  const groups = await askCentre<YearGroup>('Info/YearInfoListBySeriesID', { seriesId })
  return groups.map(({ year, infolist }) => ({
    title: String(year),
    names: (infolist ?? []).map((model) => ({
      id: model.VehicleInfoId,
      name: model.VehicleName ?? '',
      year: model.Year,
    })),
  }))
}
