/*
 * Follows the payment for mending the ship, from goods given in part, through buying with gems, to
 * the cutscene and the reward at the end. Most tests put the ship at a known stage, fill the
 * inventory with what that stage's entry in ActiveUpgradeRequirements asks for and press the
 * button of SailUpgradePopup. The tests about the cheering crowd use BringAllSheNeeds and then
 * Mend instead, because the story must have reached the scene that waits for the mended ship. The
 * stage number is also the index of the next upgrade's requirements.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Sail.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Voyages;

public sealed class ShipPaymentTests
{
    /// <summary>One thing lies in her whole, another in part, and of the rest nothing.</summary>
    [Fact]
    public void Only_what_she_still_gets_floats_away_when_she_is_mended()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (ships, ship, inventory) = (game.Get<ISailManager>(), game.ItemOf(MapItemType.SailBuilding), game.Get<InventoryManager>());
        ships.HardSetStage(ship.Definition, 0);
        ships.AddProgressDataIfNotExists(ship.Definition);
        var needed = ships.GetDefaultSaiInfo().ActiveUpgradeRequirements[0].Ingredients;
        Assert.Equal(3, needed.Count);
        // One piece of the second goods is given below, so more than one must be needed for a
        // remainder to be left.
        Assert.True(needed[1].Value > 1);
        foreach (var (goods, given) in new[] { (needed[0], needed[0].Value), (needed[1], 1) })
        {
            // The full need is passed to the ship each time, and the stock limits what goes in.
            // With one piece in stock, only one is given.
            inventory.SetValue(goods.Type, goods.SubType, given);
            ships.PartialGiveIngredients(ship.Definition, goods);
        }

        // The full amounts are in stock again, so a payment that ignored what already lies in the
        // ship would show up as too large a number.
        foreach (var goods in needed) inventory.SetValue(goods.Type, goods.SubType, goods.Value);
        var window = game.Get<PopupManager>().Show<SailUpgradePopup>(new SailUpgradePopupData(ship))!;
        game.Seconds(1);
        window.UpgradeButton.OnSubmit();
        Assert.Equal(1, ships.GetStage(ship.Definition));
        // The first goods are paid in full and float no number. If the second needs 5 and 1 lies
        // in the ship, its text is 1 - 5 = "-4". The third shows its whole need.
        Assert.Equal([$"{1 - needed[1].Value}", $"{-needed[2].Value}"], Scenes.All<FloatingExchangeTween>().Select(paid => paid.Text.Text));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_log_tells_for_which_building_her_goods_were_bought()
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", true));
        var (ships, ship, inventory) = (game.Get<ISailManager>(), game.ItemOf(MapItemType.SailBuilding), game.Get<InventoryManager>());
        ships.HardSetStage(ship.Definition, 0);
        inventory.SetValue(ExchangeType.Score, ScoreType.Gem, 500);
        var window = game.Get<PopupManager>().Show<SailUpgradePopup>(new SailUpgradePopupData(ship))!;
        game.Seconds(1);
        // The logger is added after the window has opened, so it records only what the purchase
        // causes.
        var log = RecordingLogger.Add(isMain: false);
        window.GetItems()[0].Row.OnGemSpendConfirmed();
        var info = ships.GetDefaultSaiInfo();
        var bought = Assert.Single(log.Records, record => record is { Kind: LogTypes.Diff, Id: LogConstants.SAIL_UPGRADED_WITH_GEMS });
        // The item type is logged as the number of the enum value, not its name, and the sub-item
        // is the id of the sail info.
        Assert.Equal(($"{(int)MapItemType.SailBuilding}", $"{info.Id}"), (bought.Extra!["ItemType"], bought.Extra["SubItemID"]));
    }

    /// <summary>A wreck becomes a ship before the player's eyes, and people cheer.</summary>
    [Fact]
    public void She_is_looked_at_before_a_window_pays_for_her()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        BringAllSheNeeds(game);
        var isPaid = false;
        // The signal is subscribed to before she is mended, and the flag stays true once set. A
        // reward window that opened only briefly would still be noticed.
        game.Get<SignalBus>().Subscribe<PopupShowStartedSignal>(signal => isPaid |= signal.Popup is SailUpgradeRewardPopup);
        Mend(game);
        // The wait ends with whichever comes first, the scene or the reward. The assertion after
        // it then proves that it was the scene.
        game.RunUntil(() => game.Get<ICutscenePlayQueue>().IsPlaying() || isPaid);
        Assert.False(isPaid);
        new Beachcomber(game).ListenToStory();
        game.RunUntil(() => isPaid, maxSeconds: 30);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_mends_her_too_early_hears_that_something_is_missing()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var ship = game.ItemOf(MapItemType.SailBuilding);
        game.Get<ISailManager>().HardSetStage(ship.Definition, 0);
        var window = game.Get<PopupManager>().Show<SailUpgradePopup>(new SailUpgradePopupData(ship))!;
        game.Seconds(1);
        window.UpgradeButton.OnSubmit();
        // Nothing was put into the inventory, so the press can't mend her and the tooltip has to
        // name something she lacks.
        Assert.Contains("magnifier", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }

    /// <summary>The panel of her quest opens her window, wherever the player looks.</summary>
    [Fact]
    public void Whoever_has_mended_her_from_afar_sees_her_new_sails()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (ships, ship, popups) = (game.Get<ISailManager>(), game.ItemOf(MapItemType.SailBuilding), game.Get<PopupManager>());
        ships.HardSetStage(ship.Definition, 1);
        foreach (var needed in ships.GetDefaultSaiInfo().ActiveUpgradeRequirements[1].Ingredients)
            game.Get<InventoryManager>().SetValue(needed.Type, needed.SubType, needed.Value);
        // The camera is sent away from the ship, and the next line makes sure of it. Otherwise the
        // later checks would pass without the camera ever moving.
        game.Get<ICameraController>().SetPositionAndZoom(new(60, 60), 0.5f);
        Assert.False(IsInSight());

        var window = popups.Show<SailUpgradePopup>(new SailUpgradePopupData(ship))!;
        game.Seconds(1);
        window.UpgradeButton.OnSubmit();
        // As soon as the picture of stage 2 is active the camera must already be on her, and it
        // must still be there when the reward window opens.
        game.RunUntil(() => ship.StageRoots[2].ActiveSelf);
        Assert.True(IsInSight());
        game.RunUntil(() => popups.IsOpen<SailUpgradeRewardPopup>());
        Assert.True(IsInSight());
        game.Seconds(1);
        var reached = popups.GetActivePopup<SailUpgradeRewardPopup>()!;
        Assert.Equal(("Next: Gardens of Gold", ShipLook.NameOf(2)), (reached.MapIndexText.Text, reached.ShipImage.Sprite!.Name));
        Assert.Empty(game.Errors);

        bool IsInSight() => game.Get<GoalView>().IsInSight(ship.GetRectCenterWorldPosition());
    }

    [Fact]
    public void Whoever_leaves_while_people_cheer_is_thanked_when_they_come_back()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        BringAllSheNeeds(game);
        Mend(game);
        game.RunUntil(() => game.Get<ICutscenePlayQueue>().IsPlaying());
        // The game ends while the scene plays, so the player hasn't seen the thanks, and the
        // reward must survive in the save.
        game.SaveAndKill();
        new Beachcomber(game).ListenToStory();
        // Experience is read after the restart but before the reward window is closed, so the 100
        // points below come from this window and what follows it.
        var before = Experience();
        game.AnswerGreetings(last: nameof(RewardPopup));
        Assert.Equal("Ready for new shores!", game.Get<PopupManager>().GetActivePopup<RewardPopup>()!.Frame().Title.Text);
        game.Press(Key.Escape);
        game.Seconds(5);
        Assert.Equal(before + 100, Experience());
        Assert.Empty(game.Errors);

        int Experience() => game.Count(ExchangeType.Score, ScoreType.Experience);
    }

    /// <summary>The story has asked for her, and a scene waits for the moment when she is mended.</summary>
    private static void BringAllSheNeeds(TestGame game)
    {
        // The order matters: the story has to be listened to before the goods are laid in, so that
        // the inventory holds the full need when she is mended.
        game.JumpTo(854);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        foreach (var needed in game.Get<ISailManager>().GetDefaultSaiInfo().ActiveUpgradeRequirements[0].Ingredients)
            game.Get<InventoryManager>().SetValue(needed.Type, needed.SubType, needed.Value);
    }

    /// <summary>
    /// The assertion makes a refused upgrade fail here, and not later in a wait for a scene that
    /// would never start.
    /// </summary>
    private static void Mend(TestGame game) =>
        Assert.True(game.Get<ISailManager>().UpgradeSailStage(game.ItemOf(MapItemType.SailBuilding).Definition, spendImmediately: true));
}
