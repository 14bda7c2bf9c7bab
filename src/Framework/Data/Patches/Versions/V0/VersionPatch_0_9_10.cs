/*
 * Sets the count under "2" to exactly 1, whether the player had none or several before.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Everybody has one potion for encounters.</summary>
public sealed class VersionPatch_0_9_10 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 9, 10);

    protected override void Change(IDataStorageModifier save) => save.Get<WispInventoryData>().PowerUp["2"] = 1;
}
