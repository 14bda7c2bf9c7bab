using BrindleCove.Framework.Data.SoftReset;

namespace BrindleCove.Framework.Data.Patches;

/// <summary>For saves that can't be brought up to a version: their players begin anew, and get something for it.</summary>
public abstract class SoftDataResetVersionPatchBase : SavePatch
{
    /// <summary>The save as it is being patched.</summary>
    protected IDataStorageModifier Save => _versionUpdater;

    /// <summary>Whether this save must be reset.</summary>
    protected abstract bool CheckCondition();

    protected sealed override void Change(IDataStorageModifier save)
    {
        if (!CheckCondition()) return;
        SoftDataReset.Reset(save, SoftDataReset.GetResetRewards(save));
        SoftDataReset.SetResetFlag(save);
    }
}
