/*
 * Passes key values, messages, exceptions and the user id on to the crash report service. Started
 * links the static calls to the injected service: InitializeManager fills it and Dispose empties
 * it. Scene and connection are written once at the start and again on each change, while the user
 * id follows when the player is activated.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Program.OutsideServices;

namespace BrindleCove.Framework.Program.Analytics;

/// <summary>
/// Notes what a crash report should tell: by itself, who plays, on which screen they are and whether there is a connection. The static
/// calls may come at any time; too early, they are dropped.
/// </summary>
public sealed class CrashlyticsWrapper : Service
{
    private static readonly PerGame<OutsideCrashReports?> Started = new();

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly FirebaseWrapper _firebaseWrapper = null!;
    [Inject] private readonly OutsideCrashReports _crashReports = null!;

    public static void SetKeyValue(string key, string value) => Started.Value?.SetKeyValue(key, value);
    public static void Log(string message) => Started.Value?.Log(message);
    public static void LogException(Exception exception) => Started.Value?.LogException(exception);

    /// <summary>
    /// The user manager isn't listed, because initialization waits for it by itself in its last
    /// step. Reports can thus already tell scene and connection before the player is known.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() => [_firebaseWrapper, _connectionManager];

    public override void Dispose()
    {
        Started.Value = null;
        // The event would otherwise hold on to this instance and go on calling it after its end.
        Scenes.ActiveChanged -= OnActiveSceneChanged;
    }

    protected override IEnumerator InitializeManager()
    {
        SetManagerReady();
        Started.Value = _crashReports;
        // The handlers hear only of later changes, so the present values have to be written first.
        NoteScene(Scenes.Active);
        NoteConnection();
        Scenes.ActiveChanged += OnActiveSceneChanged;
        Listen<InternetStatusChangedSignal>(NoteConnection);
        yield return _userManager.WaitForActivation();
        _crashReports.SetUserId(_userManager.GetWispAppUID());
    }

    private void OnActiveSceneChanged(Scene from, Scene to) => NoteScene(to);
    private void NoteScene(Scene scene) => _crashReports.SetKeyValue("Scene", scene.Name);

    private void NoteConnection()
    {
        _crashReports.SetKeyValue("NetworkStatus", _connectionManager.GetNetworkType());
        _crashReports.SetKeyValue("InternetStatus", _connectionManager.InternetStatus.ToCachedString());
    }
}
