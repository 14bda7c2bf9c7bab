/*
 * Picks a frame limit by the category of the weakest part of the device and applies it to the App.
 * It does so once the remote values are there, and again whenever they are updated.
 */
using System.Collections;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Core.Device;

namespace BrindleCove.Framework.Program.Device;

/// <summary>Limits the frame rate to what the machine can hold. Remote values set the three limits.</summary>
public sealed class FPSLimitManager : Service
{
    [Inject] private readonly IRemoteConfigWrapper _remoteConfigWrapper = null!;

    private int _fpsLimit = 30;

    public override IReadOnlyList<IService?> GetDependencies() => [_remoteConfigWrapper];

    public int GetFPSLimit() => _fpsLimit;

    protected override IEnumerator InitializeManager()
    {
        // Comes before Ready, so that dependents find the calculated limit and not the initial 30.
        CalculateFPSLimit();
        Listen<RemoteConfigUpdated>(CalculateFPSLimit);
        SetManagerReady();
        yield break;
    }

    private void CalculateFPSLimit()
    {
        // On Medium a remote value of 50 gives 50, while 0 gives the usual 45. An unlisted
        // category gets the low limit.
        _fpsLimit = DeviceCategorizationHelper.Weakest switch
        {
            DeviceCategorizationHelper.CategoryLevel.High => ReadLimit("fps_limit_high", 60),
            DeviceCategorizationHelper.CategoryLevel.Medium => ReadLimit("fps_limit_medium", 45),
            _ => ReadLimit("fps_limit_low", 30),
        };
        App.TargetFrameRate = _fpsLimit;
    }

    /// <summary>Below 1 the game would stand still.</summary>
    private int ReadLimit(string key, int usual) => _remoteConfigWrapper.GetInt(key, usual) is >= 1 and var limit ? limit : usual;
}
