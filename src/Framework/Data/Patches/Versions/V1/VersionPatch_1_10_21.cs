namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>A corner of the home island is needed for something else.</summary>
public sealed class VersionPatch_1_10_21 : SavePatch
{
    public override Version PatchVersion { get; } = new(1, 10, 21);

    protected override void Change(IDataStorageModifier save) => TreeBedClearance.Clear(save);
}
