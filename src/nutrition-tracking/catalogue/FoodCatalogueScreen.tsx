import { useRouter } from 'expo-router';
import { type ReactNode, useRef, useState } from 'react';
import { type ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button, EmptyState, PageHeading, TextField } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { Screen } from '@/design/components/Screen';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type CatalogueFood, type FoodCataloguePage } from '@/profile-onboarding/catalogue/catalogueRecords';
import { createNutritionCatalogueApi } from '@/profile-onboarding/catalogue/nutritionCatalogueApi';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useApi } from '@/session/useApi';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { QueryState } from '@/shell/queries/QueryState';
import { useQuery } from '@/shell/queries/useQuery';
import { AdministeredFoodCard } from '../catalogueAdministration/AdministeredFoodCard';
import { useCatalogueAdministration } from '../catalogueAdministration/useCatalogueAdministration';
import { CategoryStrip } from './CategoryStrip';
import { FoodCatalogueCard } from './FoodCatalogueCard';
import { FoodDetailsSheet } from './FoodDetailsSheet';
import { foodCatalogueCategoryLabel, formatCatalogueDisplayNumber } from './foodValues';

const PAGE_SIZE = 24;
const EXAMPLE = 'مثلاً عدس یا سینه مرغ';

type FoodSearch = { query: string; category: string; page: number };

/** Every verified food; administrators keep it in order here. */
export function FoodCatalogueScreen() {
  const router = useRouter();
  const isAdmin = useMobileAuth().user?.is_admin === true;
  const [search, setSearch] = useState<FoodSearch>({ query: '', category: '', page: 1 });
  const [shownFood, setShownFood] = useState<CatalogueFood | null>(null);
  const scroll = useRef<ScrollView>(null);
  const foods = useFoodPage(search, isAdmin);
  const administration = useCatalogueAdministration({
    isOnlyFoodOfLaterPage: foods.data?.items.length === 1 && foods.data.page > 1,
    onPageEmptied: () => setSearch((current) => ({ ...current, page: Math.max(1, current.page - 1) })),
  });

  function openPage(page: number) {
    setSearch({ ...search, page });
    scroll.current?.scrollTo({ y: 0, animated: false });
  }

  return (
    <Screen contentContainerStyle={styles.page} contentWidth="reading" scrollRef={scroll}>
      <PageHeading
        action={<Button label="تغذیه" onPress={() => router.push('/member/nutrition')} quiet variant="ghost" />}
        title="کاتالوگ مواد غذایی"
      />
      <FoodCatalogueToolbar
        addButton={isAdmin && administration.addButton}
        category={search.category}
        known={foods.data?.categories}
        onCategory={(category) => setSearch({ ...search, category, page: 1 })}
        onSubmit={(query) => setSearch({ ...search, query, page: 1 })}
      />
      <QueryState
        audience={isAdmin ? 'admin' : 'member'}
        context="nutrition"
        notRefreshedMessage="نتایج کاتالوگ تازه‌سازی نشده‌اند."
        offlineMessage="برای مرور کاتالوگ مواد غذایی به اینترنت وصل شو."
        placeholder={420}
        query={foods}
      >
        {(page) => (
          <View style={styles.foods}>
            {page.items.length === 0 && (
              <EmptyState title="ماده غذایی پیدا نشد">عبارت جستجو یا دسته‌بندی را تغییر بده.</EmptyState>
            )}
            {page.items.map((food) => {
              const shared = { food, onDetails: () => setShownFood(food) };
              return isAdmin ? (
                <AdministeredFoodCard key={food.id} {...shared} onSheet={administration.openSheet} />
              ) : (
                <FoodCatalogueCard key={food.id} {...shared} />
              );
            })}
            <FoodPagination onPage={openPage} page={page} />
          </View>
        )}
      </QueryState>
      <FoodDetailsSheet food={shownFood} onClose={() => setShownFood(null)} />
      {isAdmin && administration.sheet}
    </Screen>
  );
}

function useFoodPage({ query, category, page }: FoodSearch, isAdmin: boolean) {
  const api = useApi(createNutritionCatalogueApi);
  const search = { query, category, page, pageSize: PAGE_SIZE };
  return useQuery({
    queryKey: nutritionKeys.foodCatalogue({ ...search, scope: isAdmin ? 'admin' : 'member' }),
    queryFn: () => (isAdmin ? api.getAdminFoodCatalogue(search) : api.getFoodCatalogue(search)),
    // It hardly changes, but for whoever changes it.
    staleTime: isAdmin ? 0 : 'static',
  });
}

type FoodCatalogueToolbarProps = {
  addButton: ReactNode;
  category: string;
  /** As the shown page names them; none while it loads. */
  known: readonly string[] | undefined;
  onCategory: (category: string) => void;
  onSubmit: (query: string) => void;
};

function FoodCatalogueToolbar({ addButton, category, known, onCategory, onSubmit }: FoodCatalogueToolbarProps) {
  const [text, setText] = useState('');
  // They stay while another page loads, so that the chosen one doesn't vanish under the finger.
  const [categories, setCategories] = useState<readonly string[]>([]);
  if (known && known !== categories) setCategories(known);
  const submit = () => onSubmit(text.trim());
  return (
    <View style={styles.toolbar}>
      <View style={styles.search} testID="food-search-row">
        <View style={styles.searchField}>
          <TextField
            accessibilityLabel="جستجوی مواد غذایی"
            onChangeText={setText}
            onSubmitEditing={submit}
            placeholder={EXAMPLE}
            returnKeyType="search"
            value={text}
          />
        </View>
        <Button label="جست‌وجو" onPress={submit} />
      </View>
      {addButton}
      <CategoryStrip
        label="گروه مواد غذایی"
        onChange={onCategory}
        options={[
          { value: '', label: 'همه گروه‌ها' },
          ...categories.map((value) => ({ value, label: foodCatalogueCategoryLabel(value) })),
        ]}
        selected={category}
      />
    </View>
  );
}

type FoodPaginationProps = { page: FoodCataloguePage; onPage: (page: number) => void };

function FoodPagination({ page: { page, page_size, total }, onPage }: FoodPaginationProps) {
  const count = Math.max(1, Math.ceil(total / page_size));
  if (count === 1) return null;
  return (
    <View style={styles.pages}>
      <Button disabled={page <= 1} label="قبلی" onPress={() => onPage(page - 1)} quiet variant="secondary" />
      <Text style={textStyles.text}>
        {formatCatalogueDisplayNumber(page, 0)} / {formatCatalogueDisplayNumber(count, 0)}
      </Text>
      <Button disabled={page >= count} label="بعدی" onPress={() => onPage(page + 1)} quiet variant="secondary" />
    </View>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  page: { gap: spacing[5], paddingVertical: spacing[5] },
  toolbar: { gap: spacing[3] },
  search: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
  // The example stands whole in its field; with large letters the button goes below.
  searchField: { flexBasis: 200, flexGrow: 1, flexShrink: 1 },
  foods: { gap: spacing[3] },
  pages: { ...RTL_ROW, alignItems: 'center', justifyContent: 'space-between' },
});
