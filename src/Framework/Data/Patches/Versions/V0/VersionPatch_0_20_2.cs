using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>A place at a workshop knows how many pieces it makes at once.</summary>
public sealed class VersionPatch_0_20_2 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 20, 2);

    protected override void Change(IDataStorageModifier save)
    {
        foreach (var map in save.Get<WispProductionsByMapData>().ProductionsOfMapDict.Values)
            foreach (var building in map.Productions)
                foreach (var slot in building.Slots)
                    slot.ProductionAmount = slot.ResourceItemType switch { 170 or 1850 => 2, 160 => 3, _ => 1 };
    }
}
