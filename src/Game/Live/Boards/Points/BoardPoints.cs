using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Boards.Popup;

namespace BrindleCove.Game.Live.Boards.Points;

/// <summary>
/// A contest whose points come out of ordinary play: they are paid as a token into the inventory, and each rise of its count is told to
/// the board. Whoever has enough of them for the first time is asked whether they join; later they find the way by themselves.
/// </summary>
public abstract class BoardPoints : Manager, IScoreOnlineEventHandler, ILeaderboardManager, IExchangeLook
{
    internal const string TOURNAMENT_MINLEVELTOJOIN = "Leaderboard.MinLevelToJoin";
    private const string LEADERBOARD_TOKEN_PREFIX = "Leaderboard_";

    [Inject] protected readonly ConfigurationManager ConfigurationManager = null!;
    [Inject] private readonly TournamentManager _tournamentManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly KeptDoors _keptDoors = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly Introductions _introductions = null!;
    [Inject] private readonly CompanySwitch _companySwitch = null!;

    private int _minLevel;

    /// <summary>A <see cref="ScoreType"/>.</summary>
    public abstract int Token { get; }

    /// <summary>How many points it takes to join.</summary>
    public int JoinThreshold { get; private set; }

    protected abstract string UsualName { get; }

    protected override bool IsUseAssetLoader => false;

    /// <summary>The player is old enough for contests of this kind, and wants company.</summary>
    public bool IsOpen => IsReady() && _companySwitch.IsOn && _keptDoors.IsOpen(LiveDoor.Boards, _minLevel);

    public sealed override IReadOnlyList<IService?> GetDependencies() =>
        [ConfigurationManager, _tournamentManager, _inventoryManager, _keptDoors];

    /// <summary>The level from which on players may join contests of any kind.</summary>
    public static int MinLevelToJoin(ConfigurationManager configuration) =>
        configuration.GetIntConfiguration(TOURNAMENT_MINLEVELTOJOIN, 8);

    public abstract EventType GetEventType();

    public string GetCurrentEventLeaderboardName() => AppData?.LeaderboardName is { Length: > 0 } name ? name : UsualName;
    public string GetCurrentEventTokenName() => GetEventTokenName(GetCurrentEventLeaderboardName());
    public string GetEventTokenName(string leaderboardName) => LEADERBOARD_TOKEN_PREFIX + leaderboardName;

    int IExchangeLook.Type => ExchangeType.Score;
    int? IExchangeLook.SubType => Token;

    /// <summary>Points look as the contest that runs.</summary>
    string IExchangeLook.GetSpriteName(int subType) => GetCurrentEventTokenName();

    public bool CanJoinEvent() => IsJoinable && !IsJoinedEvent() && GetScore() >= JoinThreshold;
    public bool IsJoiningEvent() => _tournamentManager.IsJoiningToTournament(GetEventType());
    public bool IsJoinedEvent() => _tournamentManager.HasJoinedTournament(GetEventType());
    public float GetRemainingTime() => _tournamentManager.GetRemainingTime(GetEventType());
    public int GetScore() => IsReady() ? _tournamentManager.GetScore(GetEventType()) : 0;

    public void TryJoinEvent() => TryJoinEvent(null);

    /// <param name="failed">Called if they haven't got in.</param>
    public void TryJoinEvent(Action? failed)
    {
        if (CanJoinEvent()) _tournamentManager.JoinTournament(GetEventType(), failed: _ => failed?.Invoke());
        else failed?.Invoke();
    }

    /// <summary>The contest runs, and the player is old enough for it and wants company.</summary>
    protected bool IsJoinable => IsOpen && _tournamentManager.IsTournamentActive(GetEventType());
    protected EventAppData? AppData => _tournamentManager.GetCurrentEventAppData(GetEventType());

    /// <param name="thresholdKey">The setting for <see cref="JoinThreshold"/>.</param>
    protected void Begin(string thresholdKey)
    {
        (JoinThreshold, _minLevel) = (ConfigurationManager.GetIntConfiguration(thresholdKey, 8), MinLevelToJoin(ConfigurationManager));
        Listen<TournamentStartedSignal>(signal =>
        {
            if (signal.EventType == GetEventType()) _inventoryManager.SetValue(ExchangeType.Score, Token, 0);
        });
        Listen<InventoryUpdatedSignal>(OnInventoryUpdated);
        SetManagerReady();
        CountMissed();
    }

    /// <summary>Points that flew to their counter when the game ended are paid at this start, perhaps before anybody listens.</summary>
    private void CountMissed()
    {
        if (IsJoinable) _tournamentManager.AddScore(GetEventType(), _inventoryManager.GetValue(ExchangeType.Score, Token) - GetScore());
    }

    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (signal.Type != ExchangeType.Score || signal.SubType != Token || !IsJoinable) return;
        _tournamentManager.AddScore(GetEventType(), signal.Current - signal.Old);
        TryOpenEntryPopup();
    }

    private void TryOpenEntryPopup()
    {
        if (!_tournamentManager.IsOnline() || !CanJoinEvent() || AppData is not { LeaderboardName: { Length: > 0 } name }) return;
        var popup = TournamentGameHandler.GetLeaderboardEntryInfoPopupName(name);
        if (!_popupManager.IsInQueue(popup))
            _introductions.Queue(new LeaderboardEntryInfoPopupData(popup, GetEventType(), name), $"Board{GetEventType()}");
    }
}
