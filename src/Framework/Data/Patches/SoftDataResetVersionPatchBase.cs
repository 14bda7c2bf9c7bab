using System.Collections;
using BrindleCove.Framework.Data.SoftReset;

namespace BrindleCove.Framework.Data.Patches;

/// <summary>For saves that can't be brought up to a version: their players begin anew, and get something for it.</summary>
public abstract class SoftDataResetVersionPatchBase : VersionPatchBase
{
    [Inject] private readonly VersionUpdater _versionUpdater = null!;

    /// <summary>The save as it is being patched.</summary>
    protected IDataStorageModifier Save => _versionUpdater;

    public override IEnumerator UpdateRoutine(Action success)
    {
        if (TryApply(ResetIfNeeded)) success();
        yield break;
    }

    /// <summary>Whether this save must be reset.</summary>
    protected abstract bool CheckCondition();

    private void ResetIfNeeded()
    {
        if (!CheckCondition()) return;
        SoftDataReset.Reset(Save, SoftDataReset.GetResetRewards(Save));
        SoftDataReset.SetResetFlag(Save);
    }
}
