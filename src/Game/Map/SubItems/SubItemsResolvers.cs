/*
 * Fills in the resolver template for two families of questions. The first goes by clearance and
 * puts a filter to the kind. The second asks whether encounters or restorable buildings are done,
 * and needs their progress only for the active sub-item. For the others their place decides:
 * cleared ones count as finished, those still to come as unfinished.
 */
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Encounters;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.SubItems;

/// <summary>By what was cleared, whatever it is.</summary>
public abstract class ClearanceSubItemsResolver(IMapPlacementDataManager placements, MapClearDataManager clears,
    Predicate<MapItemTypeTuple> filter)
    : SubItemsResolver(placements, clears)
{
    protected override bool IsApplicableInactiveItem(MapItemTypeTuple kind) => filter(kind);
    protected override bool IsApplicableActiveItem(MapItemDefinition rootItem, MapItemTypeTuple kind) => filter(kind);
}

public sealed class ClearedSubItemsResolver(IMapPlacementDataManager placements, MapClearDataManager clears,
    Predicate<MapItemTypeTuple> filter)
    : ClearanceSubItemsResolver(placements, clears, filter)
{
    /// <summary>
    /// The active sub-item is uncleared, so it is not among these.
    /// </summary>
    protected override SubItemPickMode PickMode => SubItemPickMode.ClearedItems;
}

/// <summary>Also the one that stands there.</summary>
public sealed class UnclearedSubItemsResolver(IMapPlacementDataManager placements, MapClearDataManager clears,
    Predicate<MapItemTypeTuple> filter)
    : ClearanceSubItemsResolver(placements, clears, filter)
{
    /// <summary>
    /// The active one needs no flag of its own here, since it carries UnclearedItems as well.
    /// </summary>
    protected override SubItemPickMode PickMode => SubItemPickMode.UnclearedItems;
}

/// <summary>By whether the player is done with it, as with an encounter or a ruin. What was cleared counts as finished.</summary>
/// <param name="placements">What stands on the maps.</param>
/// <param name="clears">What was cleared.</param>
/// <param name="isOfKind">Tells the types that count.</param>
/// <param name="subType">None means any.</param>
/// <param name="isFinished">Asked about what stands there.</param>
/// <param name="findsFinished">Off: it finds all the others.</param>
public abstract class FinishingSubItemsResolver(
    IMapPlacementDataManager placements, MapClearDataManager clears, Predicate<MapItemType> isOfKind, string? subType,
    Predicate<MapItemDefinition> isFinished, bool findsFinished)
    : SubItemsResolver(placements, clears)
{
    /// <summary>
    /// The active one may be finished before it is cleared, so both directions look at it and leave
    /// the verdict to IsApplicableActiveItem. With three sub-items and a clear count of 1, the
    /// finished are sought at 0 and 1, the others at 1 and 2.
    /// </summary>
    protected override SubItemPickMode PickMode =>
        SubItemPickMode.ActiveItem | (findsFinished ? SubItemPickMode.ClearedItems : SubItemPickMode.UnclearedItems);
    /// <summary>
    /// Progress is not asked about: PickMode has already let through only the inactive ones whose
    /// clearance fits.
    /// </summary>
    protected override bool IsApplicableInactiveItem(MapItemTypeTuple kind) =>
        isOfKind(kind.Type) && (subType == null || subType == kind.Subtype);

    /// <summary>
    /// The kind is tested first, so isFinished is asked only about types that it is meant for. An
    /// unfinished one gives false, which equals findsFinished when the unfinished are sought.
    /// </summary>
    protected override bool IsApplicableActiveItem(MapItemDefinition rootItem, MapItemTypeTuple kind) =>
        IsApplicableInactiveItem(kind) && isFinished(StandingThere(rootItem, kind)) == findsFinished;
}

public abstract class CompletionEncounterResolver(
    IMapPlacementDataManager placements, MapClearDataManager clears, IEncounterProgress encounters, string? subType, bool isCompleted)
    : FinishingSubItemsResolver(
        placements, clears, type => type.IsEncounter(), subType, encounters.IsEncounterCompleted, isCompleted);

/// <summary>
/// Finds the encounters already cleared, and the active one once it is completed.
/// </summary>
public sealed class CompletedEncountersResolver(IMapPlacementDataManager placements, MapClearDataManager clears,
    IEncounterProgress encounters, string? subType)
    : CompletionEncounterResolver(placements, clears, encounters, subType, isCompleted: true);

/// <summary>
/// Finds the encounters still to come, and the active one until it is completed.
/// </summary>
public sealed class IncompletedEncountersResolver(IMapPlacementDataManager placements, MapClearDataManager clears,
    IEncounterProgress encounters, string? subType)
    : CompletionEncounterResolver(placements, clears, encounters, subType, isCompleted: false);

public abstract class FinishingRestorablesResolver(
    IMapPlacementDataManager placements, MapClearDataManager clears, IRestorationManager restorations, string? subType, bool isFinished)
    : FinishingSubItemsResolver(
        placements, clears, type => type.IsRestorableBuilding(), subType, restorations.IsRestorationFinished, isFinished);

public sealed class FinishedRestorablesResolver(IMapPlacementDataManager placements, MapClearDataManager clears,
    IRestorationManager restorations, string? subType)
    : FinishingRestorablesResolver(placements, clears, restorations, subType, isFinished: true);

public sealed class UnfinishedRestorablesResolver(IMapPlacementDataManager placements, MapClearDataManager clears,
    IRestorationManager restorations, string? subType)
    : FinishingRestorablesResolver(placements, clears, restorations, subType, isFinished: false);
