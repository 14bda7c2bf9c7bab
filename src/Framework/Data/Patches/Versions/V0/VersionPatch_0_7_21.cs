using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>The spinnery of the home island has moved.</summary>
public sealed class VersionPatch_0_7_21 : SavePatch
{
    private const int SPINNERY_OLD_POS_X = 77;
    private const int SPINNERY_OLD_POS_Y = 88;
    private const int SPINNERY_NEW_POS_X = 74;
    private const int SPINNERY_NEW_POS_Y = 86;

    public override Version PatchVersion { get; } = new(0, 7, 21);

    protected override void Change(IDataStorageModifier save)
    {
        foreach (var timer in save.Get<WispTimeEntryData>().TimeEntryList.Values)
            if (timer.ClientName == OldTimers.Productions + "Base"
                && OldTimers.AfterCell(timer.ClientObjectKey, SPINNERY_OLD_POS_X, SPINNERY_OLD_POS_Y) is { } rest)
                timer.ClientObjectKey = OldTimers.Cell(SPINNERY_NEW_POS_X, SPINNERY_NEW_POS_Y) + rest;

        foreach (var ruin in save.Get<WispRestorationsByMapData>().RestorationsOfMap.GetValueOrDefault("Base")?.MapItemRestorations ?? [])
            if (ruin is { X: SPINNERY_OLD_POS_X, Y: SPINNERY_OLD_POS_Y }) (ruin.X, ruin.Y) = (SPINNERY_NEW_POS_X, SPINNERY_NEW_POS_Y);
        foreach (var building in save.Get<WispProductionsByMapData>().ProductionsOfMapDict.GetValueOrDefault("Base")?.Productions ?? [])
            if (building is { X: SPINNERY_OLD_POS_X, Y: SPINNERY_OLD_POS_Y })
                (building.X, building.Y) = (SPINNERY_NEW_POS_X, SPINNERY_NEW_POS_Y);

        if (save.Get<WispMapClearDictData>().MapClears.GetValueOrDefault("Base") is not { } ground) return;
        ground.ClearedPositions.Add(new() { X = 70, Y = 78 }); // an obstacle that is no longer there
        ground.RemoveFromClearData(SPINNERY_NEW_POS_X, SPINNERY_NEW_POS_Y);
    }
}
