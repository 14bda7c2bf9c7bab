namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Nothing of the first saves fits the islands any more.</summary>
public sealed class VersionPatch_0_1_15 : SoftDataResetVersionPatchBase
{
    public override Version PatchVersion { get; } = new(0, 1, 15);

    protected override bool CheckCondition() => true;
}
