/*
 * Locks the camera zoom under one name from the start of a freeze until the unfreeze starts, and
 * listens for both signals only if the user's setting is on at initialization.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Game.Map.Cameras;

/// <summary>Keeps the zoom where it is while the map is frozen, where the server wants that.</summary>
public sealed class MapCameraFreezeListener : Service
{
    private const string LockName = nameof(MapCameraFreezeListener);

    [Inject] private readonly CameraZoomController _cameraZoomController = null!;
    [Inject] private readonly IUserManager _userManager = null!;

    /// <summary>
    /// InitializeManager reads the setting from it.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() => [_userManager];

    protected override IEnumerator InitializeManager()
    {
        if (_userManager.IsSettingOn("Enable_MapCameraFreezeListener"))
        {
            Listen<CameraFreezeStarted>(OnFreezeStarted);
            Listen<CameraUnfreezeStarted>(OnUnfreezeStarted);
        }

        // Reached with the setting off, too: the service then reports ready but reacts to nothing.
        SetManagerReady();
        yield break;
    }

    private void OnFreezeStarted()
    {
        _cameraZoomController.Stop();
        _cameraZoomController.GlobalLockBin.Add(LockName);
    }

    private void OnUnfreezeStarted() => _cameraZoomController.GlobalLockBin.Remove(LockName);
}
