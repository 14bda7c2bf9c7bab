using System.Collections;
using BrindleCove.Framework.Program.Consent;

namespace BrindleCove.Game.Company.Accounts.Facebook;

/// <summary>
/// Tells the vendor that it may follow the player, as soon as it can be told anything. Nobody is asked: on a desktop
/// <see cref="ConsentManager.isATTAuthorized"/> is always true.
/// </summary>
public sealed class AdvertiserTrackingUpdater : Service
{
    [Inject] private readonly ConsentManager _consentManager = null!;
    [Inject] private readonly IFacebookPlatform _platform = null!;

    /// <summary>The vendor is only called once there is a connection.</summary>
    public override bool MayWaitForConnection => true;

    public override IReadOnlyList<IService?> GetDependencies() => [_consentManager];

    protected override IEnumerator InitializeManager()
    {
        while (!_platform.IsInitialized) yield return null;
        if (_consentManager.isATTAuthorized()) _platform.SetAdvertiserTrackingEnabled(true);
        SetManagerReady();
    }
}
