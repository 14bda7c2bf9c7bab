/*
 * Shows the player's points against the number needed and lets them join the contest. OnStart
 * wires the buttons and signals, and Refresh then redraws everything from OnlineEventsManager, so
 * the window keeps hardly any state of its own. Join and Leave both go through TryJoin but differ
 * in what follows: the button leads on to the board and reports a failure, while closing joins
 * quietly. Once the player has joined, Refresh closes the window.
 */
using System.Globalization;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Boards.Points;

namespace BrindleCove.Game.Live.Boards.Popup;

/// <summary>Asks whether the player joins. Whoever may join does so by closing it, too; only the Escape key leaves it.</summary>
public sealed class LeaderboardEntryInfoPopup : GamePopup<LeaderboardEntryInfoPopupData>
{
    [Inject] private readonly OnlineEventsManager _onlineEventsManager = null!;
    [Inject] private readonly IProfileManager _profileManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly IRewardPackManager _rewardPackManager = null!;

    /// <summary>They join with the button, so they want to see the board.</summary>
    private bool _wantsBoard;

    public ClockParts Timer { get; set; } = null!; // all of these are set by the template
    public Image Token { get; set; } = null!;
    public Label CurrentText { get; set; } = null!;
    public Label MaximumText { get; set; } = null!;
    public Label InfoText { get; set; } = null!;
    public GoodsRow Present { get; set; } = null!;
    public VelButton JoinButton { get; set; } = null!;
    public VelButton InfoButton { get; set; } = null!;

    /// <summary>How the keys of the contest's texts begin, and those of the button that joins.</summary>
    public (string Contest, string Button) Texts { get; set; }

    /// <summary>
    /// Both ways out go through Leave and may thus join the contest.
    /// </summary>
    public override void OnCrossPressed() => Leave();
    public override void OnOutsideClick() => Leave();

    protected override void OnStart()
    {
        JoinButton.Clicked.Add(Join);
        InfoButton.Clicked.Add(() =>
            PopupManager.Show(new LeaderboardInfoPopupData(TournamentGameHandler.GetLeaderboardInfoPopupName(Data.LeaderboardName))));
        Timer.Count(_onlineEventsManager.GetRemainingEventTime(Data.EventType));
        Listen<TournamentJoinedSignal>(Refresh);
        Listen<TournamentScoreRisenSignal>(Refresh);
        // Signals come for each kind of contest, so the end of another one must not close this
        // window.
        Listen<TournamentFinishedSignal>(signal =>
        {
            if (signal.EventType == Data.EventType) CloseIfOpen();
        });
        // The member count is used as a rank here, that of the last place.
        Present.Show(_rewardPackManager.GetRewards(LeaderboardPopup.PackOf(TournamentManager.GetVisibleMemberCount()))); // nobody gets less
        Refresh();
    }

    /// <summary>
    /// Looked up anew each time and null if the contest has no points, hence the fallbacks in
    /// Refresh.
    /// </summary>
    private BoardPoints? Points => _onlineEventsManager.PointsOf(Data.EventType);
    private bool CanJoin => _onlineEventsManager.CanJoinEvent(Data.EventType);

    /// <summary>
    /// Runs at the start, on signals and around each try to join, so it must be fit to run again at
    /// any time.
    /// </summary>
    private void Refresh()
    {
        if (IsClosing) return;
        if (_onlineEventsManager.IsJoinedToEvent(Data.EventType))
        {
            // Only for those who pressed the button; whoever joined by closing the window isn't
            // led to the board.
            if (_wantsBoard) PopupManager.Queue(new LeaderboardLoadPopupData(Data.EventType, isCurrent: true));
            CloseIfOpen();
            return;
        }

        var (score, limit, isJoining) = (_onlineEventsManager.GetScore(Data.EventType), Points?.JoinThreshold ?? 0,
            _onlineEventsManager.IsJoiningToEvent(Data.EventType));
        _inventoryInfoProvider.SetIcon(Token, Points?.GetCurrentEventTokenName());
        // Capped at the limit: 14 points of 10 are shown as "10/10".
        CurrentText.Text = Math.Min(score, limit).ToString(CultureInfo.InvariantCulture);
        CurrentText.Color = HeldText.ColorOf(score >= limit);
        MaximumText.Text = string.Create(CultureInfo.InvariantCulture, $"/{limit}");
        // The player may be unable to join with enough points, too. With 12 of 10 the difference
        // would be -2, so the text never asks for less than 1.
        InfoText.Text = CanJoin
            ? _localizationManager.GetLocalizedString(Texts.Contest + ".howto.1")
            : _localizationManager.GetLocalizedString(Texts.Contest + ".missing", "count",
                Math.Max(1, limit - score).ToString(CultureInfo.InvariantCulture));
        this.ShowFooter(CanJoin);
        // Keeps a second click from sending another request while the first is under way.
        JoinButton.Interactable = !isJoining;
        JoinButton.Face().Label.Text = _localizationManager.GetLocalizedString(Texts.Button + (isJoining ? ".joining" : ".join"));
    }

    /// <summary>
    /// The flag is set in the callback and not on the click, so a player who gets no further than
    /// the name isn't taken for one who wants the board.
    /// </summary>
    private void Join() => NameEditPopup.AskFirst(_profileManager, PopupManager, () =>
    {
        _wantsBoard = true;
        TryJoin(TellFailure);
    });

    /// <summary>
    /// The caller decides what a failure does: Join tells the player, Leave just closes.
    /// </summary>
    private void TryJoin(Action failed)
    {
        if (IsClosing) return;
        Points?.TryJoinEvent(failed);
        // Shows the button as joining at once, without waiting for a signal. If the failure has
        // already closed the window, Refresh returns early.
        Refresh();
    }

    private void TellFailure()
    {
        if (IsClosing) return;
        // Taken back, or a later join by closing the window would still open the board.
        _wantsBoard = false;
        PopupManager.Show(new NoConnectionPopupData(closeGame: false));
        Refresh();
    }

    private void Leave()
    {
        // Too few points, or joined already: there is nothing to join, so it simply closes.
        if (!CanJoin)
        {
            CloseIfOpen();
            return;
        }

        if (_profileManager.ShouldChangeName()) // by leaving they take the usual name for their own
            _profileManager.ChangeUsername(_localizationManager.GetLocalizedString(WispCommonData.NoName));
        // When it succeeds, the joined signal brings Refresh, which closes the window.
        TryJoin(CloseIfOpen); // nobody is held here when the backend doesn't answer
    }
}
