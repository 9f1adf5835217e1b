/** How a `ReasonDialog` asks why a result or an acceptance is taken back. */
export const reasonQuestions = {
  withdraw: {
    title: '撤回',
    text: '若确定要撤回重新处理,请填写原因',
    placeholder: '请输入撤回原因',
    required: '撤回原因不能为空',
  },
  cancel: {
    title: '取消接单',
    text: '若确定取消接单,请填写原因',
    placeholder: '请输入取消接单原因',
    required: '取消接单原因不能为空',
  },
}
