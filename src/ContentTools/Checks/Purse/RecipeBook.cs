using BrindleCove.ContentTools.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.ContentTools.Checks.Purse;

/// <summary>How goods come into being, and whether the player may make them yet.</summary>
/// <param name="player">Who wants to make them.</param>
/// <param name="done">The quests that they have finished.</param>
internal sealed class RecipeBook(GameContent content, ThriftyPlayer player, IReadOnlySet<int> done)
{
    private readonly List<ProductionRecipe> _works =
        [.. content.Table<ProductionBuildingInfoCollection>().ProductionBuildings.SelectMany(info => info.Recipes)];
    private readonly List<FarmRecipe> _crops =
        [.. content.Table<FarmBuildingInfoCollection>().FarmBuildings.SelectMany(bed => bed.Recipes)];

    public IReadOnlyList<AnimalRecipe> Animals { get; } =
        [.. content.Table<AnimalBuildingInfoCollection>().AnimalBuildings.SelectMany(stable => stable.Recipes)];

    /// <summary>One that is open, if there is any. None: nothing makes such goods.</summary>
    public RecipeBase? Find(ExchangeData goods)
    {
        if (goods.Type != ExchangeType.ResourceItem) return null;
        List<RecipeBase> recipes = [.. _works, .. _crops, .. Animals];
        recipes.RemoveAll(recipe => recipe.Product != goods.SubType);
        return recipes.Find(recipe => WhyLocked(recipe) == null) ?? recipes.FirstOrDefault();
    }

    /// <summary>None: it is open by now.</summary>
    public Mistake? FindFault(StoryQuestInfo quest, RecipeBase recipe) => WhyLocked(recipe) is { } why
        ? Mistake.InTable(
            recipe is FarmRecipe
                ? ContentTables.NameOf<FarmBuildingInfoCollection>()
                : ContentTables.NameOf<ProductionBuildingInfoCollection>(),
            $"Product {recipe.Product}",
            $"the quest {quest.QuestId} wants it when players have level {player.Level}, and {why}")
        : null;

    /// <summary>Whoever has bought an animal gets what it gives.</summary>
    private string? WhyLocked(RecipeBase recipe)
    {
        if (recipe is AnimalRecipe) return null;
        if (recipe.UnlockLevel > player.Level) return $"its recipe opens at level {recipe.UnlockLevel}. Lower \"UnlockLevel\".";
        var missing = recipe.RequiredQuestIds.FindAll(id => !done.Contains(id));
        return missing.Count > 0 ? $"its recipe waits for the quest {missing[0]}. Change \"RequiredQuestIds\"." : null;
    }
}
