using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>Who has hardly begun begins with the better beginning.</summary>
public sealed class VersionPatch_1_32_0 : SoftDataResetVersionPatchBase
{
    public override Version PatchVersion { get; } = new(1, 32, 0);

    protected override bool CheckCondition() => Save.Get<WispCommonData>().Level < 4;
}
