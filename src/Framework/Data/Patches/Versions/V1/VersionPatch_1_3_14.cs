namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>The story begins in another way. Who was in the middle of its old beginning begins anew.</summary>
public sealed class VersionPatch_1_3_14 : SoftDataResetVersionPatchBase
{
    public override Version PatchVersion { get; } = new(1, 3, 14);

    protected override bool CheckCondition() => OldOpening.IsOpen(Save);
}
