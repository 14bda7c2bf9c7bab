using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Program.OutsideServices;

namespace BrindleCove.Framework.Program.Analytics;

/// <summary>Notes what a crash report should tell. The static calls may come at any time; too early, they are dropped.</summary>
public sealed class CrashlyticsWrapper : Service
{
    private static OutsideCrashReports? _staticReady;

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly FirebaseWrapper _firebaseWrapper = null!;
    [Inject] private readonly OutsideCrashReports _crashReports = null!;

    static CrashlyticsWrapper() => ProcessState.Reset += () => _staticReady = null;

    public static void SetKeyValue(string key, string value) => _staticReady?.SetKeyValue(key, value);
    public static void Log(string message) => _staticReady?.Log(message);
    public static void LogException(Exception exception) => _staticReady?.LogException(exception);

    public override IReadOnlyList<IService?> GetDependencies() => [_firebaseWrapper];

    protected override IEnumerator InitializeManager()
    {
        SetManagerReady();
        _staticReady = _crashReports;
        yield return _userManager.WaitForActivation();
        _crashReports.SetUserId(_userManager.GetWispAppUID());
    }
}
