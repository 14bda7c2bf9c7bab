/*
 * Hands out the resolvers that pick sub-items of a multiple item by clearance or by progress. The
 * service adds its own managers to what the caller passes, so a caller needs only a filter or a
 * subtype. A resolver reads those managers when Resolve is called, so the same one can answer
 * differently later.
 */
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Encounters;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.SubItems;

/// <summary>Makes resolvers, a new one for each question.</summary>
public interface ISubItemResolverGenerator : IService
{
    /// <summary>
    /// The filter sees the kind alone, even for the active sub-item. With three sub-items and a
    /// clear count of 1, the second and third are put to it.
    /// </summary>
    ISubItemsResolver GetUnclearedSubItemsResolver(Predicate<MapItemTypeTuple> filter);
    ISubItemsResolver GetClearedSubItemsResolver(Predicate<MapItemTypeTuple> filter);

    /// <param name="subType">None: any.</param>
    ISubItemsResolver GetCompletedEncountersResolver(string? subType);

    /// <inheritdoc cref="GetCompletedEncountersResolver"/>
    ISubItemsResolver GetIncompletedEncountersResolver(string? subType);

    /// <inheritdoc cref="GetCompletedEncountersResolver"/>
    ISubItemsResolver GetFinishedRestorablesResolver(string? subType);

    /// <inheritdoc cref="GetCompletedEncountersResolver"/>
    ISubItemsResolver GetUnFinishedRestorablesResolver(string? subType);
}

/// <inheritdoc cref="ISubItemResolverGenerator"/>
public sealed class SubItemResolverGenerator : Service, ISubItemResolverGenerator
{
    /// <summary>
    /// The first two go to all the resolvers: they give the map's data and how far a root item is
    /// cleared. The other two serve only those that ask about the active sub-item's progress.
    /// </summary>
    [Inject] private readonly IMapPlacementDataManager _placements = null!;
    [Inject] private readonly MapClearDataManager _clears = null!;
    [Inject] private readonly IEncounterProgress _encounters = null!;
    [Inject] private readonly IRestorationManager _restorations = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_placements, _clears, _encounters, _restorations];

    public ISubItemsResolver GetUnclearedSubItemsResolver(Predicate<MapItemTypeTuple> filter) =>
        new UnclearedSubItemsResolver(_placements, _clears, filter);
    public ISubItemsResolver GetClearedSubItemsResolver(Predicate<MapItemTypeTuple> filter) =>
        new ClearedSubItemsResolver(_placements, _clears, filter);

    public ISubItemsResolver GetCompletedEncountersResolver(string? subType) =>
        new CompletedEncountersResolver(_placements, _clears, _encounters, subType);

    public ISubItemsResolver GetIncompletedEncountersResolver(string? subType) =>
        new IncompletedEncountersResolver(_placements, _clears, _encounters, subType);

    public ISubItemsResolver GetFinishedRestorablesResolver(string? subType) =>
        new FinishedRestorablesResolver(_placements, _clears, _restorations, subType);

    /// <summary>
    /// An active building is asked whether it is finished; those that come after it count without
    /// being asked.
    /// </summary>
    public ISubItemsResolver GetUnFinishedRestorablesResolver(string? subType) =>
        new UnfinishedRestorablesResolver(_placements, _clears, _restorations, subType);
}
