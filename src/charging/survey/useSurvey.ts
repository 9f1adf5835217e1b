import { computed, ref } from 'vue'
import type { SurveyInfo } from '@/api/charging/orders'
import { saveSurvey, submitSurvey } from '@/api/charging/results'
import { onPage, type Check } from '@/shell/screen/checks'
import { Operation, stages } from '../codes'
import type { ResultAction } from '../order'
import { useResultForm, type ResultProps } from '../result/useResultForm'
import { stageFileChecks } from '../useStageFiles'
import { surveyChecks, surveyRequest } from './survey'

export function useSurvey(props: ResultProps) {
  const result = useResultForm('survey', props, { loaded, checks, send })
  const { order, form } = result
  const attachments = result.useFiles(stages.survey, {
    parameter: () => ({ ...surveyRequest(order, 'save'), ...order }),
  })
  const survey = computed((): SurveyInfo => order.chpWorkOrderInfo ?? {})
  const storedMethod = ref<number | null>()

  function loaded(): void {
    order.chpWorkOrderInfo ??= {}
    storedMethod.value = survey.value.surveyMethod
    void form.load({
      orderType: order.workOrderInfo?.orderType ?? undefined,
      operationCode: Operation.survey,
    })
    void attachments.load(order.resourcesList)
  }

  const fileChecks = stageFileChecks(() => [attachments])

  function checks(): Check[] {
    return [
      ...onPage('service', [...surveyChecks(survey.value, storedMethod.value), form.submitCheck]),
      ...onPage('files', fileChecks),
    ]
  }

  function send(action: ResultAction): Promise<unknown> {
    return (action === 'save' ? saveSurvey : submitSurvey)({
      ...surveyRequest(order, action),
      // When the rule asks for no files, none are sent, and the stored ones stay.
      ...(attachments.rule?.items.length && { resourcesInfo: attachments.collect().files }),
      dynamicFormData: form.pack(),
    })
  }

  return { result, attachments, survey, storedMethod }
}
