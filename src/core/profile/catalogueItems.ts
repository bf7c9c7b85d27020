/** A food or meal of the catalogue that a member can mark as liked, disliked or not tolerated. */
export type CatalogueTarget = {
  target_type: 'food' | 'meal';
  target_id: string;
  name_fa: string;
  name_en: string;
  category: string | null;
  image_url: string | null;
};

export type CatalogueItemReference = {
  target_type: string;
  target_id: string;
  /** The service returns the names with a stored profile; requests leave them out. */
  name_fa?: string;
  name_en?: string;
};
export type CatalogueConstraintReference = CatalogueItemReference & { details: string | null };
export type CatalogueConstraint = CatalogueTarget & { details: string | null };

/** Converts a stored item to a form value. A missing name is replaced by the item's id. */
export const catalogueTargetForInput = (item: CatalogueItemReference): CatalogueTarget => ({
  target_type: item.target_type as CatalogueTarget['target_type'],
  target_id: item.target_id,
  name_fa: item.name_fa ?? item.target_id,
  name_en: item.name_en ?? item.target_id,
  category: null,
  image_url: null,
});

export const catalogueConstraintForInput = (item: CatalogueConstraintReference): CatalogueConstraint => ({
  ...catalogueTargetForInput(item),
  details: item.details,
});

export const itemReference = ({ target_type, target_id }: CatalogueItemReference): CatalogueItemReference => ({
  target_type,
  target_id,
});

export const constraintReference = (item: CatalogueConstraintReference): CatalogueConstraintReference => ({
  ...itemReference(item),
  details: item.details,
});
