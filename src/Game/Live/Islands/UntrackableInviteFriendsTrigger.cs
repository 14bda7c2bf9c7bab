using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Live.Islands.Popup;

namespace BrindleCove.Game.Live.Islands;

/// <summary>
/// Whoever has collected enough on an island is asked on each of its visits whether they want to tell somebody about it. There is
/// a present for that, so the question comes again until they have answered it.
/// </summary>
public sealed class UntrackableInviteFriendsTrigger : Service
{
    private const string EVENT_PROGRESS_TRIGGER_PERCENTAGE_KEY = "untrackable.invite.friends.event.progress.percentage";
    private const int DefaultPercentage = 50;

    /// <summary>Answers lay here before they came into the save, where the present is.</summary>
    private const string PLAYER_PREFS_CLAIMED_KEY = "untrackable.invite.friends.claimed";
    private const string Prefix = "InviteFriends";

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly MapEventManager _mapEventManager = null!;
    [Inject] private readonly EventInfoManager _eventInfoManager = null!;
    [Inject] private readonly EventTokens _eventTokens = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;

    private float _eventProgressTriggerRatio;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_popupManager, _configurationManager, _mapEventManager, _unlockManager];

    /// <summary>If they get the present, call it in the same step.</summary>
    /// <param name="visit">As the question has it; empty if staff have asked.</param>
    public void NoteAnswer(string visit)
    {
        if (visit != "") _unlockManager.SetUnlocked(Prefix, visit);
    }

    /// <summary>For staff: it asks again.</summary>
    public void ResetClaimedData()
    {
        _playerPreferences.Delete(PLAYER_PREFS_CLAIMED_KEY);
        if (_mapEventManager.GetCurrentEventInfo() is { } island) _unlockManager.SetLocked(Prefix, VisitOf(island));
    }

    protected override IEnumerator InitializeManager()
    {
        SetEventProgressTriggerRatio();
        Listen<EventRewardProgressSignal>(OnEventRewardProgress);
        Listen<MainSceneVisibleSignal>(() => AskIfDue(_eventTokens.Count));
        SetManagerReady();
        yield break;
    }

    private void SetEventProgressTriggerRatio() => _eventProgressTriggerRatio =
        _configurationManager.GetIntConfiguration(EVENT_PROGRESS_TRIGGER_PERCENTAGE_KEY, DefaultPercentage) / 100f;

    private void OnEventRewardProgress(EventRewardProgressSignal signal) => AskIfDue(signal.RewardProgress);

    private static string VisitOf(EventInfo island) => island.StartDate.ToString(CultureInfo.InvariantCulture);

    private void AskIfDue(int tokens)
    {
        if (_mapEventManager.GetCurrentEventInfo() is not { } island || IsAnswered(VisitOf(island))
            || _eventInfoManager.GetFilteredRewardTrack(island) is not [.., var last]
            || tokens / (float)last.Target < _eventProgressTriggerRatio) return;
        _popupManager.QueueOnce(new UntrackableInviteFriendsPopupData { Visit = VisitOf(island), ComesUnasked = true, IsTreat = true });
    }

    private bool IsAnswered(string visit) =>
        _unlockManager.IsUnlocked(Prefix, visit) || _playerPreferences.GetText(PLAYER_PREFS_CLAIMED_KEY, "") == visit;
}
