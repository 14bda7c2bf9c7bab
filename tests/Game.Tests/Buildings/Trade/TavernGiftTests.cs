/*
 * Checks that a gift from the tavern's reward track reaches the player when the kitchen closes or
 * the machine sleeps before its bar has arrived, and that useless goods are left out of gifts. The
 * first two tests cut the track down to one milestone and cook through the window's button, so the
 * first pot already earns the gift. The last one changes the content tables before the game starts
 * and reads the milestones that the tavern makes from them. CheckInitial has to run before
 * GetTavernModel, as that is what the tests rely on to have a model.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Buildings.Taverns.Popup;

namespace BrindleCove.Game.Tests.Buildings.Trade;

public sealed class TavernGiftTests
{
    /// <summary>Its bar was still on the way there, and then began anew.</summary>
    [Fact]
    public void A_gift_of_the_last_pot_is_handed_over_even_if_the_machine_sleeps_until_the_kitchen_opens_again()
    {
        using var trade = new TradeGame();
        var (building, taverns, windows) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>(), trade.Get<PopupManager>());
        taverns.CheckInitial(building.MapIndex, building.Id!, building.ItemSubType);
        var tavern = taverns.GetTavernModel(building.MapIndex, building.Id!)!;
        // With a single milestone at Target 1, one pot completes the track and closes the kitchen.
        tavern.RewardTrackMilestones =
            [new(new TavernRewardTrackMilestoneInfo { Target = 1 }, [new(ExchangeType.Score, ScoreType.Coin, 80)])];
        windows.Show(new TavernPopupData(building));
        trade.Whole.Seconds(1);
        var coins = trade.Coins;
        trade.Whole.Tap("CookButton");
        // Sleeps right after the tap, with no game time in between, until a minute past the
        // reopening.
        trade.Whole.Loop.Sleep(taverns.GetTavernRemainingDownTime(building.MapIndex, building.Id!) + 60);
        trade.Whole.Seconds(3);
        // Progress is back at 0 in an open kitchen, so the gift can no longer be worked out from
        // the track and must have been kept elsewhere.
        Assert.Equal((TavernState.Opened, 0), (tavern.State, tavern.RewardTrackProgress));
        trade.Whole.Press(Key.Enter);
        trade.Whole.Seconds(3);
        Assert.Equal(coins + 80, trade.Coins);
        trade.Whole.Press(Key.Escape);
        trade.Whole.Seconds(1);
        // The window must still close on Escape once the gift is taken.
        Assert.False(windows.IsOpen<TavernPopup>());
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>Whoever asks where an ingredient comes from is led there at once.</summary>
    [Fact]
    public void A_gift_is_the_players_even_if_the_kitchen_closes_before_its_bar_gets_there()
    {
        using var trade = new TradeGame();
        var (building, taverns, windows) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>(), trade.Get<PopupManager>());
        taverns.CheckInitial(building.MapIndex, building.Id!, building.ItemSubType);
        taverns.GetTavernModel(building.MapIndex, building.Id!)!.RewardTrackMilestones =
            [new(new TavernRewardTrackMilestoneInfo { Target = 1 }, [new(ExchangeType.Score, ScoreType.Coin, 80)])];
        windows.Show(new TavernPopupData(building));
        trade.Whole.Seconds(1);
        var coins = trade.Coins;
        trade.Whole.Tap("CookButton");
        // Hides the window before any time passes, so the bar has no chance to arrive.
        windows.HideActivePopups();
        trade.Whole.Seconds(3);
        trade.Whole.CloseWindows();
        Assert.Equal(coins + 80, trade.Coins);
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>The cabin takes no more than 30 wheat, and the player holds more.</summary>
    [Fact]
    public void No_gift_holds_what_the_player_has_no_use_for_unless_there_is_nothing_else_in_it()
    {
        // Type 2 with subtype 1 comes out below as a Score of 80, and type 3 with subtype 80 as a
        // ResourceItem of 5.
        const string coins = """{"Probability":100,"Rewards":[{"t":2,"st":1,"v":80}]}""";
        const string wheat = """{"Probability":100,"Rewards":[{"t":3,"st":80,"v":5}]}""";
        using var trade = new TradeGame(content =>
        {
            content.ChangeTable("FurnaceBuildings", table => table["FurnaceBuildings"]![0]!["Ingredients"]![0]!["ProductCap"] = 30);
            content.ChangeTable("RewardPacks", table =>
            {
                // Pack 101 holds coins and wheat, pack 102 wheat alone.
                foreach (var (id, rewards) in ((int, string)[])[(101, $"[{coins},{wheat}]"), (102, $"[{wheat}]")])
                    table["RewardPacks"]!.AsArray().Single(pack => (int)pack!["Id"]! == id)!["Rewards"] = JsonNode.Parse(rewards);
            });
        });
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        taverns.CheckInitial(building.MapIndex, building.Id!, building.ItemSubType);
        var gifts = taverns.GetTavernModel(building.MapIndex, building.Id!)!.RewardTrackMilestones;
        // The player's stock is above the cap of 30, so the first gift loses its wheat and keeps
        // 80 coins. The second would be empty without its 5 wheat and therefore keeps them.
        Assert.Equal([(ExchangeType.Score, 80)], gifts[0].Rewards.Select(reward => (reward.Type, reward.Value)));
        Assert.Equal([(ExchangeType.ResourceItem, 5)], gifts[1].Rewards.Select(reward => (reward.Type, reward.Value)));
    }
}
