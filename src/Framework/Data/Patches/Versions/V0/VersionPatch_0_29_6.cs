namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Once more, for what was begun in between.</summary>
public sealed class VersionPatch_0_29_6 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 29, 6);

    protected override void Change(IDataStorageModifier save) => ProductionOrder.Renumber(save);
}
