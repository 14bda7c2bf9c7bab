/*
 * Decides at start whether Firebase Analytics hears of the game, and owns the AnalyticsEvents that
 * does the reporting. The settings are read from the UserManager, hence the dependency, and just
 * once, so a later change has no effect on a running service.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Program.Analytics;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Analytics.Sinks;

/// <summary>Lets the analytics service hear of what happens (<see cref="AnalyticsEvents"/>), unless the server settings say no.</summary>
public sealed class FirebaseAnalyticsLogger : Service
{
    private const string FirebaseActionLogEnableKey = "FirebaseActionLogsEnable";
    private const string FirebaseSendAllActionLogsKey = "FirebaseSendAllActionLogs";

    [Inject] private readonly UserManager _userManager = null!;

    /// <summary>
    /// Stays null when the setting is off, and Dispose then has nothing to do.
    /// </summary>
    private AnalyticsEvents? _events;

    public override IReadOnlyList<IService?> GetDependencies() => [_userManager];

    public override void Dispose() => _events?.Dispose();

    protected override IEnumerator InitializeManager()
    {
        if (_userManager.IsSettingOn(FirebaseActionLogEnableKey, usual: true))
        {
            _events = new(_userManager.IsSettingOn(FirebaseSendAllActionLogsKey));
            _events.Initialize();
            Listen<NewVendorConnectedSignal>(signal =>
                FirebaseAnalyticsWrapper.LogEvent("sign_up", ("method", signal.VendorType.ToString())));
        }
        // Reached with reporting on or off, so switching it off does not keep the service from
        // becoming ready.
        SetManagerReady();
        yield break;
    }
}
