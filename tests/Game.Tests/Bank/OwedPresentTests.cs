using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Tests.Bank;

public class OwedPresentTests
{
    [Fact]
    public void A_present_waits_for_whoevers_game_ends_in_front_of_it_and_comes_once()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(3);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 0);
        game.RunUntil(() => game.IsShown("GiftPopup"), 20);
        game.Seconds(30); // until the save is written
        game.Kill();
        game.RunUntil(() => game.IsShown("GiftPopup"), 30);
        game.Press(Key.Enter);
        game.RunUntil(() => !game.IsShown("GiftPopup"), 20);
        game.Seconds(30);
        game.Kill();
        game.Seconds(15);
        Assert.False(game.IsShown("GiftPopup"));
        Assert.Empty(game.Errors);
    }
}
