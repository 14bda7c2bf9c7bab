/*
 * Matches beds and farms on the home map by definition id, the id that VersionPatch_0_13_11 gives
 * to both, and adds a completed farm for each bed without a match.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Every bed on the home island has a crop; the saves of some beds were lost.</summary>
public sealed class VersionPatch_0_13_17 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 13, 17);

    protected override void Change(IDataStorageModifier save)
    {
        var beds = save.Get<WispMapPlacementsDictData>().MapPlacements.GetValueOrDefault("Base")?.Placements ?? [];
        var farms = save.Get<WispFarmsByMapData>().FarmsOfMapDict;
        // Leaves before an empty farm record for the home map would be added.
        if (beds.Count == 0) return;
        // The new record is assigned to home within the call, so the one stored is also the one
        // filled below.
        if (!farms.TryGetValue("Base", out var home)) farms.Add("Base", home = new() { MapIndex = "Base" });
        AddLostFarmsData(beds, home);
    }

    private static void AddLostFarmsData(List<WispMapPlacementData> beds, WispFarmsOfMapData home)
    {
        foreach (var bed in beds)
        {
            // The check also sees farms added in this loop, so beds with the same id get one farm.
            if (home.Farms.Exists(farm => farm.MapItemDefinitionId == bed.MapItemDefinitionId)) continue;
            home.Farms.Add(new()
            {
                MapItemDefinitionId = bed.MapItemDefinitionId,
                X = bed.X,
                Y = bed.Y,
                FarmBuildingType = bed.MapItemSubType,
                ResourceItemType = 80,
                State = ProductionOrder.COMPLETED_SLOT,
            });
        }
    }
}
