using BrindleCove.Game.Company.Clans.News;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.ContentTools.Checks.Tables.Company;

/// <summary>The gift that comes with a clan's news is drawn anew at each look, and yet the player gets what they have seen.</summary>
public sealed class ClanGiftRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content) =>
        from news in content.Table<ClanRewardableActionCollection>().ClanRewardableAction
        let pack = content.Table<RewardPackCollection>().PacksByName.GetValueOrDefault(news.RewardPackName)
        where pack is { Rewards: not [{ Probability: 100, Rewards: [_] }] }
        select PackRule.Wrong(
            pack, "it comes with a clan's news, so it holds a single reward with the \"Probability\" 100.");
}
