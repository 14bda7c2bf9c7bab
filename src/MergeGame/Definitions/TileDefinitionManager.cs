/*
 * Fetches the tables of things, chains, generators and combiners from the host in Init and turns
 * them into dictionaries, from which the queries are answered. Chains are indexed twice: by their
 * own id, and backwards from each thing to its chain and tier, so that level and successor need no
 * search. Until Init has run the tables are empty: most queries then answer with null or a
 * default, while GetTileDefinition and Require throw.
 */
using System.Collections;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Library;

namespace BrindleCove.MergeGame.Definitions;

/// <summary>Knows every kind of thing, and its place in its chain.</summary>
public sealed class TileDefinitionManager : MiniGameBaseManager<TileDefinitionManager>
{
    /// <summary>For <see cref="GetNextItemInRecipe"/>: the chain ends here.</summary>
    public const int NoNextItem = -1;

    private TileDefinitionCollection _definitionsCollection = new();
    private TileCombinerCollection _combinerCollection = new();
    private Dictionary<int, TileDefinitionData> _tileDefinitionLookUpTable = [];
    private Dictionary<int, TileGeneratorData> _generatorLookUpTable = [];
    private Dictionary<int, TileCombinerData> _combinerLookUpTable = [];
    private Dictionary<int, TileRecipeData> _recipes = [];
    /// <summary>
    /// A miss reads as the default pair, no recipe and tier 0; the queries for chain and level rely
    /// on that.
    /// </summary>
    private Dictionary<int, (TileRecipeData Recipe, int Tier)> _tileDefinitionIdToRecipeLookUpTable = [];

    /// <summary>
    /// An iterator: nothing happens until the caller first steps it, and then all of it runs in
    /// that one step.
    /// </summary>
    public override IEnumerator Init()
    {
        var host = MergeHost.Definitions;
        _definitionsCollection = host.GetDefinition<TileDefinitionCollection>() ?? new();
        _combinerCollection = host.GetDefinition<TileCombinerCollection>() ?? new();
        // A repeated id makes ToDictionary throw, here and for the tables below, and the manager
        // never gets as far as reporting itself ready.
        _tileDefinitionLookUpTable = _definitionsCollection.TileDefinitionList.ToDictionary(definition => definition.Id);
        _recipes = (host.GetDefinition<TileRecipeCollection>()?.TileRecipeList ?? []).ToDictionary(recipe => recipe.Id);
        // A chain of 5, 6, 7 yields 5 at tier 0, 6 at tier 1 and 7 at tier 2. A thing may stand in
        // one chain only, and there only once, or this throws.
        _tileDefinitionIdToRecipeLookUpTable =
            _recipes.Values.SelectMany(recipe => recipe.TileEvolveStepIds.Select((id, tier) => (id, recipe, tier)))
            .ToDictionary(step => step.id, step => (step.recipe, step.tier));
        _generatorLookUpTable = (host.GetDefinition<TileGeneratorCollection>()?.TileGeneratorList ?? [])
            .ToDictionary(generator => generator.Id);
        _combinerLookUpTable = _combinerCollection.TileCombinerList.ToDictionary(combiner => combiner.Id);
        // Comes last, so that readiness is not reported before the tables are filled.
        SetManagerReady();
        yield break;
    }

    /// <summary>
    /// The list itself, not a copy: entries added to it later don't reach the lookup table built in
    /// Init.
    /// </summary>
    public TileDefinitionCollection GetDefinitionCollection() => _definitionsCollection;
    public TileCombinerCollection GetCombinerCollection() => _combinerCollection;
    public TileDefinitionData? GetTileDefinitionData(int definitionId) => _tileDefinitionLookUpTable.GetValueOrDefault(definitionId);
    public TileGeneratorData? GetGeneratorDefinition(int generatorId) => _generatorLookUpTable.GetValueOrDefault(generatorId);
    public TileCombinerData? GetCombinerDefinition(int combinerId) => _combinerLookUpTable.GetValueOrDefault(combinerId);

    /// <summary>The chain that holds the thing; none if it stands alone.</summary>
    public TileRecipeData? GetRecipeForTileDefinition(int definitionId) =>
        _tileDefinitionIdToRecipeLookUpTable.GetValueOrDefault(definitionId).Recipe;

    /// <summary>Counts from 1. A thing without a chain is of level 1.</summary>
    public int GetLevelForTileDefinition(int definitionId) => _tileDefinitionIdToRecipeLookUpTable.GetValueOrDefault(definitionId).Tier + 1;

    /// <summary>The thing at that place of the chain, counted from 0.</summary>
    public int GetTileDefinition(int recipeId, int tierNo) => _recipes.TryGetValue(recipeId, out var recipe)
        ? recipe.TileEvolveStepIds[tierNo]
        : throw new ArgumentException($"No chain {recipeId}", nameof(recipeId));

    /// <summary>What two of these make; <see cref="NoNextItem"/> for the last of a chain.</summary>
    public int GetNextItemInRecipe(int definitionId) =>
        _tileDefinitionIdToRecipeLookUpTable.TryGetValue(definitionId, out var place)
            && place.Tier + 1 < place.Recipe.TileEvolveStepIds.Count
            ? place.Recipe.TileEvolveStepIds[place.Tier + 1]
            : NoNextItem;

    /// <summary>
    /// True as well for a thing without a chain and for an unknown id, since neither has a next
    /// item.
    /// </summary>
    public bool IsMaxLevelItem(int definitionId) => GetNextItemInRecipe(definitionId) == NoNextItem;

    /// <exception cref="InvalidOperationException">Nobody knows such a thing.</exception>
    internal TileDefinitionData Require(int definitionId) =>
        GetTileDefinitionData(definitionId) ?? throw new InvalidOperationException($"No thing {definitionId} is defined");
}
