/*
 * Forwards events to the analytics service through the static Started, which is set during
 * initialization and cleared on Dispose. The user id and the device model are added once the
 * player has been activated.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Program.OutsideServices;

namespace BrindleCove.Framework.Program.Analytics;

/// <summary>Sends events to the analytics service. The static calls may come at any time; too early, they are dropped.</summary>
public sealed class FirebaseAnalyticsWrapper : Service
{
    private const string ScreenViewEvent = "screen_view";

    private static readonly PerGame<OutsideAnalytics?> Started = new();

    [Inject] private readonly FirebaseWrapper _firebaseWrapper = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly OutsideAnalytics _analytics = null!;

    public static void LogEvent(string eventName, params (string Name, object Value)[] parameters) =>
        Started.Value?.LogEvent(eventName, parameters);

    /// <summary>
    /// A screen change is an ordinary event here, so it is dropped under the same conditions as the
    /// others.
    /// </summary>
    public static void SetCurrentScreen(string screenName, string screenClass) =>
        LogEvent(ScreenViewEvent, ("screen_class", screenClass), ("screen_name", screenName));

    public override IReadOnlyList<IService?> GetDependencies() => [_firebaseWrapper];

    /// <summary>
    /// The static calls can outlive this instance; with null they do nothing.
    /// </summary>
    public override void Dispose() => Started.Value = null;

    protected override IEnumerator InitializeManager()
    {
        SetManagerReady();
        Started.Value = _analytics;
        // Comes after Started is set, so events aren't held up by the activation. Those sent
        // before it go out before this class has set the user id.
        yield return _userManager.WaitForActivation();
        _analytics.SetUserId(_userManager.GetWispAppUID());
        _analytics.SetUserProperty("app_device_model", App.Device.Model);
    }
}
