/*
 * Sets the maximum energy in the inventory scores to what MaxEnergy gives for the player's level.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Room for energy grows with other levels.</summary>
public sealed class VersionPatch_0_40_14 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 40, 14);

    protected override void Change(IDataStorageModifier save)
    {
        var inventory = save.Get<WispInventoryData>();
        // If there is no value for the level, the score stays as it was.
        if (MaxEnergy.OfLevel(save.Get<WispCommonData>().Level) is { } energy) inventory.Score[MaxEnergy.Key] = energy;
    }
}
