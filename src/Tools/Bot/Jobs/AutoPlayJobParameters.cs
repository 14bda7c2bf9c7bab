/*
 * Carries what a job needs from whoever orders it to the job itself: the controller passes the
 * record to Init, and the job reads it back through its Job property, which casts it to the type
 * the job was declared with. GenerateJob accepts any of these records for any job, so a mismatched
 * pair compiles and fails with an InvalidCastException when Job is first read. ProcessJob locks
 * the giver, and OnJobProcessDone unlocks it before it calls OnFinish; a null giver skips both
 * locks.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Tools.Bot.Jobs;

/// <summary>What a job is about, and who waits for it.</summary>
/// <param name="JobGiver">Locked until the job is done.</param>
public abstract record AutoPlayJobParameters(IAutoPlayLockable? JobGiver)
{
    /// <summary>Told when it is done, not when it fails.</summary>
    public Action? OnFinish { get; init; }
}

/// <summary>
/// The thing may be null here, but the job doesn't accept that: its routine reports MapItemIsNull
/// before it reads anything else.
/// </summary>
public sealed record AutoPlayRemoveMapItemJobParameters(MapItem? MapItem, IAutoPlayLockable? JobGiver) : AutoPlayJobParameters(JobGiver);

public sealed record AutoPlayRestoreMapItemJobParameters(MapItem MapItem, IAutoPlayLockable? JobGiver) : AutoPlayJobParameters(JobGiver);

/// <summary>
/// The map must be loaded already, or the job throws at its start.
/// </summary>
public sealed record AutoPlayRevealPositionJobParameters(string MapIndex, Vector2I Position, IAutoPlayLockable? JobGiver)
    : AutoPlayJobParameters(JobGiver);

public sealed record AutoPlayUpgradeBuildingJobParameters(MapItem Building, int TargetStage, IAutoPlayLockable? JobGiver)
    : AutoPlayJobParameters(JobGiver);

public sealed record AutoPlayProduceResourceItemJobParameters(
    MapItem ProductionBuilding, ExchangeData NeededResource, IAutoPlayLockable? JobGiver) : AutoPlayJobParameters(JobGiver);

public sealed record AutoPlayCookInFurnaceJobParameters(MapItem Furnace, ExchangeData NeededItem, IAutoPlayLockable? JobGiver)
    : AutoPlayJobParameters(JobGiver);

public sealed record AutoPlayDoFarmingJobParameters(
    IReadOnlyList<MapItem> FarmBuildings, ExchangeData NeededResource, bool IsOnlyPlant, IAutoPlayLockable? JobGiver)
    : AutoPlayJobParameters(JobGiver);

public sealed record AutoPlayCollectExchangeItemJobParameters(ExchangeData NeededItem, IAutoPlayLockable? JobGiver)
    : AutoPlayJobParameters(JobGiver);

public sealed record AutoPlayGetItemOnClickablesJobParameters(string MapIndex, ExchangeData NeededItem, IAutoPlayLockable? JobGiver)
    : AutoPlayJobParameters(JobGiver);

public sealed record AutoPlayCompleteEncounterJobParameters(
    string MapIndex, MapItemDefinition EncounterDefinition, IAutoPlayLockable? JobGiver) : AutoPlayJobParameters(JobGiver);
