/*
 * Checks two sides of how the player's things are shown: the picture and the text keys that
 * InventoryInfoProvider finds for a type and subtype, and the way promised rewards are gathered
 * for a window. For the second, HandleConditionalExchange makes promises, the popup data adds them
 * up by kind, and RewardSettler pays what stands behind each sum.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Tests.Economy;

/// <summary>What the player's things look like and are called, and how rewards are shown.</summary>
public sealed class LookTests
{
    [Fact]
    public void Everything_has_its_picture_and_its_names()
    {
        // Only wood is in the table, so 31 below stands for goods that nobody has described.
        using var game = new EconomyGame().With("ResourceItems", """
            {"ResourceItemInfos":[{"Type":30,"Category":"Raw","TranslationKey":"item.wood","InfoTranslationKey":"item.wood.info"}]}
            """).Start();
        var looks = game.Get<InventoryInfoProvider>();
        // One image for the whole round: a thing without a picture has to clear what the one
        // before left there.
        var image = new SceneObject("Picture").Add<Image>();
        var seen = new List<string>();
        foreach (var (type, subType) in ((int, int)[])[(2, 1), (2, 4), (3, 30), (3, 31), (4, 2), (6, 7), (6, 8), (4, 5), (1, 1)])
        {
            var exchange = new ExchangeData(type, subType, 1);
            looks.SetIcon(image, exchange);
            seen.Add(
                $"{image.Sprite?.Name ?? "nothing"} {looks.GetNameTranslationKey(exchange)} {looks.GetDescriptionTranslationKey(exchange)}");
        }
        // Unknown goods get empty keys. Other things without a text of their own get a key made
        // from their numbers, as exchangeData_6_8.
        Assert.Equal(
        [
            "Coin scoreItem_1_name scoreItem_1_info",
            "Energy scoreItem_4_name scoreItem_4_info",
            "InventoryIcon_30 item.wood item.wood.info",
            "nothing  ",
            "EncounterPotion powerUpItem_2_name powerUpItem_2_info",
            "Ribbon_Red decoration.ribbon exchangeData_6_7",
            "nothing  exchangeData_6_8",
            "nothing powerUpItem_5_name powerUpItem_5_info",
            "nothing  exchangeData_1_1",
        ], seen);
        Assert.Equal("Ribbon_Red", looks.GetDecorationItemThumbnailName(7));
    }

    [Fact]
    public void Rewards_of_a_kind_are_shown_together_and_paid_one_by_one()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 0);
        ExchangeData[] rewards = [new(2, 1, 50), new(3, EconomyGame.Wood, 4), new(2, 1, 30), new(2, 2, 2)];
        var promises = game.Get<ExchangeManagerWrapper>().HandleConditionalExchange(rewards, 200776, 5);
        var shown = new AnimatedRewardPopupData { TranslationKey = "", Promises = promises }.GetCombinedRewards();
        // Coins come together, 50 + 30 = 80, and the others stay alone, in the order in which each
        // kind first appears.
        Assert.Equal([80, 4, 2], shown.Select(reward => reward.TotalValue));
        // The wood is in the bag already, while the coins wait until they are settled. Settling
        // the wood below must therefore not add another 4.
        Assert.Equal((0, 4), (game.Coins, game.Count(ExchangeType.ResourceItem, EconomyGame.Wood)));
        game.Get<RewardSettler>().Settle(shown[0].SubmitDataList);
        game.Get<RewardSettler>().Settle(shown[1].SubmitDataList);
        Assert.Equal((80, 4), (game.Coins, game.Count(ExchangeType.ResourceItem, EconomyGame.Wood)));
    }
}
