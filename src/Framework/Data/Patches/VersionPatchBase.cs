using System.Collections;

namespace BrindleCove.Framework.Data.Patches;

/// <summary>
/// Brings saves of older versions up to one version. It reads and writes records through the <see cref="VersionUpdater"/>.
/// </summary>
public abstract class VersionPatchBase
{
    /// <summary>What the save is up to afterwards.</summary>
    public abstract Version PatchVersion { get; }

    /// <summary>Calls back at its end if it succeeded. A patch that fails ends without.</summary>
    public abstract IEnumerator UpdateRoutine(Action success);

    /// <summary>False, with a line in the log, if the changes can't be made to this save.</summary>
    protected bool TryApply(Action changes)
    {
        try
        {
            changes();
            return true;
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent(
                "VersionPatch got exception", LogPriority.HIGH, "VersionPatch_" + PatchVersion.ToString().Replace('.', '_'),
                nameof(UpdateRoutine),
                e.GetExtra());
            return false;
        }
    }
}
