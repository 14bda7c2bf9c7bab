/*
 * Runs furnaces through a real game and checks what a finished prize gives, how long the rest
 * after it lasts, and what the windows show meanwhile. Tests that need known numbers build a
 * SmallIsland and let FurnaceIsland fill the content before TestGame starts; the others use a
 * TradeGame or the island named Base. Where only rewards or times matter, IFurnaceManager is
 * called directly; where windows matter, the tests tap, drag and press keys. Game time has to run
 * between a step and its check, since windows and flying pictures need it to come and go.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Tests.Buildings.Workshops;

public sealed class FurnaceCelebrationTests
{
    [Fact]
    public void A_prize_holds_what_is_sure_and_nothing_that_never_comes()
    {
        // Three different subtypes, so that a reward's source can be told from its SubType alone:
        // the prize's own list, the furnace's list, or the entry with probability 0.
        const int Sure = 10;
        const int OfFurnace = 20;
        const int Never = 30;
        using var trade = new TradeGame(content =>
        {
            content.ChangeTable("FurnacePrizes", table =>
            {
                // Each prize is changed, because the test doesn't choose which one the furnace
                // works on. Probabilities of 100 and 0 leave nothing to chance, so one wrong round
                // is already a failure.
                foreach (var prize in table["FurnacePrizes"]!.AsArray()) prize!["RandomRewards"] = JsonNode.Parse($$"""
                    [{"Probability":100,"Rewards":[{"t":3,"st":{{Sure}},"v":1}]},{"Probability":0,"Rewards":[{"t":3,"st":{{Never}},"v":1}]}]
                    """);
            });
            content.ChangeTable("FurnaceBuildings", table =>
            {
                // Only the first row gets a reward of its own, so the test relies on the fishing
                // furnace fetched below being the building of that row.
                var cabin = table["FurnaceBuildings"]![0]!;
                cabin["RandomRewardProbability"] = 100;
                cabin["RandomRewards"] = JsonNode.Parse($$"""[{"t":3,"st":{{OfFurnace}},"v":1}]""");
            });
        });
        trade.MendAll();
        var (furnaces, prizes) = (trade.Get<IFurnaceManager>(), new List<IEnumerable<int>>());
        var cabin = furnaces.GetFishingFurnaceMapItemDefinition()!;
        // Subscribed before any progress is made, so that no prize is missed. The queries are
        // lazy: they read EarnedRewards only when the last assertion asks them, not when the
        // signal comes.
        trade.Get<SignalBus>().Subscribe<FurnacePrizeProgressionCompletedSignal>(prize => prizes.Add(
            prize.EarnedRewards.Select(promise => promise.ExchangeData).Where(reward => reward.Type == ExchangeType.ResourceItem)
                .Select(reward => reward.SubType)));
        furnaces.CheckInitial(cabin);
        // Each round has to finish exactly one prize, or the count of 30 below is wrong. Resetting
        // the rest for 0 gems lets the next round add progress at once.
        for (var i = 0; i < 30; i++)
        {
            furnaces.AddProgress(cabin, 1000);
            Assert.True(furnaces.ResetPrizeCooldownWithGem(cabin, price: 0));
        }

        Assert.Equal(30, prizes.Count);
        Assert.All(prizes, goods =>
            Assert.Equal((true, true, false), (goods.Contains(Sure), goods.Contains(OfFurnace), goods.Contains(Never))));
    }

    [Fact]
    public void Whoever_is_away_while_a_furnace_celebrates_and_rests_still_takes_the_prize_and_leaves()
    {
        const string index = "TreasureIsland";
        const int corn = 40;
        // The name tapped below repeats the values given here (FishingCabin, 2, 6 and 12), so both
        // must be changed together.
        var island = new SmallIsland(index, 2).Square(20).With(MapItemType.FurnaceBuilding, "FishingCabin", 6, 12, width: 4, height: 4);
        using var game = TestGame.Start(options =>
            (options.Island, options.Content) = (index, content => FurnaceIsland.Add(island, content, "WindowedFurnace", prizes: 0)));
        // Two pieces are just enough for one prize: by the table of FurnaceIsland each brings 5
        // points, and Fish_Clown needs 10.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, corn, 2);
        game.Tap("FurnaceBuilding_FishingCabin_2_6-12");
        game.Seconds(1);
        game.Tap("Food_40");
        game.Seconds(1);
        game.Tap("Food_40");
        game.Seconds(0.9f); // the bar is full, and the picture hops
        // The absence of 3600 is longer than the prize's Cooldown of 600, so the rest is over on
        // return although the prize was never taken. The reward window must come up all the same.
        game.Minimize(3600);
        game.Seconds(4);
        Assert.True(game.IsShown(nameof(FurnaceRewardPopup)));
        // Enter takes the prize, and Escape must then close the furnace window. If the missed
        // celebration still held that window, it would stay open.
        game.Press(Key.Enter);
        game.Seconds(2);
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.False(game.IsShown(nameof(WindowedFurnacePopup)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_rest_that_the_server_has_made_longer_isnt_cut_when_the_player_comes_back()
    {
        // Equal to the Cooldown that FurnaceIsland writes for Fish_Clown; the two must be changed
        // together.
        const int UsualRest = 600;
        var island = new SmallIsland("TreasureIsland", 2).Square(20)
            .With(MapItemType.FurnaceBuilding, "FishingCabin", 6, 12, width: 4, height: 4);
        using var game = TestGame.Start(options =>
        {
            options.Island = "TreasureIsland";
            options.Content = content =>
            {
                FurnaceIsland.Add(island, content, "Furnace", prizes: 0);
                content.ChangeTable("FurnaceBuildings", table => table["FurnaceBuildings"]![0]!["OverrideCooldownFactor"] = 2);
                content.SetRemoteValue("furnace_override_cooldown", true);
            };
        });
        var cabin = game.ItemOf(MapItemType.FurnaceBuilding).Definition;
        game.Get<IFurnaceManager>().CheckInitial(cabin);
        // Ten points are the whole TargetProgress, so this one call finishes the prize and starts
        // the rest.
        game.Get<IFurnaceManager>().AddProgress(cabin, 10);
        game.CloseFor(60);
        game.Seconds(2);
        var rest = game.Get<IFurnaceManager>().GetPrizeCooldownRemainingTime(cabin.MapIndex, cabin.Id!);
        // The factor of 2 makes the rest 1200, and the 60 spent away leave at most 1140. The lower
        // bound of 601 fails if the return cuts the rest back to the usual 600.
        Assert.InRange(rest, UsualRest + 1, (2 * UsualRest) - 60);
    }

    [Fact]
    public void The_wait_for_energy_never_lies_on_the_title_of_a_window()
    {
        var island = new SmallIsland("TreasureIsland", 2).Square(20)
            .With(MapItemType.FurnaceBuilding, "FishingCabin", 6, 12, width: 4, height: 4);
        using var game = TestGame.Start(options => (options.Island, options.Content) =
            ("TreasureIsland", content => FurnaceIsland.Add(island, content, "WindowedFurnace", prizes: 0)));
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 10);
        game.Seconds(3);
        var wait = game.Get<EnergyArea>().TimeArea;
        // Proves that the timer is shown at all with 10 energy; otherwise the later checks that it
        // is hidden would mean nothing.
        Assert.True(wait.ActiveSelf);

        game.Tap("FurnaceBuilding_FishingCabin_2_6-12");
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(WindowedFurnacePopup)));
        Assert.False(wait.ActiveSelf);

        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.True(wait.ActiveSelf);

        game.Get<PopupManager>().Show(new InventoryPopupData(ResourceItemCategory.Farm));
        game.Seconds(1);
        // Flying energy borrows the energy area while a window is open. The area comes to the
        // front then, but its timer must stay hidden.
        game.Get<FlyingRewards>().OnlyShow([new(ExchangeType.Score, ScoreType.Energy, 5)], new(500, 300, 0));
        game.Frames(10);
        Assert.True(game.Get<EnergyArea>().IsLent); // it has come before the window
        Assert.False(wait.ActiveSelf);
    }

    [Fact]
    public void What_a_campfire_gives_is_half_as_large_again_as_elsewhere()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        // Both widths are taken with the same gift, so the furnace's name is the only thing that
        // can make the ratio 1.5.
        Assert.Equal(1.5f, WidthOfGift("Campfire") / WidthOfGift("FishingCabin"), 0.01f);

        // Opens the reward window for the furnace and measures the one reward in it. Enter and the
        // second wait clear it away, since Single would fail if the next call found two.
        float WidthOfGift(string furnace)
        {
            var gift = PromisedReward.Kept([new(ExchangeType.Score, ScoreType.Energy, 15)]);
            game.Get<PopupManager>().Show(new FurnaceRewardPopupData("Cocoa", gift, furnace));
            game.Seconds(2);
            var width = UIUtils.GetWorldRect(Scenes.All<RewardUIElement>().Single().Rect()).Width;
            game.Press(Key.Enter);
            game.Seconds(2);
            return width;
        }
    }

    [Theory]
    [InlineData("FishingCabin", true)]
    [InlineData("Campfire", false)]
    public void Only_a_furnace_with_a_film_offers_more_of_its_catch_for_one(string furnace, bool hasFilm)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var gift = PromisedReward.Kept([new(ExchangeType.Score, ScoreType.Energy, 15)]);
        game.Get<PopupManager>().Show(new FurnaceRewardPopupData("Cocoa", gift, furnace));
        game.Seconds(2);
        // Asks for ActiveInHierarchy, so a button under a hidden parent counts as not offered.
        Assert.Equal(hasFilm, game.Get<PopupManager>().GetActivePopup<FurnaceRewardPopup>()!.AdButton.Object.ActiveInHierarchy);
    }

    [Fact]
    public void Food_that_misses_the_fire_goes_back_to_its_place()
    {
        const int Corn = 40;
        var island = new SmallIsland("TreasureIsland", 2).Square(20)
            .With(MapItemType.FurnaceBuilding, "FishingCabin", 6, 12, width: 4, height: 4);
        using var game = TestGame.Start(options => (options.Island, options.Content) =
            ("TreasureIsland", content => FurnaceIsland.Add(island, content, "WindowedFurnace", prizes: 0)));
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Corn, 2);
        game.Tap("FurnaceBuilding_FishingCabin_2_6-12");
        game.Seconds(1);
        // The drag ends beside the fire, so nothing may be used up: the count stays at 2.
        game.Drag("Food_40", new(0, 30));
        game.Seconds(1);
        Assert.Equal(2, game.Count(Corn));
        // The same food must still work after the failed drag. A tap uses one piece, 2 - 1 = 1,
        // and the pictures must be back in their places afterwards.
        game.Tap("Food_40");
        game.Seconds(1);
        Assert.Equal(1, game.Count(Corn));
        Assert.All(Scenes.All<FurnaceIngredientItem>(), food => Assert.True(food.ResourceImage.Object.ActiveSelf));
        Assert.Empty(game.Errors);
    }
}
