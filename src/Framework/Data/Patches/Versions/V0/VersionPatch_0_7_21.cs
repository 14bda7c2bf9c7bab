using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>The spinnery of the home island has moved.</summary>
public sealed class VersionPatch_0_7_21 : SavePatch
{
    private const string SpinneryOldPosString = "77;88";
    private const string SpinneryNewPosString = "74;86";

    public override Version PatchVersion { get; } = new(0, 7, 21);

    protected override void Change(IDataStorageModifier save)
    {
        foreach (var timer in save.Get<WispTimeEntryData>().TimeEntryList.Values)
            if (timer.ClientName == OldTimers.Productions + "Base" && OldTimers.AfterCell(timer.ClientObjectKey, 77, 88) != null)
                timer.ClientObjectKey =
                    timer.ClientObjectKey!.Replace(SpinneryOldPosString, SpinneryNewPosString, StringComparison.Ordinal);

        foreach (var ruin in save.Get<WispRestorationsByMapData>().RestorationsOfMap.GetValueOrDefault("Base")?.MapItemRestorations ?? [])
            if (ruin is { X: 77, Y: 88 }) (ruin.X, ruin.Y) = (74, 86);
        foreach (var building in save.Get<WispProductionsByMapData>().ProductionsOfMapDict.GetValueOrDefault("Base")?.Productions ?? [])
            if (building is { X: 77, Y: 88 }) (building.X, building.Y) = (74, 86);

        if (save.Get<WispMapClearDictData>().MapClears.GetValueOrDefault("Base") is not { } ground) return;
        ground.ClearedPositions.Add(new() { X = 70, Y = 78 }); // an obstacle that is no longer there
        ground.RemoveFromClearData(74, 86);
    }
}
