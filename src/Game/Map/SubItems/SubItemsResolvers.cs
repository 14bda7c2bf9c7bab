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
    protected override SubItemPickMode PickMode => SubItemPickMode.ClearedItems;
}

/// <summary>Also the one that stands there.</summary>
public sealed class UnclearedSubItemsResolver(IMapPlacementDataManager placements, MapClearDataManager clears,
    Predicate<MapItemTypeTuple> filter)
    : ClearanceSubItemsResolver(placements, clears, filter)
{
    protected override SubItemPickMode PickMode => SubItemPickMode.UnclearedItems;
}

/// <summary>Encounters; a subtype of none means any.</summary>
public abstract class CompletionEncounterResolver(
    IMapPlacementDataManager placements, MapClearDataManager clears, IEncounterProgress encounters, string? subType, bool isCompleted)
    : SubItemsResolver(placements, clears)
{
    protected override SubItemPickMode PickMode =>
        SubItemPickMode.ActiveItem | (isCompleted ? SubItemPickMode.ClearedItems : SubItemPickMode.UnclearedItems);
    protected override bool IsApplicableInactiveItem(MapItemTypeTuple kind) =>
        kind.Type.IsEncounter() && (subType == null || subType == kind.Subtype);

    protected override bool IsApplicableActiveItem(MapItemDefinition rootItem, MapItemTypeTuple kind) =>
        IsApplicableInactiveItem(kind) && encounters.IsEncounterCompleted(StandingThere(rootItem, kind)) == isCompleted;
}

public sealed class CompletedEncountersResolver(IMapPlacementDataManager placements, MapClearDataManager clears,
    IEncounterProgress encounters, string? subType)
    : CompletionEncounterResolver(placements, clears, encounters, subType, isCompleted: true);

public sealed class IncompletedEncountersResolver(IMapPlacementDataManager placements, MapClearDataManager clears,
    IEncounterProgress encounters, string? subType)
    : CompletionEncounterResolver(placements, clears, encounters, subType, isCompleted: false);

/// <summary>Ruins; a subtype of none means any.</summary>
public abstract class FinishingRestorablesResolver(
    IMapPlacementDataManager placements, MapClearDataManager clears, IRestorationManager restorationManager, string? subType,
    bool isFinished)
    : SubItemsResolver(placements, clears)
{
    protected override SubItemPickMode PickMode =>
        SubItemPickMode.ActiveItem | (isFinished ? SubItemPickMode.ClearedItems : SubItemPickMode.UnclearedItems);
    protected override bool IsApplicableInactiveItem(MapItemTypeTuple kind) =>
        kind.Type.IsRestorableBuilding() && (subType == null || subType == kind.Subtype);

    protected override bool IsApplicableActiveItem(MapItemDefinition rootItem, MapItemTypeTuple kind) =>
        IsApplicableInactiveItem(kind) && restorationManager.IsRestorationFinished(StandingThere(rootItem, kind)) == isFinished;
}

public sealed class FinishedRestorablesResolver(IMapPlacementDataManager placements, MapClearDataManager clears,
    IRestorationManager restorations, string? subType)
    : FinishingRestorablesResolver(placements, clears, restorations, subType, isFinished: true);

public sealed class UnfinishedRestorablesResolver(IMapPlacementDataManager placements, MapClearDataManager clears,
    IRestorationManager restorations, string? subType)
    : FinishingRestorablesResolver(placements, clears, restorations, subType, isFinished: false);
