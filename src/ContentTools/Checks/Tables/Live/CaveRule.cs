/*
 * Checks the cave from its door to its cards: when it opens, whether each level finds an answer
 * and gifts, whether the symbols of a call can be drawn, and whether a game can be dealt and won.
 * The opening level in the settings is the base for Doors and Levels, which must agree on it.
 * Answers and Games then look into the pools themselves, without regard to levels. VaultToken
 * joins the two halves, as three of it in a call open the cards.
 */
using BrindleCove.Game.Buildings.CaveDoor;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Live.Cave.Calls;
using BrindleCove.Game.Live.Cave.Cards;
using BrindleCove.Game.Live.Cave.Tokens;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.ContentTools.Checks.Tables.Live;

/// <summary>Whoever may call into the cave gets an answer, and every game of cards can be won.</summary>
public sealed class CaveRule : IContentRule
{
    private const string Opening = SlotConstants.SLOT_BUILDING_UNLOCK_LEVEL_KEY;
    private const string Breath = SlotSpendGainListener.LevelKey;

    /// <summary>
    /// The passes are independent, so one pool can be reported by several of them.
    /// </summary>
    public IEnumerable<Mistake> Check(GameContent content) =>
        [.. Doors(content), .. Levels(content), .. Answers(content), .. Games(content)];

    /// <summary>The cave opens by a setting, and a new level announces it by the table. By then energy brings breath for calls.</summary>
    private static IEnumerable<Mistake> Doors(GameContent content)
    {
        // The setting is the measure and the table has to follow it, so a change of the level must
        // be made in both.
        var level = content.Setting(Opening);
        foreach (var cave in content.Table<GameBuildingInfoCollection>().GetInfosByGameType(nameof(GameType.Slot)))
            if (cave.UnlockLevel != level) yield return Mistake.InTable<GameBuildingInfoCollection>(
                cave.Row(), $"\"UnlockLevel\" must be {level}, as \"{Opening}\" in the settings.");
        // The two may be equal: then breath starts to come at the very level that opens the cave.
        if (content.Setting(Breath) > level) yield return new("settings", Breath, $"it can't be above \"{Opening}\", which is {level}.");
    }

    /// <summary>Some players have had the cave since it opened earlier.</summary>
    private static IEnumerable<Mistake> Levels(GameContent content)
    {
        // The lower one counts. If the setting is 12 and the former level was 10, pools must reach
        // down to 10, or players who kept their cave would find nothing at 10 and 11.
        var first = Math.Min(content.Setting(Opening), KeptDoors.FormerLevelOf(LiveDoor.Cave));
        // No gap gives null and thus no mistake. Only the first missing level is named, so another
        // gap may show once this one is closed.
        if (AllLevels.FirstWithout(content.Table<SlotRewardPoolInfoCollection>().SlotRewardPoolInfos, first) is { } level)
            yield return Mistake.InTable<SlotRewardPoolInfoCollection>(
                $"level {level}", "some players can call here, and nothing answers. Let a \"MinLevel\" or \"MaxLevel\" reach it.");
        // Each game is asked alone: a level that one leaves out isn't made good by another.
        foreach (var game in content.Table<HeistInfoCollection>().GameInfos)
            if (AllLevels.FirstWithout(game.RewardPoolInfos, first) is { } missed)
                yield return Wrong(game, $"no gifts are meant for level {missed}. Let a \"MinLevel\" or \"MaxLevel\" reach it.");
    }

    private static IEnumerable<Mistake> Answers(GameContent content)
    {
        foreach (var pool in content.Table<SlotRewardPoolInfoCollection>().SlotRewardPoolInfos)
        {
            var symbols = pool.SlotRewardInfos;
            // An empty pool is caught here too, since it has no symbol that could be drawn.
            if (symbols.Count == 0 || symbols.Exists(symbol => symbol.Weight < 1))
                yield return Wrong("each symbol needs a \"Weight\" above 0.");
            // A pool without the token passes. With it, the three rewards are compared as one, so
            // 0, 0 and 2 is as wrong as 1, 0 and 1.
            if (symbols.Find(symbol => symbol.Reward.SubType == GoodsIds.VaultToken) is { } token
                && (token.SingleReward, token.DoubleReward, token.TripleReward) != (0, 0, 1))
                yield return Wrong(
                    $"three of {GoodsIds.VaultToken} open the cards: \"SingleReward\" and \"DoubleReward\" must be 0, \"TripleReward\" 1.");
            // Distinct goes by the equality of the symbols themselves, so a change to that changes
            // what counts as twice.
            if (symbols.Distinct().Count() < symbols.Count) yield return Wrong("each symbol needs a \"Reward\" of its own.");

            Mistake Wrong(string cure) => Mistake.InTable<SlotRewardPoolInfoCollection>($"MinLevel {pool.MinLevel}", cure);
        }
    }

    private static IEnumerable<Mistake> Games(GameContent content)
    {
        // If the film is missing from the table, an empty list takes its place, and each kind is
        // then reported below instead of the check breaking off.
        var film = content.Table<RewardedAdInfoCollection>().InfosByType.GetValueOrDefault(AdKeys.HEIST_POPUP_AD)
            ?.AdRewards ?? [];
        foreach (var game in content.Table<HeistInfoCollection>().GameInfos)
        {
            // Width and height are compared one by one, since a grid with few cards can still be
            // too wide or too high.
            if (game.GridWidth > HeistTemplates.MostColumns || game.GridHeight > HeistTemplates.MostRows)
                yield return Wrong(game, $"there is room for {HeistTemplates.MostColumns} × {HeistTemplates.MostRows} cards.");
            foreach (var pool in game.RewardPoolInfos)
            {
                // The test for less than 1 must come first, or a 0 would be divided by. 12 cards
                // among 4 kinds make 3 of each, which must reach MATCH_AMOUNT_TO_FINISH; among 5
                // kinds, 2 cards would be left over.
                if (pool.NumberOfRewardsNeeded < 1 || game.CardCount % pool.NumberOfRewardsNeeded != 0
                    || game.CardCount / pool.NumberOfRewardsNeeded < HeistDeck.MATCH_AMOUNT_TO_FINISH)
                    yield return Wrong(game,
                        $"{game.CardCount} cards can't be shared among {pool.NumberOfRewardsNeeded} kinds, at least {HeistDeck.MATCH_AMOUNT_TO_FINISH} each.");
                // A pool may name more kinds than a game needs, but not fewer.
                if (pool.RewardInfos.Count < pool.NumberOfRewardsNeeded)
                    yield return Wrong(game, $"\"RewardInfos\" names fewer kinds than the {pool.NumberOfRewardsNeeded} of each game.");
                if (pool.NumberOfRewardsNeeded > HeistTemplates.MostKinds)
                    yield return Wrong(game, $"the cards have faces for no more than {HeistTemplates.MostKinds} kinds.");
                foreach (var kind in pool.RewardInfos)
                {
                    var name = $"{kind.Reward.Type}/{kind.Reward.SubType}";
                    // Equal bounds are refused as well: 5 to 5 is a mistake, 5 to 6 is not.
                    if (kind.MaxValue <= kind.MinValue) yield return Wrong(game, $"\"MaxValue\" of {name} must be above its \"MinValue\".");
                    // Type and SubType must both match. The amounts aren't compared.
                    if (!film.Exists(reward => reward.Type == kind.Reward.Type && reward.SubType == kind.Reward.SubType))
                        yield return Wrong(game, $"the film \"{AdKeys.HEIST_POPUP_AD}\" in RewardedAds must name {name}, too.");
                }
            }
        }
    }

    private static Mistake Wrong(HeistInfo game, string cure) => Mistake.InTable<HeistInfoCollection>($"Type {game.Type}", cure);
}
