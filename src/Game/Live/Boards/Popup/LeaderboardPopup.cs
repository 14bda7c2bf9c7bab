using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Peek;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Boards.Points;

namespace BrindleCove.Game.Live.Boards.Popup;

/// <summary>
/// The board of a contest. While it runs, the player sees how far they have risen; when it is over, they get what their last place brings
/// and the window goes with the next touch.
/// </summary>
public sealed class LeaderboardPopup : GamePopup<LeaderboardPopupData>
{
    public const float RowHeight = 100;
    public const float RowGap = 8;

    /// <summary>Of the window that shows what was won.</summary>
    public const string RewardTitle = "rewardpopup.leaderboard.titletext";

    private const string LastSeenRank = "TournamentLastSeenRank";
    private const string RewardPack = "Leaderboard.Reward.";
    private const float FinishSeconds = 1.5f;
    private const float SecondsBetweenNews = 60;
    private const float Dimmed = 0.7f;

    [Inject] private readonly TournamentManager _tournamentManager = null!;
    [Inject] private readonly OnlineEventsManager _onlineEventsManager = null!;
    [Inject] private readonly ContestPrizes _prizes = null!;
    [Inject] private readonly TemporaryDataBuffer _temporaryDataBuffer = null!;
    [Inject] private readonly IRewardPackManager _rewardPackManager = null!;
    [Inject] private readonly RewardSettler _rewardSettler = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private IReadOnlyList<TournamentMember> _members = [];
    private TournamentMember? _self;
    private OwnPlace _place = null!; // set at the start
    private IReadOnlyList<PromisedReward> _owed = [];
    private bool _isFinishing;
    private bool _isTouched;
    private bool _hasNews;
    private int _openGifts;

    public VirtualList<TournamentMember, BoardContext> List { get; set; } = null!; // all of these are set by the template
    public BoardRow SelfItem { get; set; } = null!;
    public ClockParts Timer { get; set; } = null!;
    public VelButton InfoButton { get; set; } = null!;
    public Label Remark { get; set; } = null!;
    public Image Fade { get; set; } = null!;

    /// <summary>Covers the window while it waits for a touch.</summary>
    public VelButton Anywhere { get; set; } = null!;

    /// <summary>What a place brings.</summary>
    public static string PackOf(int rank) => PackOf(TournamentRankTypeHelper.GetRank(rank));
    public static string PackOf(TournamentRankType rank) => RewardPack + rank;

    public override void OnCrossPressed() => TryClose();
    public override void OnOutsideClick() => TryClose();
    public override void OnEscapePressed() => TryClose();

    public override void OnClose()
    {
        base.OnClose();
        _rewardSettler.Settle(_owed); // it went before it could show them
    }

    protected override void OnStart()
    {
        _place = new(List, SelfItem);
        Anywhere.Clicked.Add(TryClose);
        InfoButton.Clicked.Add(() =>
            PopupManager.Show(new LeaderboardInfoPopupData(TournamentGameHandler.GetLeaderboardInfoPopupName(Data.LeaderboardName))));
        Timer.Count(_tournamentManager.GetRemainingTime(Data.EventType));
        Listen<TournamentFinishedSignal>(signal =>
        {
            if (signal.EventType == Data.EventType) OnFinished(signal.TournamentMembers);
        });
        Listen<TournamentPointsSentSignal>(signal => // people go on with their work
        {
            _hasNews |= signal.EventType == Data.EventType;
            ReadNews();
        });
        StartRoutine(FollowOthers());
        Listen<PeekableRewardShowSignal>(() => CountGifts(1));
        Listen<PeekableRewardHideSignal>(() =>
        {
            CountGifts(-1);
            ReadNews();
        });

        Fill(Data.TournamentMembers);
        if (!Data.IsCurrent) Finish(Data.Prize);
        else if (_tournamentManager.IsTournamentActive(Data.EventType))
            _tournamentManager.GetTournamentMembers(Data.EventType, Data.LeaderboardId, enableCache: true, ShowRunning,
                _ => ShowRunning(Data.TournamentMembers));
        else _tournamentManager.GetTournamentMembers(Data.EventType, Data.LeaderboardId, enableCache: false, OnFinished,
            _ => OnFinished(null));
    }

    protected override void OnLateUpdate()
    {
        if (_self != null && !_isFinishing) _place.Follow();
    }

    private string RankKey => Data.LeaderboardName + LastSeenRank;

    /// <summary>A row that is scrolled away would never hear that its gift was closed.</summary>
    private void CountGifts(int more)
    {
        _openGifts += more;
        List.Enabled = _openGifts == 0;
    }

    private bool IsBusy => _openGifts > 0 || _place.IsMoving;
    private IReadOnlyList<ExchangeData> RewardsOf(TournamentMember member) => _rewardPackManager.GetRewards(PackOf(member.Rank));

    private void Fill(TournamentMembers members, bool leadsToSelf = true)
    {
        var token = _onlineEventsManager.PointsOf(Data.EventType)?.GetEventTokenName(Data.LeaderboardName) ?? "";
        _members = members.Members;
        _self = _members.FirstOrDefault(member => _tournamentManager.IsSelf(member.UserId));
        List.Context = new(token, _tournamentManager.IsSelf, RewardsOf);
        List.SetItems(_members);
        SelfItem.Object.SetActive(_self != null);
        Remark.Text = Data.IsCurrent && _self is { Rank: > 1 } && _tournamentManager.IsTournamentActive(Data.EventType)
            ? _localizationManager.GetLocalizedString("board.remark", "rank", (_self.Rank - 1).ToString(CultureInfo.InvariantCulture))
            : _localizationManager.GetLocalizedString("board.ready");
        if (_self == null) return;
        SelfItem.Init(_self, RewardsOf(_self), isSelf: true, token);
        _place.Set(_members.Index().First(member => member.Item == _self).Index, leadsToSelf);
    }

    /// <summary>The window may have waited long for its moment, and the contest has gone on.</summary>
    private void ShowRunning(TournamentMembers members)
    {
        if (!this.IsAlive() || _isFinishing || IsClosing) return;
        if (members != Data.TournamentMembers) Fill(members);
        ShowChange();
    }

    /// <summary>They earn points while the player reads.</summary>
    private IEnumerator FollowOthers()
    {
        while (true)
        {
            yield return Wait.RealSeconds(SecondsBetweenNews);
            _hasNews = true;
            ReadNews();
        }
    }

    /// <summary>
    /// Not while the player looks into a gift, which new rows would shut, or sees how far they have come. If nobody answers, the next look
    /// tries again.
    /// </summary>
    private void ReadNews()
    {
        if (!_hasNews || IsBusy || !_tournamentManager.IsTournamentActive(Data.EventType)) return;
        _hasNews = false;
        _tournamentManager.GetTournamentMembers(Data.EventType, Data.LeaderboardId, enableCache: true, ShowNews, _ => { });
    }

    private void ShowNews(TournamentMembers members)
    {
        if (!this.IsAlive() || _isFinishing || IsClosing) return;
        if (IsBusy)
        {
            _hasNews = true;
            return;
        }

        var (rank, isSeen) = (_self?.Rank, _place.IsInSight);
        Fill(members, leadsToSelf: false); // they go on reading where they were
        if (isSeen && _self?.Rank != rank) ShowChange();
    }

    private IEnumerator Climb(int before)
    {
        yield return _place.MoveFrom(before);
        while (_place.IsMoving) yield return null;
        ReadNews();
    }

    private void ShowChange()
    {
        if (_self == null) return;
        var before = _temporaryDataBuffer.GetBufferValue(RankKey);
        _temporaryDataBuffer.SetBuffer(RankKey, _self.Rank);
        if (before > _self.Rank) SoundManager.PlaySoundIfExists("leaderboardClimb");
        if (before > 0 && before != _self.Rank) StartRoutine(Climb(Math.Min(before, _members.Count) - 1));
    }

    private void TryClose()
    {
        _isTouched = true;
        if (!_isFinishing) CloseIfOpen();
    }

    /// <param name="members">The last places, which alone count. Null if nobody knows them now: they will be told later.</param>
    private void OnFinished(TournamentMembers? members)
    {
        if (!this.IsAlive() || _isFinishing || IsClosing) return;
        if (members == null)
        {
            PopupManager.Hide(this);
            return;
        }

        Fill(members);
        Finish(_self == null ? null : _prizes.Pay(Data.EventType, Data.LeaderboardId, _self));
    }

    /// <param name="prize">
    /// Promised before: whatever happens to the window, the place brings it, once. Null if it has done so, or the player has no place.
    /// </param>
    private void Finish(IReadOnlyList<PromisedReward>? prize)
    {
        _isFinishing = true;
        _temporaryDataBuffer.ClearBuffer(RankKey); // nobody has a place on the next board yet from which they could fall
        if (prize == null)
        {
            StartRoutine(CloseNow());
            return;
        }

        _owed = prize;
        _rewardSettler.Settle([.. prize.OfGoods()]);
        StartRoutine(ShowResult());
    }

    private IEnumerator ShowResult()
    {
        this.Frame().CloseButton.Object.SetActive(false);
        InfoButton.Object.SetActive(false);
        Timer.Root.Object.SetActive(false);
        Anywhere.Object.SetActive(true);
        List.CanDrag = false;
        yield return null;
        SoundManager.PlaySoundIfExists("leaderboardFinish");
        _place.Follow();
        Fade.Object.SetActive(true);
        Fade.FadeTo(Dimmed, 1).On(Fade);
        var middle = new Vector2(0, -List.RectTransform.Rect.Height / 2);
        if (!_self!.HasMedal) SelfItem.Rect().AnchorTo(middle, 1).Eased(Ease.InOutCubic).On(SelfItem);
        yield return Wait.RealSeconds(FinishSeconds);
        if (_owed.Count > 0)
        {
            (AcceptButton, _isTouched) = (Anywhere, false);
            while (!_isTouched) yield return null;
            var window = ShowRewards();
            while (window is AnimatedRewardPopup && window.IsAlive() && !window.IsClosing) yield return null;
        }

        yield return CloseNow();
    }

    private BasePopup? ShowRewards()
    {
        var window = PopupManager.Show(_owed.Count > BoardRow.MostGifts
            ? new AnimatedRewardPopupData
            {
                TranslationKey = RewardTitle,
                Promises = _owed,
                Chest = SelfItem.Chest.IconImage,
            }
            : new BoardRewardPopupData
            {
                TranslationKey = RewardTitle,
                Promises = _owed,
                Member = _self!,
                TokenName = List.Context.TokenName,
            });
        if (window != null) _owed = [];
        return window;
    }

    private IEnumerator CloseNow()
    {
        yield return null;
        CloseIfOpen();
    }
}
