using System.Globalization;
using BrindleCove.Framework.Backend.Routines;
using BrindleCove.Framework.Content.RemoteValues;

namespace BrindleCove.Tools.Cheats.Entries.Logs;

/// <summary>The values that can be changed from afar.</summary>
public sealed class CheatFirebaseRemoteConfig : BaseCheat
{
    [Inject] private readonly RoutineManager _routineHost = null!;
    [Inject] private readonly FirebaseRemoteConfigWrapper _remoteConfigWrapper = null!;
    [Inject] private readonly IRemoteConfigService _service = null!;

    private readonly KeySearch _search;

    public CheatFirebaseRemoteConfig()
    {
        _search = new(this);
        this.SetCheatDepartment(CheatForDepartment.Dev);
    }

    public override string Icon => "share";

    public override void Prepare()
    {
        if (!_remoteConfigWrapper.IsReady())
        {
            this.SetInfo("RemoteConfig", "Not ready");
            return;
        }

        _search.ShowField(_routineHost);
        foreach (var key in _search.Find(_service.Keys)) Show(key);
        this.SetSeperator();
        this.SetInfo("WispConfigVersion:", Preferences.GetInt(FirebaseRemoteConfigWrapper.RemoteConfigVersionPrefKey));
        this.SetInfo("LastFetchTime:", Date(_service.LastFetchTime));
        this.SetInfo("LastFetchStatus:", _service.LastFetchStatus.ToString());
        if (_service.LastFetchStatus == FetchStatus.Failure) ShowFailure();
        this.SetSeperator();
        this.SetDescription("Remote Values", "\t- REMOTE VALUES -");
        foreach (var key in _service.Keys) Show(key);
    }

    public override void ApplyCheat()
    {
        _remoteConfigWrapper.ResetCache();
        _remoteConfigWrapper.UpdateConfig();
    }

    private void ShowFailure()
    {
        this.SetInfo("LastFetchFailureReason:", _service.LastFetchFailureReason.ToString());
        if (_service.LastFetchFailureReason == FetchFailureReason.Throttled)
            this.SetInfo("ThrottledEndTime:", Date(_service.ThrottledEndTime));
    }

    private static string Date(DateTime time) => time.ToString("dd.MM.yyyy HH:mm:ss 'UTC'", CultureInfo.InvariantCulture);
    private void Show(string key) => this.SetInfo(key, _remoteConfigWrapper.GetString(key, ""));
}
