using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>A well stands on the home island where some had cleared the ground.</summary>
public sealed class VersionPatch_0_10_15 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 10, 15);

    protected override void Change(IDataStorageModifier save) =>
        save.Get<WispMapClearDictData>().MapClears.GetValueOrDefault("Base")?.RemoveFromClearData(18, 58);
}
