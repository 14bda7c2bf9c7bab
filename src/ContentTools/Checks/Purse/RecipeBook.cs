using BrindleCove.ContentTools.Checks.Tables;
using BrindleCove.ContentTools.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.ContentTools.Checks.Purse;

/// <summary>How goods come into being, and whether the player may make them yet.</summary>
/// <param name="done">The quests that they have finished.</param>
internal sealed class RecipeBook(GameContent content, ThriftyPlayer player, Belongings belongings, IReadOnlySet<int> done)
{
    /// <summary>Each with the workshop, the bed or the animal that it takes, and the building in whose row it stands.</summary>
    private readonly List<(RecipeBase Recipe, string Maker, LevelUnlockableBuildingInfo Building)> _recipes =
    [
        .. from workshop in content.Table<ProductionBuildingInfoCollection>().ProductionBuildings
           from recipe in workshop.Recipes
           select (recipe, workshop.Type, workshop),
        .. from bed in content.Table<FarmBuildingInfoCollection>().FarmBuildings
           from recipe in bed.Recipes
           select (recipe, bed.Type, bed),
        .. from stable in content.Table<AnimalBuildingInfoCollection>().AnimalBuildings
           from animal in stable.Recipes
           select (animal, animal.AnimalType, stable),
    ];

    public IEnumerable<AnimalRecipe> Animals => _recipes.Select(made => made.Recipe).OfType<AnimalRecipe>();

    /// <summary>One that is open, if there is any. None: nothing makes such goods.</summary>
    public RecipeBase? Find(ExchangeData goods)
    {
        if (goods.Type != ExchangeType.ResourceItem) return null;
        var recipes = _recipes.ConvertAll(made => made.Recipe).FindAll(recipe => recipe.Product == goods.SubType);
        return recipes.Find(recipe => WhyLocked(recipe) == null) ?? recipes.FirstOrDefault();
    }

    /// <summary>None: it is open by now.</summary>
    public Mistake? FindFault(StoryQuestInfo quest, RecipeBase recipe) => WhyLocked(recipe) is { } why
        ? Mistake.InTable(
            recipe switch
            {
                FarmRecipe => ContentTables.NameOf<FarmBuildingInfoCollection>(),
                AnimalRecipe => ContentTables.NameOf<AnimalBuildingInfoCollection>(),
                _ => ContentTables.NameOf<ProductionBuildingInfoCollection>(),
            },
            $"{_recipes.Find(made => made.Recipe == recipe).Building.Row()}, Product {recipe.Product}",
            $"the quest {quest.QuestId} wants it when players have level {player.Level}, and {why}")
        : null;

    /// <summary>Whoever has bought an animal gets what it gives.</summary>
    private string? WhyLocked(RecipeBase recipe)
    {
        var maker = _recipes.Find(made => made.Recipe == recipe).Maker;
        var isThere = recipe is ProductionRecipe ? belongings.IsOpen(maker) : belongings.CountOf(maker) > 0;
        if (!isThere) return $"nobody has a {maker} by then. Let an earlier quest ask for one.";
        if (recipe is AnimalRecipe) return null;
        if (recipe.UnlockLevel > player.Level) return $"its recipe opens at level {recipe.UnlockLevel}. Lower \"UnlockLevel\".";
        var missing = recipe.RequiredQuestIds.FindAll(id => !done.Contains(id));
        return missing.Count > 0 ? $"its recipe waits for the quest {missing[0]}. Change \"RequiredQuestIds\"." : null;
    }
}
