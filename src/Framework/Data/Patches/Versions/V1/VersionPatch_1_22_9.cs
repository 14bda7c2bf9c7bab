using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>The merge table has other pieces: everybody begins it anew.</summary>
public sealed class VersionPatch_1_22_9 : SavePatch
{
    public override Version PatchVersion { get; } = new(1, 22, 9);

    protected override void Change(IDataStorageModifier save) => save.Replace(new WispMergeGameData());
}
