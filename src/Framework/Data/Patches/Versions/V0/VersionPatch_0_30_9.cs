using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>The storage has other steps: above level 6 everybody is on the fourth.</summary>
public sealed class VersionPatch_0_30_9 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 30, 9);

    protected override void Change(IDataStorageModifier save)
    {
        var inventory = save.Get<WispInventoryData>();
        if (save.Get<WispCommonData>().Level > 6) inventory.Stage = 4;
    }
}
