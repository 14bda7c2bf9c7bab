/*
 * Checks three things about the cave, each in a method of its own whose mistakes Check joins: the
 * level at which it opens, the pools its answers are drawn from, and the games of cards. Doors
 * compares two places that hold the same level. Games also looks into the table of films, since
 * the film for the cards must name the same rewards as the games do.
 */
using BrindleCove.Game.Buildings.CaveDoor;
using BrindleCove.Game.Live.Cave.Calls;
using BrindleCove.Game.Live.Cave.Cards;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>Whoever may call into the cave gets an answer, and every game of cards can be won.</summary>
public sealed class CaveRule : IContentRule
{
    private const string Opening = SlotManager.SLOT_BUILDING_UNLOCK_LEVEL_KEY;

    public IEnumerable<Mistake> Check(GameContent content) =>
        [.. Doors(content), .. Answers(content), .. Games(content)];

    /// <summary>The cave opens by a setting, and a new level announces it by the table.</summary>
    private static IEnumerable<Mistake> Doors(GameContent content)
    {
        // The setting is the measure here, and a row of the table that differs from it is what
        // gets reported.
        var level = content.Setting(Opening);
        return from cave in content.Table<GameBuildingInfoCollection>().GetInfosByGameType(nameof(GameType.Slot))
               where cave.UnlockLevel != level
               select Mistake.InTable<GameBuildingInfoCollection>(
                   cave.Type, $"\"UnlockLevel\" must be {level}, as \"{Opening}\" in the settings.");
    }

    /// <summary>
    /// An empty pool is a mistake of its own, since Exists finds nothing wrong in an empty list.
    /// </summary>
    private static IEnumerable<Mistake> Answers(GameContent content) =>
        from pool in content.Table<SlotRewardPoolInfoCollection>().SlotRewardPoolInfos
        where pool.SlotRewardInfos.Count == 0 || pool.SlotRewardInfos.Exists(symbol => symbol.Weight < 1)
        select Mistake.InTable<SlotRewardPoolInfoCollection>($"MinLevel {pool.MinLevel}", "each symbol needs a \"Weight\" above 0.");

    private static IEnumerable<Mistake> Games(GameContent content)
    {
        // If the film isn't in its table, the list is empty, and each kind of reward below is
        // reported as missing from it.
        var film = content.Table<RewardedAdInfoCollection>().InfosByType.GetValueOrDefault(AdKeys.HEIST_POPUP_AD)
            ?.AdRewards ?? [];
        foreach (var game in content.Table<HeistInfoCollection>().GameInfos)
        {
            foreach (var pool in game.RewardPoolInfos)
            {
                // The test for less than 1 comes first, because the remainder and the division
                // after it would fail on 0. Of 12 cards, 4 kinds get 3 each, while 5 kinds leave 2
                // cards over and are reported.
                if (pool.NumberOfRewardsNeeded < 1 || game.CardCount % pool.NumberOfRewardsNeeded != 0
                    || game.CardCount / pool.NumberOfRewardsNeeded < HeistDeck.MATCH_AMOUNT_TO_FINISH)
                    yield return Wrong(game,
                        $"{game.CardCount} cards can't be shared among {pool.NumberOfRewardsNeeded} kinds, at least {HeistDeck.MATCH_AMOUNT_TO_FINISH} each.");
                if (pool.NumberOfRewardsNeeded > HeistTemplates.MostKinds)
                    yield return Wrong(game, $"the cards have faces for no more than {HeistTemplates.MostKinds} kinds.");
                foreach (var kind in pool.RewardInfos)
                {
                    var name = $"{kind.Reward.Type}/{kind.Reward.SubType}";
                    // Equal bounds are reported, too: 5 to 5 is refused, 5 to 6 passes.
                    if (kind.MaxValue <= kind.MinValue) yield return Wrong(game, $"\"MaxValue\" of {name} must be above its \"MinValue\".");
                    // Type and subtype must both agree with one and the same reward of the film.
                    // Amounts aren't compared.
                    if (!film.Exists(reward => reward.Type == kind.Reward.Type && reward.SubType == kind.Reward.SubType))
                        yield return Wrong(game, $"the film \"{AdKeys.HEIST_POPUP_AD}\" in RewardedAds must name {name}, too.");
                }
            }
        }
    }

    private static Mistake Wrong(HeistInfo game, string cure) => Mistake.InTable<HeistInfoCollection>($"Type {game.Type}", cure);
}
