/*
 * Checks how a larger storage is offered, paid for and remembered. Some tests run a TestGame and
 * work the windows with finger and keys; they mostly ask InventoryUpgradeController for the price
 * and set the inventory to match, so they don't rest on particular amounts. The others start an
 * EconomyGame, call the capacity, stage and payment services directly, and save, close or kill the
 * game in between to see what survives. Parts already paid are kept in a progress model, which has
 * to follow whenever the stage or its price changes.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Energy.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Tests.Economy;

/// <summary>What more room costs.</summary>
public sealed class StorageRoomTests
{
    private const int Reason = 210140;

    /// <summary>The news waits for that, unless the player doesn't.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_price_of_more_room_floats_away(bool isPatient)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var price = game.Get<InventoryUpgradeController>().GetUpgradeRequirements();
        // Gives the player exactly the price, no more and no less, so the upgrade can be paid at
        // once.
        foreach (var part in price) game.Get<InventoryManager>().SetValue(part.Type, part.SubType, part.Value);
        game.Get<PopupManager>().Show(new InventoryUpgradePopupData { RequiredItems = price });
        game.Seconds(1);
        var capacity = game.Get<IInventoryCapacityController>().Capacity;
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(Scenes.First<InventoryUpgradePopup>()!.UpgradeButton.UpgradeButton.Rect()));
        game.Seconds(0.5f);
        Assert.True(game.Get<IInventoryCapacityController>().Capacity > capacity);
        // Only the score parts of the price float away, one tween for each; goods such as planks
        // have none. Tweens scaled to zero can't be seen and are left out of the count.
        Assert.Equal(price.Count(part => part.Type == ExchangeType.Score),
            Scenes.All<FloatingExchangeTween>().Count(paid => paid.Transform.LocalScale.X > 0));
        // The patient player waits until the price has gone, the other cuts it short with Escape.
        // Both must then find the news on top.
        if (isPatient) game.Seconds(0.6f);
        else game.Press(Key.Escape);
        game.Frames(2);
        Assert.IsType<AnimatedRewardPopup>(game.Get<PopupManager>().Uppermost);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The same tap on the storage's button has two outcomes. At level 3 a tooltip appears and no
    /// window, at level 20 the upgrade window and no tooltip.
    /// </summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(20, true)]
    public void The_storage_leads_to_more_room_or_says_from_which_level_on(int level, bool isPossible)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", level));
        game.Seconds(2);
        game.Get<PopupManager>().Show(new InventoryPopupData(ResourceItemCategory.Crafted));
        game.Seconds(1);
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(Scenes.First<InventoryPopup>()!.UpgradeButton.Rect()));
        game.Seconds(1);
        // Compares both at once, so a window together with a tooltip fails, and so does neither of
        // them.
        Assert.Equal((isPossible, !isPossible), (game.IsShown(nameof(InventoryUpgradePopup)), game.Get<TooltipComponent>().IsShowing));
        if (!isPossible) return;
        // The price is handed over only now, with the window already open, so its button has to
        // follow the inventory.
        foreach (var part in game.Get<InventoryUpgradeController>().GetUpgradeRequirements())
            game.Get<InventoryManager>().SetValue(part.Type, part.SubType, part.Value);
        var capacity = game.Get<IInventoryCapacityController>().Capacity;
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(Scenes.First<InventoryUpgradePopup>()!.UpgradeButton.UpgradeButton.Rect()));
        // Long enough for the price to float away and for the news to come up, which the key below
        // then dismisses.
        game.Seconds(3);
        Assert.True(game.Get<IInventoryCapacityController>().Capacity > capacity);
        game.Press(Key.Enter); // the news
        game.Seconds(1);
        // The storage was open before the upgrade, and the player must get back to it.
        Assert.IsType<InventoryPopup>(game.Get<PopupManager>().Uppermost);
        Assert.Empty(game.Errors);
    }

    /// <summary>What brings the level may still be on its way when the window opens.</summary>
    [Fact]
    public void More_room_can_be_had_as_soon_as_the_player_has_the_level()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 3));
        var price = game.Get<InventoryUpgradeController>().GetUpgradeRequirements();
        // With the whole price in hand, only the level can be the reason for the grey button.
        foreach (var part in price) game.Get<InventoryManager>().SetValue(part.Type, part.SubType, part.Value);
        game.Get<PopupManager>().Show(new InventoryUpgradePopupData { RequiredItems = price });
        game.Seconds(1);
        var button = Scenes.First<InventoryUpgradePopup>()!.UpgradeButton.UpgradeButton;
        Assert.Equal(ButtonColor.Grey, button.Face().Color);
        game.Get<LevelManager>().SetLevel(20);
        // No frame passes after the change of level, so the button has to react to it directly and
        // not at some later refresh.
        Assert.Equal(ButtonColor.Green, button.Face().Color);
    }

    [Fact]
    public void The_offer_of_more_room_leads_to_its_price()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        game.Seconds(2);
        var price = game.Get<InventoryUpgradeController>().GetUpgradeRequirements();
        game.Get<PopupManager>().Show(new InventoryPreUpgradePopupData { RequiredItems = price });
        game.Seconds(1);
        // Enter accepts the offer, as its main button would.
        game.Press(Key.Enter);
        game.Seconds(1);
        var window = Assert.IsType<InventoryUpgradePopup>(game.Get<PopupManager>().Uppermost);
        // The window shows one entry for each part of the price.
        Assert.Equal(price.Count, window.RequirementItemRoot.Children.Count);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The number comes from the test and not from a real upgrade, so finding it in the text proves
    /// that the notice shows what it was given.
    /// </summary>
    [Fact]
    public void The_notice_of_a_larger_storage_says_what_it_holds_and_goes_with_a_key()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<PopupManager>().Show(new InventoryUpgradedRewardData(112));
        game.Seconds(1);
        Assert.Contains("112", Scenes.First<InventoryUpgradedRewardPopup>()!.InfoText.GetText(), StringComparison.Ordinal);
        game.Press(Key.Enter);
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsOpen<InventoryUpgradedRewardPopup>());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The player has half of everything and enough gems. The upgrade button then leads to the
    /// offer of what is missing, and once that is bought and confirmed, the room is paid for as
    /// well.
    /// </summary>
    [Fact]
    public void Gems_buy_the_coins_that_more_room_still_needs()
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", true));
        var price = game.Get<InventoryUpgradeController>().GetUpgradeRequirements();
        // Whole-number division rounds down: of 5 the player gets 2 and lacks 3. A part of 1 is
        // missing entirely.
        foreach (var part in price) game.Get<InventoryManager>().SetValue(part.Type, part.SubType, part.Value / 2);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 500);
        game.Get<PopupManager>().Show(new InventoryUpgradePopupData { RequiredItems = price });
        game.Seconds(1);
        var capacity = game.Get<IInventoryCapacityController>().Capacity;
        var button = Scenes.First<InventoryUpgradePopup>()!.UpgradeButton.UpgradeButton;
        // A third colour beside green and grey: the price isn't there, yet the button still leads
        // on, because gems can make up for it.
        Assert.Equal(ButtonColor.Wood, button.Face().Color);
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(button.Rect()));
        game.Seconds(1);
        game.Tap("BuyMissingItemsButton");
        game.Seconds(1);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 7); // it grows back, and the question stays
        game.Seconds(1);
        // Confirms the question, which must have outlasted the change of energy above.
        game.Press(Key.Enter);
        game.Seconds(1);
        Assert.True(game.Get<IInventoryCapacityController>().Capacity > capacity);
        // What was bought has gone straight into the price. For a part of 50 the player had 25,
        // bought 25 and is left with none.
        Assert.All(price, part => Assert.Equal(0, game.Count(part.Type, part.SubType)));
        Assert.Empty(game.Errors);
    }

    /// <summary>That is where they are earned. Only whoever wants to pay with gems is asked for them.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_lacks_the_coins_for_more_room_is_led_to_the_market(bool isForEnergy)
    {
        // This player is not set to want gem offers, which is why the button is grey and the tap
        // ends at a tooltip instead of a purchase.
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        game.TapTitleAway();
        var price = isForEnergy
            ? game.Get<IEnergyCapacityManager>().GetNextStageUpgradeRequirements()!
            : game.Get<InventoryUpgradeController>().GetUpgradeRequirements();
        // Only the score parts fall short, each by 7; all the goods are there. A price of 50 coins
        // leaves the player with 43, and the tooltip has to name that 7.
        foreach (var part in price)
            game.Get<InventoryManager>().SetValue(part.Type, part.SubType, part.Type == ExchangeType.Score ? part.Value - 7 : part.Value);
        game.Get<PopupManager>().Show(
            isForEnergy ? new EnergyCapacityUpgradePopupData(price) : new InventoryUpgradePopupData { RequiredItems = price });
        game.Seconds(1);
        // Asks for the type that both windows share, so the same steps serve the storage and the
        // energy.
        var button = Scenes.First<CapacityUpgradePopup>()!.UpgradeButton.UpgradeButton;
        Assert.Equal(ButtonColor.Grey, button.Face().Color);
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(button.Rect()));
        game.Seconds(1);
        // The window has to close, as the player is being led to a place on the map.
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.StartsWith("7 coins short", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The price is 50 coins and 10 planks. Four planks are paid ahead, so 6 are still due: with 5
    /// in hand the payment fails, with 8 it goes through and leaves 2 planks and 10 of the 60
    /// coins.
    /// </summary>
    [Fact]
    public void An_upgrade_is_paid_in_parts_and_only_once()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 60);
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 4);
        var planks = new ExchangeData(ExchangeType.ResourceItem, EconomyGame.Planks, 0);
        // The amount in the exchange is 0, and still all four planks are taken: the call names the
        // kind of goods, not how many.
        game.Get<IInventoryCapacityController>().PartialGiveIngredients(null, planks);
        Assert.Equal(0, game.Count(ExchangeType.ResourceItem, EconomyGame.Planks));
        // Closing and starting again makes the later sums depend on the first part having been
        // saved.
        game.Close().Start();

        var capacity = game.Get<IInventoryCapacityController>();
        var payments = game.Get<PartialProgressManager>();
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 5);
        Assert.False(payments.TryGiveRemainingRequirements(capacity.GetPartialProgressModel(null)!, Reason));
        // A payment that fails must take nothing, not even the coins, of which there are enough.
        Assert.Equal((60, 5), (game.Coins, game.Count(ExchangeType.ResourceItem, EconomyGame.Planks)));

        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 8);
        // The handler runs while the payment below is still changing the inventory. The model must
        // therefore count as paid before the first of these signals goes out, or the check inside
        // fails.
        game.Get<SignalBus>().Subscribe<InventoryUpdatedSignal>(() => // windows ask then, and would demand everything again
            Assert.Empty(payments.GetIncompleteRequirements(capacity.GetPartialProgressModel(null)!)));
        Assert.True(payments.TryGiveRemainingRequirements(capacity.GetPartialProgressModel(null)!, Reason));
        game.Get<InventoryUpgradeController>().UpgradeInventory();
        Assert.Equal((10, 2, 100), (game.Coins, game.Count(ExchangeType.ResourceItem, EconomyGame.Planks), capacity.Capacity));
        // That was the last size in this content, so nothing more can be bought.
        Assert.False(game.Get<InventoryUpgradeController>().CanUpgradeInventory());
        Assert.False(capacity.GetPartialProgressModel(null)!.IsCompleted(), "Nothing is asked for any more, so nothing is paid");
    }

    /// <summary>
    /// Four planks are paid in, then the game starts with a price that asks only for bread. The
    /// planks must return to the inventory, and the model must ask for three loaves.
    /// </summary>
    [Fact]
    public void When_something_else_is_asked_for_the_parts_come_back()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 4);
        game.Get<IInventoryCapacityController>()
            .PartialGiveIngredients(null, new ExchangeData(ExchangeType.ResourceItem, EconomyGame.Planks, 0));
        game.Close();

        // The only stage now asks for three of item 1012, which is bread.
        game.With("InventoryStageInfos", """{"InventoryStageInfos":[{"Stage":1,"Capacity":75,"UpgradeRequirements":[{"t":3,"st":1012,"v":3}]}]}""").Start();
        var model = game.Get<IInventoryCapacityController>().GetPartialProgressModel(null)!;
        Assert.Equal(4, game.Count(ExchangeType.ResourceItem, EconomyGame.Planks));
        Assert.Equal(3, model.GetCap(ExchangeType.ResourceItem, EconomyGame.Bread));

        // Saves and kills the game after the planks have come back. A second start must neither
        // give them again, which would make 8, nor lose them.
        game.Save();
        game.Kill().Start();
        model = game.Get<IInventoryCapacityController>().GetPartialProgressModel(null)!;
        Assert.Equal(4, game.Count(ExchangeType.ResourceItem, EconomyGame.Planks));
        Assert.Equal(3, model.GetCap(ExchangeType.ResourceItem, EconomyGame.Bread));
    }

    /// <summary>The staff's tools change the stage, too.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Another_size_has_another_price(bool isPaid)
    {
        // Three stages: the first asks for ten planks, the second for three loaves, and the third
        // is the end. Both ways below lead from the first to the second.
        using var game = new EconomyGame().With("InventoryStageInfos", """
            {"InventoryStageInfos":[{"Stage":1,"Capacity":75,"UpgradeRequirements":[{"t":3,"st":1011,"v":10}]},
            {"Stage":2,"Capacity":100,"UpgradeRequirements":[{"t":3,"st":1012,"v":3}]},{"Stage":3,"Capacity":120}]}
            """).Start();
        var capacity = game.Get<IInventoryCapacityController>();
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 4);
        capacity.PartialGiveIngredients(null, new ExchangeData(ExchangeType.ResourceItem, EconomyGame.Planks, 0));
        // UpgradeInventory moves to the next stage itself and asks for no payment here; SetStage
        // jumps there directly. The model must take on the price of the new stage after either of
        // them.
        if (isPaid) game.Get<InventoryUpgradeController>().UpgradeInventory();
        else game.Get<IInventoryStageManager>().SetStage(2);
        Assert.Equal(3, capacity.GetPartialProgressModel(null)!.GetCap(ExchangeType.ResourceItem, EconomyGame.Bread));
        // After a kill the new price must still stand, read from what was saved and not from the
        // old model.
        game.Save();
        game.Kill().Start();
        Assert.Equal(3, game.Get<IInventoryCapacityController>()
            .GetPartialProgressModel(null)!.GetCap(ExchangeType.ResourceItem, EconomyGame.Bread));
        // The four planks paid towards the earlier stage don't come back here, unlike when the
        // content changes its price.
        Assert.Equal(0, game.Count(ExchangeType.ResourceItem, EconomyGame.Planks));
    }

    /// <summary>
    /// The content knows stage 1 with room for 75 and stage 2 with 100. A saved 0 lies below them
    /// and becomes the first, a saved 3 lies above and becomes the second.
    /// </summary>
    [Theory]
    [InlineData(0, 75)]
    [InlineData(3, 100)]
    public void Whoever_has_a_size_that_the_content_has_lost_gets_the_nearest(int saved, int capacity)
    {
        using var game = new EconomyGame().Start();
        // Writes the stage straight into the saved data, past the stage manager, and the restart
        // below then has to cope with it.
        game.Get<DataManager>().GetData<WispInventoryData>(WispDataConstants.WISPDATA_KEYWORD_INVENTORY)!.Stage = saved;
        game.Close();
        game.Start();
        Assert.Equal(capacity, game.Get<IInventoryCapacityController>().Capacity);
    }

    /// <summary>The hen offers more room also where somebody cooks.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void Who_wants_no_more_room_comes_to_the_storage_or_back_to_their_window(bool wasInWindow, bool isCross)
    {
        // Without another window, both Escape and the cross lead from the offer to the storage.
        // Whoever came from the settings gets back there, and the storage stays closed.
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        var popups = game.Get<PopupManager>();
        if (wasInWindow) popups.Show(new SettingsPopupData());
        game.Seconds(1);
        popups.Show(new InventoryUpgradePopupData { RequiredItems = game.Get<InventoryUpgradeController>().GetUpgradeRequirements() });
        game.Seconds(1);
        if (isCross) game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(Scenes.First<InventoryUpgradePopup>()!.Frame().CloseButton.Rect()));
        else game.Press(Key.Escape);
        game.Seconds(1);
        // Closes the settings, to which the player has returned. A storage waiting behind them
        // would show up now and fail the check.
        if (wasInWindow) game.Press(Key.Escape);
        game.Seconds(1);
        Assert.Equal(!wasInWindow, popups.IsOpen<InventoryPopup>());
    }
}
