/** What every field takes, however it is filled. */
export interface FieldProps {
  label: string
  placeholder?: string
  required?: boolean
  disabled?: boolean
  /** What is wrong, shown under the value. */
  error?: string
}
