namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>The story's beginning has changed once more.</summary>
public sealed class VersionPatch_1_31_0 : SoftDataResetVersionPatchBase
{
    public override Version PatchVersion { get; } = new(1, 31, 0);

    protected override bool CheckCondition() => OldOpening.IsOpen(Save);
}
