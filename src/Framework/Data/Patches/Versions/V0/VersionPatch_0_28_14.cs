namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Workshops show their places in the order in which they began.</summary>
public sealed class VersionPatch_0_28_14 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 28, 14);

    protected override void Change(IDataStorageModifier save) => ProductionOrder.Renumber(save);
}
