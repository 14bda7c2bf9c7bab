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
        tavern.RewardTrackMilestones =
            [new(new TavernRewardTrackMilestoneInfo { Target = 1 }, [new(ExchangeType.Score, ScoreType.Coin, 80)])];
        windows.Show(new TavernPopupData(building));
        trade.Whole.Seconds(1);
        var coins = trade.Coins;
        trade.Whole.Tap("CookButton");
        trade.Whole.Loop.Sleep(taverns.GetTavernRemainingDownTime(building.MapIndex, building.Id!) + 60);
        trade.Whole.Seconds(3);
        Assert.Equal((TavernState.Opened, 0), (tavern.State, tavern.RewardTrackProgress));
        trade.Whole.Press(Key.Enter);
        trade.Whole.Seconds(3);
        Assert.Equal(coins + 80, trade.Coins);
        trade.Whole.Press(Key.Escape);
        trade.Whole.Seconds(1);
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
        windows.HideActivePopups();
        trade.Whole.Seconds(3);
        trade.Whole.CloseWindows();
        Assert.Equal(coins + 80, trade.Coins);
        Assert.Empty(trade.Whole.Errors);
    }
}
