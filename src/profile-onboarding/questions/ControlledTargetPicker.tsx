/*
 * Connects the catalogue picker to a field of a form, so that the form holds the chosen targets.
 */
import { type Control, type FieldPath, type FieldValues, useController } from 'react-hook-form';
import { CatalogueTargetPicker } from '../catalogue/CatalogueTargetPicker';
import { type SearchCatalogueOptions } from '../catalogue/useCatalogueSearch';

type ControlledTargetPickerProps<Values extends FieldValues> = {
  control: Control<Values>;
  name: FieldPath<Values>;
  label: string;
  searchOptions: SearchCatalogueOptions;
  includeDetails?: boolean;
};

export function ControlledTargetPicker<Values extends FieldValues>({
  control,
  name,
  ...picker
}: ControlledTargetPickerProps<Values>) {
  // The form owns the value: the picker shows field.value and reports changes through onChange,
  // while the other props pass through untouched.
  const { field } = useController({ control, name });
  return <CatalogueTargetPicker {...picker} onChange={field.onChange} value={field.value} />;
}
