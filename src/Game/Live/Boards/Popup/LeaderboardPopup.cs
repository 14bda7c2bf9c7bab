using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Boards.Points;

namespace BrindleCove.Game.Live.Boards.Popup;

/// <summary>
/// The board of a contest. While it runs, the player sees how far he has risen; when it is over, he gets what his place brings and the
/// window goes by itself.
/// </summary>
public sealed class LeaderboardPopup : GamePopup<LeaderboardPopupData>
{
    public const float RowHeight = 100;
    public const float RowGap = 8;

    private const string LastSeenRank = "TournamentLastSeenRank";
    private const string RewardPack = "Leaderboard.Reward.";
    private const float SecondsBeforeRising = 0.75f;
    private const float RisingSeconds = 1;
    private const float FinishSeconds = 1.5f;
    private const float Dimmed = 0.5f;

    [Inject] private readonly TournamentManager _tournamentManager = null!;
    [Inject] private readonly OnlineEventsManager _onlineEventsManager = null!;
    [Inject] private readonly TournamentLog _log = null!;
    [Inject] private readonly TemporaryDataBuffer _temporaryDataBuffer = null!;
    [Inject] private readonly IRewardPackManager _rewardPackManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;

    private TournamentMember? _self;
    private float _selfIndex;
    private bool _isFinishing;
    private bool _isPaid;

    public VirtualList<TournamentMember, BoardContext> List { get; set; } = null!; // all of these are set by the template
    public BoardRow SelfItem { get; set; } = null!;
    public ClockParts Timer { get; set; } = null!;
    public VelButton InfoButton { get; set; } = null!;
    public Image Fade { get; set; } = null!;

    public override void OnOutsideClick() => TryClose();
    public override void OnEscapePressed() => TryClose();

    protected override void OnStart()
    {
        var (members, token) = (Data.TournamentMembers.Members, _onlineEventsManager.PointsOf(Data.EventType)?.GetEventTokenName(Data.LeaderboardName) ?? "");
        _self = members.FirstOrDefault(member => _tournamentManager.IsSelf(member.UserId));
        SelfItem.Object.SetActive(_self != null);
        if (_self != null) SelfItem.Init(_self, RewardsOf(_self), isSelf: true, token);
        List.Context = new(token, _tournamentManager.IsSelf, RewardsOf);
        List.SetItems(members);
        this.Frame().CloseButton.Clicked.RemoveAll();
        this.Frame().CloseButton.Clicked.Add(TryClose);
        InfoButton.Clicked.Add(() => PopupManager.Show(new LeaderboardInfoPopupData(TournamentGameHandler.GetLeaderboardInfoPopupName(Data.LeaderboardName))));
        Timer.Count(_tournamentManager.GetRemainingTime(Data.EventType));
        Listen<TournamentFinishedSignal>(signal =>
        {
            if (signal.EventType == Data.EventType) Finish();
        });

        var isOver = !Data.IsCurrent || !_tournamentManager.IsTournamentActive(Data.EventType);
        ShowPlace(animates: !isOver);
        if (isOver) Finish();
    }

    /// <summary>The own row lies where its place in the list is, and at the edge when that is out of sight.</summary>
    protected override void OnLateUpdate()
    {
        if (_self == null || _isFinishing) return;
        var (half, height) = (RowHeight / 2, List.RectTransform.Rect.Height);
        var middle = (_selfIndex * (RowHeight + RowGap)) + half - List.Content.AnchoredPosition.Y;
        SelfItem.Rect().AnchoredPosition = new(0, -Math.Clamp(middle, half, height - half));
    }

    private int SelfPlace => Data.TournamentMembers.Members.ToList().IndexOf(_self!);

    private IReadOnlyList<ExchangeData> RewardsOf(TournamentMember member) => _rewardPackManager.GetRewards(PackOf(member));
    private static string PackOf(TournamentMember member) => RewardPack + TournamentRankTypeHelper.GetRank(member.Rank);

    private void ShowPlace(bool animates)
    {
        if (_self == null) return;
        var key = Data.LeaderboardName + LastSeenRank;
        var before = _temporaryDataBuffer.GetBufferValue(key);
        _temporaryDataBuffer.SetBuffer(key, _self.Rank);
        _selfIndex = SelfPlace;
        List.JumpTo(SelfPlace, 0.5f);
        if (animates && before > 0 && before != _self.Rank) StartRoutine(Rise(Math.Clamp(before - 1, 0, Data.TournamentMembers.Members.Count - 1)));
    }

    private IEnumerator Rise(int from)
    {
        _selfIndex = from;
        List.JumpTo(from, 0.5f);
        yield return Wait.RealSeconds(SecondsBeforeRising);
        List.ScrollTo(SelfPlace, RisingSeconds, Ease.InOutCubic, 0.5f);
        Tween.Value(from, SelfPlace, RisingSeconds, index => _selfIndex = index).Eased(Ease.InOutCubic).On(this);
    }

    private void TryClose()
    {
        if (!_isFinishing && !IsClosing) PopupManager.Hide(this);
    }

    /// <summary>Pays first and shows it afterwards: whatever happens to the window, the place has brought what it brings, once.</summary>
    private void Finish()
    {
        if (_isFinishing || IsClosing) return;
        _isFinishing = true;
        var model = _tournamentManager.GetTournamentModel(Data.EventType);
        if (_self == null || model == null || model.LeaderboardId != Data.LeaderboardId || _tournamentManager.AreResultsShown(Data.EventType))
        {
            StartRoutine(CloseNow());
            return;
        }

        var (pack, rewards) = (_rewardPackManager.Get(PackOf(_self)), RewardsOf(_self));
        _exchangeManagerWrapper.HandleConditionalExchange(
            rewards, LogConstants.TOURNAMENT_REWARD, pack.Id, extra: _log.ExtrasOf(Data.EventType, model.EventId));
        _tournamentManager.ClearTournamentUserData(ClearingReason.ResultSeen, Data.EventType);
        _isPaid = rewards.Count > 0;
        _tournamentManager.SetResultsShown(Data.EventType);
        StartRoutine(ShowResult(pack.Id, rewards));
    }

    private IEnumerator ShowResult(int packId, IReadOnlyList<ExchangeData> rewards)
    {
        this.Frame().CloseButton.Object.SetActive(false);
        InfoButton.Object.SetActive(false);
        Timer.Root.Object.SetActive(false);
        List.CanDrag = false;
        Fade.Object.SetActive(true);
        Fade.FadeTo(Dimmed, 1).On(Fade);
        var middle = new Vector2(0, -List.RectTransform.Rect.Height / 2);
        if (_self!.Rank > 3) SelfItem.Rect().AnchorTo(middle, 1).Eased(Ease.InOutCubic).On(SelfItem);
        yield return Wait.RealSeconds(FinishSeconds);
        if (_isPaid)
        {
            PopupManager.Show(new BoardRewardPopupData
            {
                TranslationKey = "rewardpopup.leaderboard.titletext",
                ExchangeLogConstants = [LogConstants.TOURNAMENT_REWARD],
                ExchangeReasonItemIds = [packId],
                Rewards = rewards,
                Member = _self,
                TokenName = List.Context.TokenName,
            });
        }

        yield return CloseNow();
    }

    private IEnumerator CloseNow()
    {
        yield return null;
        if (!IsClosing) PopupManager.Hide(this);
    }
}
