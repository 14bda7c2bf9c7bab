/*
 * Moves what stands on one cell of the Base map to another, in timers, restorations and
 * productions, and then adjusts the map's clear data. Timers hold the cell as text in their key,
 * the others as X and Y, so both forms are made from the same constants.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>The spinnery of the home island has moved.</summary>
public sealed class VersionPatch_0_7_21 : SavePatch
{
    private const string BASE_MAP_INDEX = "Base";
    private const int SPINNERY_OLD_POS_X = 77;
    private const int SPINNERY_OLD_POS_Y = 88;
    private const int SPINNERY_NEW_POS_X = 74;
    private const int SPINNERY_NEW_POS_Y = 86;

    /// <summary>It is no longer there.</summary>
    private const int OBSTACLE_TO_REMOVE_X = 70;

    /// <inheritdoc cref="OBSTACLE_TO_REMOVE_X"/>
    private const int OBSTACLE_TO_REMOVE_Y = 78;

    private static readonly string _spinneryOldPosString = OldTimers.Cell(SPINNERY_OLD_POS_X, SPINNERY_OLD_POS_Y);
    private static readonly string _spinneryNewPosString = OldTimers.Cell(SPINNERY_NEW_POS_X, SPINNERY_NEW_POS_Y);

    public override Version PatchVersion { get; } = new(0, 7, 21);

    protected override void Change(IDataStorageModifier save)
    {
        // Only production timers of the Base map are looked at. If AfterCell gives null the key
        // stays; otherwise what it gives is put behind the text of the new cell.
        foreach (var timer in save.Get<WispTimeEntryData>().TimeEntryList.Values)
            if (timer.ClientName == OldTimers.Productions + BASE_MAP_INDEX
                && OldTimers.AfterCell(timer.ClientObjectKey, _spinneryOldPosString) is { } rest)
                timer.ClientObjectKey = _spinneryNewPosString + rest;

        // Both coordinates must match: (77, 88) becomes (74, 86), but a ruin at (77, 86) stays
        // where it is.
        foreach (var ruin in save.Get<WispRestorationsByMapData>().RestorationsOfMap.GetValueOrDefault(BASE_MAP_INDEX)
            ?.MapItemRestorations ?? [])
            if (ruin is { X: SPINNERY_OLD_POS_X, Y: SPINNERY_OLD_POS_Y }) (ruin.X, ruin.Y) = (SPINNERY_NEW_POS_X, SPINNERY_NEW_POS_Y);
        foreach (var building in save.Get<WispProductionsByMapData>().ProductionsOfMapDict.GetValueOrDefault(BASE_MAP_INDEX)
            ?.Productions ?? [])
            if (building is { X: SPINNERY_OLD_POS_X, Y: SPINNERY_OLD_POS_Y })
                (building.X, building.Y) = (SPINNERY_NEW_POS_X, SPINNERY_NEW_POS_Y);

        // Without clear data for the map there is nothing to adjust, but the moves above are
        // already made.
        if (save.Get<WispMapClearDictData>().MapClears.GetValueOrDefault(BASE_MAP_INDEX) is not { } ground) return;
        // The cell of the removed obstacle is added to the clear data, and the cell the spinnery
        // now stands on is taken out.
        ground.AddToClearData(OBSTACLE_TO_REMOVE_X, OBSTACLE_TO_REMOVE_Y);
        ground.RemoveFromClearData(SPINNERY_NEW_POS_X, SPINNERY_NEW_POS_Y);
    }
}
