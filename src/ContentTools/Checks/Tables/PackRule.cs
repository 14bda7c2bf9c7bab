using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Boards.Popup;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Live.Presents;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>There is something in each present that the program gives by its name.</summary>
public sealed class PackRule : IContentRule
{
    private static readonly string[] Presents =
    [
        .. Enumerable.Range(1, DailyGiftManager.TOTAL_DAY_COUNT).Select(DailyGiftManager.PackOf),
        .. Enum.GetValues<TournamentRankType>().Select(LeaderboardPopup.PackOf),
        .. ComebackManager.Packs, UntrackableInviteFriendsPopup.REWARD_PACK_KEY,
    ];

    public IEnumerable<Mistake> Check(GameContent content) =>
        from present in Presents
        where !content.Table<RewardPackCollection>().PacksByName.ContainsKey(present)
        select Mistake.InTable<RewardPackCollection>($"Name {present}", "the game gives this pack, and it is missing.");
}
