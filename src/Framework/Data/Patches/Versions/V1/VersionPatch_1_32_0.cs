using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>
/// Who has hardly begun begins with the better beginning. It never runs in this game: 1.32.1 stands before it, and a save that went through
/// that one is past this version.
/// </summary>
public sealed class VersionPatch_1_32_0 : SoftDataResetVersionPatchBase
{
    public override Version PatchVersion { get; } = new(1, 32, 0);

    protected override bool CheckCondition() => Save.Get<WispCommonData>().Level < 4;
}
