using System.Collections;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>
/// Has the backend keep a copy of the player as they were, for a version so bold that somebody may want to go back. It isn't among the
/// patches that run: the local backend keeps no such copies, so it would fail, and the save there would never be brought up to date.
/// </summary>
public sealed class VersionPatch_1_32_2 : VersionPatchBase
{
    [Inject] private readonly VersionUpdater _versionUpdater = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly WispConfig _config = null!;

    public override Version PatchVersion { get; } = new(1, 32, 2);

    public override IEnumerator UpdateRoutine(Action success)
    {
        if (_versionUpdater.IsLocalData)
        {
            Log("User Snapshot Bypassed at local updater");
            success();
            yield break;
        }

        var (isAnswered, error) = (false, default(ApiException));
        var isAsked = TryApply(() => _userManager.client!.UsersApi.CreateUserSnapshot(
            _config.AppId, _userManager.GetWispAppUID(), () => isAnswered = true, exception => (isAnswered, error) = (true, exception)));
        while (isAsked && !isAnswered) yield return null;
        if (!isAsked || !TryApply(() => ThrowIfAny(error))) yield break;
        Log("User Snapshot Created");
        success();
    }

    private static void ThrowIfAny(Exception? error)
    {
        if (error != null) throw error;
    }

    private void Log(string message) => LogManager.sendLogEvent(
        message, LogPriority.HIGH, nameof(VersionPatch_1_32_2), nameof(UpdateRoutine),
        new Dictionary<string, object?> { ["PlayerId"] = _userManager.GetWispAppUID() });
}
