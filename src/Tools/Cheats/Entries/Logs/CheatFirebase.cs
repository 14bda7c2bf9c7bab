using System.Globalization;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Program.Analytics;

namespace BrindleCove.Tools.Cheats.Entries.Logs;

/// <summary>Whether statistics, crash reports and remote values have started.</summary>
public sealed class CheatFirebase : BaseCheat
{
    [Inject] private readonly FirebaseWrapper _firebaseWrapper = null!;
    [Inject] private readonly FirebaseAnalyticsWrapper _firebaseAnalyticsWrapper = null!;
    [Inject] private readonly CrashlyticsWrapper _crashlyticsWrapper = null!;
    [Inject] private readonly FirebaseRemoteConfigWrapper _firebaseRemoteConfigWrapper = null!;
    [Inject] private readonly IRemoteConfigService _remoteConfigService = null!;

    public CheatFirebase() => this.SetCheatDepartment(CheatForDepartment.Dev);

    public override string Icon => "record";

    public override void Prepare()
    {
        this.SetInfo("Firebase", _firebaseWrapper.ServiceState.ToString());
        this.SetInfo("FirebaseAnalytics", _firebaseAnalyticsWrapper.ServiceState.ToString());
        this.SetInfo("Crashlytics", _crashlyticsWrapper.ServiceState.ToString());
        this.SetInfo("RemoteConfig", _firebaseRemoteConfigWrapper.ServiceState.ToString());
        this.SetInfo("RemoteConfig Last Updated", _remoteConfigService.LastFetchTime.ToString("R", CultureInfo.InvariantCulture));
    }

    public override void ApplyCheat() { }
}
