using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>All that is unlocked stands in one list, and says what it is.</summary>
public sealed class VersionPatch_1_8_1 : SavePatch
{
    public override Version PatchVersion { get; } = new(1, 8, 1);

    protected override void Change(IDataStorageModifier save)
    {
        var ofMap = save.Get<WispUnlockCollectionData>().UnlockMap;
        var unlocks = save.Get<WispGeneralUnlocksData>();
        unlocks.UnlockIds = [.. unlocks.UnlockIds.Select(id => "Clan_" + id), .. ofMap.Keys.Select(id => "MapItem_" + id)];
        ofMap.Clear();
    }
}
