/*
 * Queues a window behind a queue lock, sails to another island and then lifts the lock, to check
 * that a window about something on the old island is dropped. Both tests hand their click to
 * SailBefore, which first asserts that the window really was queued, so the last check can't pass
 * merely because nothing had been clicked.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Claimables.Popup;
using BrindleCove.Game.Encounters.Popup;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Tests.Buildings;

namespace BrindleCove.Game.Tests.Voyages;

/// <summary>Windows wait while a scene is due. When their turn comes, the player may have left the island.</summary>
public sealed class LeftBehindTests
{
    [Fact]
    public void An_animal_that_was_clicked_before_a_voyage_stays_where_it_is()
    {
        using var game = FoxGame.Meet(out var fox);
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        SailBefore<EncounterPopup>(game, MapTypeHelper.BaseMapIndex, () => game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(fox)));
    }

    [Fact]
    public void A_well_that_was_clicked_before_a_voyage_takes_no_present()
    {
        using var trade = new TradeGame();
        var well = WellTests.WellIn(trade).MapItem;
        SailBefore<BoostClaimablePopup>(
            trade.Whole, "TreasureIsland", () => trade.Get<PopupManager>().Queue(new BoostClaimablePopupData(well)));
    }

    private static void SailBefore<T>(TestGame game, string island, Action click) where T : BasePopup
    {
        const string Scene = "a scene";
        var popups = game.Get<PopupManager>();
        // The lock has to come before the click. Otherwise the window could open at once and never
        // wait through the voyage.
        popups.AddQueueLock(Scene);
        click();
        Assert.True(popups.IsInQueue<T>());
        game.Get<IExpeditionManager>().StartChangeExpedition(island);
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == island, maxSeconds: 30);
        game.RunUntil(() => !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);
        popups.RemoveQueueLock(Scene);
        // The released queue needs time to open a window. Without this pause the check would pass
        // before the window had its turn.
        game.Seconds(2);
        Assert.False(popups.IsOpenOrInQueue<T>());
        Assert.Empty(game.Errors);
    }
}
