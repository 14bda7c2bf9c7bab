/*
 * Checks foods first and then the taverns that serve them. A tavern is measured against all foods
 * in the table, so a change to a food, or to the level of its goods, can make a tavern wrong whose
 * own row is untouched.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Buildings.Taverns.Popup;

namespace BrindleCove.ContentTools.Checks.Tables.Buildings;

/// <summary>Every guest gets something to eat, and the cook a gift for his trouble.</summary>
public sealed class KitchenRule : IContentRule
{
    private const int Firewood = TavernFoodInfoCollection.FIRE_RESOURCE_TYPE;

    public IEnumerable<Mistake> Check(GameContent content)
    {
        var foods = content.Table<TavernFoodInfoCollection>().TavernFoodInfos;
        foreach (var food in foods.Where(food => food.BaseRecipe.Count(TavernFoodInfoCollection.IsFire) != 1))
            yield return Mistake.InTable<TavernFoodInfoCollection>(
                $"Type {food.Type}", $"exactly one line of \"BaseRecipe\" is the fire, item {Firewood}.");
        // The fire is a line of the recipe like the others and takes up one of the places.
        foreach (var food in foods.Where(food => food.BaseRecipe.Count > TavernTemplates.MostIngredients
            || food.BaseRecipe.Exists(item => item.Type != ExchangeType.ResourceItem)))
            yield return Mistake.InTable<TavernFoodInfoCollection>(
                $"Type {food.Type}", $"its \"BaseRecipe\" takes only goods, and with the fire at most {TavernTemplates.MostIngredients}.");
        foreach (var tavern in content.Table<TavernBuildingInfoCollection>().TavernBuildingInfos)
        {
            // Targets of 0 or less drop out and equal ones count once, so fewer are left than
            // there are gifts: 5, 5 and 10 leave two for three gifts. An empty track passes.
            if (tavern.RewardTrack.Select(gift => gift.Target).Where(target => target > 0).Distinct().Count() < tavern.RewardTrack.Count)
                yield return Mistake.InTable<TavernBuildingInfoCollection>(
                    tavern.Row(), "each gift of its \"RewardTrack\" needs a \"Target\" of its own, above 0.");
            if (tavern.SlotCount > TavernTemplates.MostGuests)
                yield return Mistake.InTable<TavernBuildingInfoCollection>(
                    tavern.Row(), $"there is room for {TavernTemplates.MostGuests} guests, so \"SlotCount\" can't be higher.");
            // A food is known once its last ingredient is, the fire included. What counts is the
            // level at which the tavern opens, when the choice is smallest.
            var known = foods.Count(food => food.BaseRecipe.TrueForAll(item => content.LevelOf(item.SubType) <= tavern.UnlockLevel));
            // Three guests need four foods; three are not enough.
            if (known <= tavern.SlotCount)
                yield return Mistake.InTable<TavernBuildingInfoCollection>(
                    tavern.Row(),
                    $"{known} foods can be cooked at level {tavern.UnlockLevel}, and more than its {tavern.SlotCount} guests are needed, or they all order the same.");
        }
    }
}
