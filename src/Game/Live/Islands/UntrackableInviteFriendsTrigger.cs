using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Live.Islands.Popup;

namespace BrindleCove.Game.Live.Islands;

/// <summary>
/// Whoever has collected enough on an island is asked, once for each of its visits, whether they want to tell somebody about it.
/// </summary>
public sealed class UntrackableInviteFriendsTrigger : Service
{
    private const string EVENT_PROGRESS_TRIGGER_PERCENTAGE_KEY = "untrackable.invite.friends.event.progress.percentage";
    private const string PLAYER_PREFS_CLAIMED_KEY = "untrackable.invite.friends.claimed";
    private const int DefaultPercentage = 50;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly MapEventManager _mapEventManager = null!;
    [Inject] private readonly EventInfoManager _eventInfoManager = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;

    private float _eventProgressTriggerRatio;

    public override IReadOnlyList<IService?> GetDependencies() => [_popupManager, _configurationManager, _mapEventManager];

    /// <summary>For staff: it asks again.</summary>
    public void ResetClaimedData() => _playerPreferences.Delete(PLAYER_PREFS_CLAIMED_KEY);

    protected override IEnumerator InitializeManager()
    {
        _eventProgressTriggerRatio =
            _configurationManager.GetIntConfiguration(EVENT_PROGRESS_TRIGGER_PERCENTAGE_KEY, DefaultPercentage) / 100f;
        Listen<EventRewardProgressSignal>(OnEventRewardProgress);
        Listen<PopupShowStartedSignal>(signal =>
        {
            if (signal.Popup is UntrackableInviteFriendsPopup) NoteAsked();
        });
        SetManagerReady();
        yield break;
    }

    private void OnEventRewardProgress(EventRewardProgressSignal signal)
    {
        if (_mapEventManager.GetCurrentEventInfo() is not { } island
            || _eventInfoManager.GetFilteredRewardTrack(island) is not [.., var last]) return;
        if (_playerPreferences.GetText(PLAYER_PREFS_CLAIMED_KEY, "") == NameOfVisit(island)
            || signal.RewardProgress / (float)last.Target < _eventProgressTriggerRatio
            || _popupManager.IsInQueue<UntrackableInviteFriendsPopup>()) return;
        _popupManager.Queue(new UntrackableInviteFriendsPopupData { ComesUnasked = true, IsTreat = true });
    }

    /// <summary>Not before they see it: the game may end while it waits for its turn, and then the next tokens bring it again.</summary>
    private void NoteAsked()
    {
        if (_mapEventManager.GetCurrentEventInfo() is not { } island) return;
        _playerPreferences.Set(PLAYER_PREFS_CLAIMED_KEY, NameOfVisit(island));
        Preferences.FlushLater().Forget();
    }

    private static string NameOfVisit(EventInfo island) => island.StartDate.ToString(CultureInfo.InvariantCulture);
}
