using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Boards.Popup;

namespace BrindleCove.Game.Live.Boards;

/// <summary>Promises what the last place in a contest brings, once, whether anybody shows it or not. So the next one can begin.</summary>
public sealed class ContestPrizes
{
    [Inject] private readonly TournamentManager _tournamentManager = null!;
    [Inject] private readonly IRewardPackManager _rewardPackManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly TournamentLog _log = null!;

    /// <returns>Null: the player has had it, or that board isn't theirs any more.</returns>
    public IReadOnlyList<PromisedReward>? Pay(EventType type, string leaderboardId, TournamentMember self)
    {
        if (_tournamentManager.GetTournamentLeaderboardId(type) != leaderboardId || _tournamentManager.AreResultsShown(type)) return null;
        var pack = LeaderboardPopup.PackOf(self.Rank);
        var prize = _exchangeManagerWrapper.Commit(
            _rewardPackManager.GetRewards(pack), LogConstants.TOURNAMENT_REWARD, _rewardPackManager.Get(pack).Id,
            _log.ExtrasOf(type, _tournamentManager.GetTournamentEventId(type)), LeaderboardPopup.RewardTitle);
        _tournamentManager.ClearTournamentUserData(ClearingReason.ResultPaid, type);
        _tournamentManager.SetResultsShown(type);
        return prize;
    }
}
