using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Live.Boards.Contests;

namespace BrindleCove.Game.Live.Boards.Popup;

/// <param name="isCurrent">The contest still runs; else it shows how it ended.</param>
public sealed class LeaderboardLoadPopupData(EventType eventType, bool isCurrent) : PopupData(nameof(LeaderboardLoadPopup))
{
    public EventType EventType { get; } = eventType;
    public bool IsCurrent { get; } = isCurrent;
}

/// <param name="name">See <see cref="TournamentGameHandler.GetLeaderboardPopupName"/>.</param>
public sealed class LeaderboardPopupData(string name) : PopupData(name)
{
    public required string LeaderboardName { get; init; }
    public required EventType EventType { get; init; }
    public required string LeaderboardId { get; init; }
    public required bool IsCurrent { get; init; }
    public required TournamentMembers TournamentMembers { get; init; }

    /// <summary>Of a contest that is over: promised already.</summary>
    public IReadOnlyList<PromisedReward> Prize { get; init; } = [];
}

/// <param name="name">See <see cref="TournamentGameHandler.GetLeaderboardEntryInfoPopupName"/>.</param>
public sealed class LeaderboardEntryInfoPopupData(string name, EventType eventType, string? leaderboardName) : PopupData(name)
{
    public EventType EventType { get; } = eventType;
    public string? LeaderboardName { get; } = leaderboardName;
}

public sealed class LeaderboardInfoPopupData(string name) : PopupData(name);

/// <summary>What a place on a board brings.</summary>
public sealed class BoardRewardPopupData() : RewardPopupData(nameof(BoardRewardPopup))
{
    public required TournamentMember Member { get; init; }
    public required string TokenName { get; init; }
}
