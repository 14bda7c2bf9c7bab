/*
 * Adds up, over one map, how many sub-items of its multiple items are uncleared, completed or
 * finished. Each question gets its resolver from the generator; Count runs it on the definition of
 * each root item and sums the lengths of the lists.
 */
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.SubItems;

/// <inheritdoc cref="ISubItemCounter"/>
public sealed class SubItemCounter : Service, ISubItemCounter
{
    [Inject] private readonly ISubItemResolverGenerator _generator = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_generator];

    /// <summary>
    /// A kind that is no basic map item gives 0 without a resolver being made.
    /// </summary>
    public int GetUnclearedBasicItemsCount(MapDefinitions mapDefinitions, MapItemTypeTuple kind) =>
        kind.Type.IsBasicMapItem() ? Count(mapDefinitions, _generator.GetUnclearedSubItemsResolver(item => item == kind)) : 0;

    public int GetCompletedEncountersCount(MapDefinitions mapDefinitions, string subType) =>
        Count(mapDefinitions, _generator.GetCompletedEncountersResolver(subType));

    public int GetFinishedRestorablesCount(MapDefinitions mapDefinitions, string subType) =>
        Count(mapDefinitions, _generator.GetFinishedRestorablesResolver(subType));

    private static int Count(MapDefinitions map, ISubItemsResolver resolver) =>
        map.MultipleItemDefinitionById.Keys.Sum(root => resolver.Resolve(map.MapItemDefinitionsById[root]).Count);
}
