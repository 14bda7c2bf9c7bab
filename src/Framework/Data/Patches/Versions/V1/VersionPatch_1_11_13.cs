namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>Some could build again in the corner that 1.10.21 had taken back.</summary>
public sealed class VersionPatch_1_11_13 : SavePatch
{
    public override Version PatchVersion { get; } = new(1, 11, 13);

    protected override void Change(IDataStorageModifier save)
    {
        if (TreeBedClearance.IsAnythingCleared(save)) TreeBedClearance.Clear(save);
    }
}
