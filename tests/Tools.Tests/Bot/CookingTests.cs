/*
 * Checks that the job which cooks in a furnace takes another food when the first is used up. The
 * furnace is restored, one hazelnut and twenty other nuts are put in stock, and the job is asked
 * for more energy than there is. The test opens the window that the job waits for, and the job is
 * through when its giver is unlocked.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Tools.Bot;
using BrindleCove.Tools.Bot.Jobs;
using BrindleCove.Tools.Bot.Remarks;

namespace BrindleCove.Tools.Tests.Bot;

public sealed class CookingTests
{
    private const string Stove = "FurnaceBuilding_NutFurnace_1_1";
    private const int Hazelnut = 2080;
    private const int OtherNut = 2010;

    [Fact]
    public void The_machine_player_goes_on_with_something_else_when_one_food_runs_out()
    {
        using var game =
            TestGame.Start(options => (options.Island, options.IsStaff, options.Content) = ("Base", true, content => content.LiftFog("Base")));
        var stove = game.Reveal(Stove);
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", stove.Definition);
        game.Seconds(10);
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Hazelnut, 1);
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, OtherNut, 20);
        // The amount is a total to reach and not a rise: with 30 in stock, the job is asked for
        // 31.
        var energy = new ExchangeData(ExchangeType.Score, ScoreType.Energy, game.Count(ExchangeType.Score, ScoreType.Energy) + 1);
        var giver = new Giver();
        game.Get<AutoPlayPopupHandler>().Subscribe();
        game.Get<AutoPlayJobController>()
            .GenerateAndProcessJob<AutoPlayCookInFurnaceJob>(new AutoPlayCookInFurnaceJobParameters(stove, energy, giver));
        // The window is shown only once the popup handler expects it.
        game.RunUntil(() => game.Get<AutoPlayPopupHandler>().ExpectedPopupType == typeof(BaseFurnacePopup));
        game.Get<PopupManager>().Show(new ZoomedFurnacePopupData(stove)); // no way leads there yet, so no touch would open it
        game.RunUntil(giver.IsUnlocked, maxSeconds: 60);
        Assert.Equal(0, game.Count(Hazelnut));
        Assert.Empty(game.Errors);
    }

    private sealed class Giver : AutoPlayLockable;
}
