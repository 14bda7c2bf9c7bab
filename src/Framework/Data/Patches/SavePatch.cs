using System.Collections;

namespace BrindleCove.Framework.Data.Patches;

/// <summary>
/// A patch that changes a save in one go. Patches know the numbers and names of their time by heart: what the game calls
/// them today is of no use to an old save. This repository begins with version 1.34.0, so quests and places that are named
/// here may never have been in its content.
/// </summary>
public abstract class SavePatch : VersionPatchBase
{
    [Inject] private protected readonly VersionUpdater _versionUpdater = null!;

    public sealed override IEnumerator UpdateRoutine(Action success)
    {
        if (TryApply(() => Change(_versionUpdater))) success();
        yield break;
    }

    /// <summary>All records that are read are stored again, so it is enough to change them.</summary>
    protected abstract void Change(IDataStorageModifier save);
}
