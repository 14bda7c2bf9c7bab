/*
 * Tells RewardSearcher which items on the map count as a source of some goods. Most questions go
 * on to GoodsSources, but an animal building is searched slot by slot. The best slot is kept in
 * the MapItemSearchResult that is passed in, so several buildings can compete for it.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>Finds where goods come from: trees, beds, animals, workshops, people.</summary>
public sealed class ResourceItemSearcher : RewardSearcher, IGoodsFinder
{
    /// <summary>The animal that is nearest to giving something.</summary>
    private static readonly AnimalState[] Preferred = [AnimalState.ReadyToClaim, AnimalState.Producing, AnimalState.Waiting];

    [Inject] private readonly GoodsSources _sources = null!;
    [Inject] private readonly IBuildingInfoManager _infos = null!;
    [Inject] private readonly IAnimalBuildingManager _animalBuildingManager = null!;

    public bool LiesInReach(int goods) => FindMapItem(goods).OpenItems.Any(item => item.ItemType.IsBasicMapItem());

    protected override int ExchangeKind => ExchangeType.ResourceItem;
    protected override bool IsWithin(MapItemDefinition place, int subType) => _sources.TryFindInMultiStateItem(place, subType);
    protected override bool IsBed(MapItemDefinition item, int subType) => _sources.Grows(item, subType);

    /// <summary>
    /// Items that have an info are judged by what clearing them gives, and the others by
    /// GoodsSources.
    /// </summary>
    protected override bool Gives(MapItemDefinition item, int subType) =>
        MapItemInfoManager.GetInfo(item) != null ? IsClearedFor(item, subType) : _sources.Yields(item, subType);

    protected override bool Choose(MapItemDefinition item, int subType, MapItemSearchResult result) =>
        item.ItemType == MapItemType.AnimalBuilding && TryFindInAnimalBuilding(item, subType, result);

    /// <summary>
    /// True means that this building has a fitting slot, even if the result keeps a better one from
    /// another building.
    /// </summary>
    private bool TryFindInAnimalBuilding(MapItemDefinition item, int subType, MapItemSearchResult result)
    {
        var recipes = _infos.GetAnimalBuildingInfo(item.ItemSubType).Recipes;
        // No recipe here has the goods as its product, so each animal with a recipe here will do,
        // and a depleted one is taken first.
        var isFarewell = !recipes.Exists(recipe => recipe.Product == subType);
        var slots = _animalBuildingManager.GetSlotModels(item).Where(slot =>
            recipes.Find(recipe => recipe.AnimalType == slot.AnimalType) is { } recipe
                && (isFarewell || recipe.Product == subType)).ToList();
        var chosen = isFarewell ? slots.Find(slot => slot.State == AnimalState.Depleted) : null;
        // The first state with a slot wins: of a waiting and a producing animal, the producing one
        // is chosen.
        foreach (var state in Preferred) chosen ??= slots.Find(slot => slot.State == state);
        if (chosen == null) return false;
        // Ranks run from 0 for ReadyToClaim to 2 for Waiting; Depleted isn't in the array and gets
        // -1. On a tie the earlier building stays.
        if (result.AnimalSlotModel == null || Rank(chosen) < Rank(result.AnimalSlotModel))
            (result.AnimalSlotBuildingMapItem, result.AnimalSlotModel) = (item, chosen);
        return true;
    }

    private static int Rank(AnimalSlotModel slot) => Array.IndexOf(Preferred, slot.State); // a farewell comes first
}
