/*
 * Compares the reward packs with the names that the game's code asks for. Check gathers three
 * groups of mistakes into one list: names in Presents that have no pack, daily gifts that don't
 * fit their card, and tournament prizes with a chance in them. The last two pass over a pack that
 * isn't there, for the first already reports it.
 */
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Boards.Popup;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Live.Presents;
using BrindleCove.Game.Live.Presents.Popup;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>Each present that the program gives by its name holds something, and players get all that they are shown of it.</summary>
public sealed class PackRule : IContentRule
{
    private static readonly string[] Presents =
    [
        .. Enumerable.Range(1, DailyGiftManager.TOTAL_DAY_COUNT).Select(DailyGiftManager.PackOf),
        .. Enum.GetValues<TournamentRankType>().Select(LeaderboardPopup.PackOf),
        .. ComebackManager.Packs, UntrackableInviteFriendsPopup.REWARD_PACK_KEY,
    ];

    public IEnumerable<Mistake> Check(GameContent content)
    {
        var packs = content.Table<RewardPackCollection>().PacksByName;
        // An absent pack counts as no groups, or null for a rank, so packs[...] is reached only
        // for names that exist. Gifts are summed over all groups: with room for 3, two certain
        // groups of 2 make 4 and are a mistake.
        return
        [
            .. from present in Presents
               where !packs.ContainsKey(present)
               select Mistake.InTable<RewardPackCollection>($"Name {present}", "the game gives this pack, and it is missing."),
            .. from day in Enumerable.Range(1, DailyGiftManager.TOTAL_DAY_COUNT)
               let gifts = DailyGiftManager.PackOf(day)
               let room = PresentTemplates.RoomOn(day)
               let groups = packs.GetValueOrDefault(gifts)?.Rewards ?? []
               where groups.Exists(drawn => drawn.Probability < 100) || groups.Sum(drawn => drawn.Rewards.Count) > room
               select Wrong(packs[gifts], $"the card of the day can show {room}, and no chances."),
            .. from place in Enum.GetValues<TournamentRankType>().Select(LeaderboardPopup.PackOf)
               where packs.GetValueOrDefault(place)?.Rewards.Exists(drawn => drawn.Probability < 100) == true
               select Wrong(packs[place], "the board shows it before the contest is over, so it can't hold chances."),
        ];
    }

    internal static Mistake Wrong(RewardPack pack, string cure) =>
        Mistake.InTable<RewardPackCollection>($"Id {pack.Id}, Name {pack.Name}", cure);
}
