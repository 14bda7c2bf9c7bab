/*
 * Opens the bank for gems by a tap and for energy through its opener, saving a picture of each to
 * look at; the only thing asserted is that no errors occurred.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Bank;

namespace BrindleCove.Game.Tests.Bank;

public class LookTests
{
    [Fact]
    public void Look()
    {
        using var game = TestGame.Start(o => (o.Island, o.Picture) = ("Base", (1920, 1080)));
        game.Seconds(3);
        game.TapIn("GemArea", "Touch");
        game.Seconds(2);
        game.Loop.SavePicture("/tmp/bank-gems.png");
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.EnergyHud, ScoreType.Energy);
        game.Seconds(1);
        game.Loop.SavePicture("/tmp/bank-energy.png");
        Assert.Empty(game.Errors);
    }
}
