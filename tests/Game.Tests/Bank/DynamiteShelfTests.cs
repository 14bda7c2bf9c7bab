/*
 * Checks the dynamite on the energy tab of the shop: its texts, its place, and when it is bought
 * or used. OpenShelfOfDynamite opens the shop, changes to that tab and hands back the first
 * dynamite item, which the tests treat as the small one. The amount in the inventory decides which
 * of the item's two buttons is active, so most tests set it before they open the shelf. Gems are
 * set too where something is bought.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Bank.Popup;

namespace BrindleCove.Game.Tests.Bank;

public class DynamiteShelfTests
{
    [Fact]
    public void Dynamite_clears_as_much_as_the_shop_says()
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", true));
        game.Seconds(2);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.EnergyHud, ScoreType.Energy);
        game.Seconds(1);
        // Sorted by length first, since plain text order would put "7 x 7" last. The sorting also
        // makes the order in which the scene yields the items irrelevant.
        Assert.Equal(["7 x 7", "13 x 13", "17 x 17"], Scenes.All<BankPopupDynamiteItem>().Select(item => item.AreaText.Text)
            .OrderBy(text => text.Length).ThenBy(text => text));
    }

    /// <summary>The shop may have been opened over another window.</summary>
    [Fact]
    public void Dynamite_from_the_shop_is_in_hand_at_once()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        // One piece in stock makes the use button the active one.
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 1);
        // Opened first, so that the shop lies over it when the dynamite is used. The power-up
        // window must still come up.
        game.Get<PopupManager>().Show(new InventoryPopupData(ResourceItemCategory.Raw));
        game.Seconds(1);
        OpenShelfOfDynamite(game).UseButton.OnSubmit();
        game.Seconds(2);
        Assert.True(game.IsShown("PowerUpPopup"));
        Assert.Empty(game.Errors);
    }

    /// <summary>Some baskets hold dynamite.</summary>
    [Fact]
    public void Dynamite_that_has_just_come_is_used_before_more_is_sold()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        var inventory = game.Get<InventoryManager>();
        inventory.SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 0);
        var shelf = OpenShelfOfDynamite(game);
        Assert.Equal((true, false), (shelf.PurchaseButton.Object.ActiveSelf, shelf.UseButton.Object.ActiveSelf));
        // Changes the stock while the shelf is open. The buttons and the amount must follow at
        // once, as no game time passes before the check.
        inventory.SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 2);
        Assert.Equal((false, true), (shelf.PurchaseButton.Object.ActiveSelf, shelf.UseButton.Object.ActiveSelf));
        Assert.Equal("x2", shelf.AmountText.Text);
    }

    /// <summary>
    /// With none in stock and 500 gems the purchase goes as far as the confirmation, which has to
    /// show the goods and not just the price.
    /// </summary>
    [Fact]
    public void Who_is_asked_before_they_buy_dynamite_sees_which()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        var inventory = game.Get<InventoryManager>();
        inventory.SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 0);
        inventory.SetValue(ExchangeType.Score, ScoreType.Gem, 500);
        OpenShelfOfDynamite(game).PurchaseButton.OnSubmit();
        game.Seconds(1);
        Assert.True(game.Get<PopupManager>().GetActivePopup<GemSpendConfirmationPopup>()!.Goods.Object.ActiveInHierarchy);
    }

    /// <summary>The button that uses it comes under the mouse.</summary>
    [Fact]
    public void Who_buys_dynamite_with_a_double_click_is_still_in_the_shop()
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", true));
        game.Seconds(2);
        // Without the question the first click buys at once, and the use button takes the place of
        // the purchase button under the pointer.
        game.Get<GemButtonManager>().GemConfirmationEnabled = false;
        var inventory = game.Get<InventoryManager>();
        inventory.SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 0);
        inventory.SetValue(ExchangeType.Score, ScoreType.Gem, 500);
        var shelf = OpenShelfOfDynamite(game);
        // Given a name of its own, so that PlaceOf finds this button. The place is read once and
        // used for all three taps.
        shelf.PurchaseButton.Object.Name = "BuySmallDynamite";
        var place = game.PlaceOf("BuySmallDynamite");
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(place));
        for (var click = 0; click < 2; click++)
        {
            game.Loop.Finger.Tap(place);
            if (click == 0) Assert.NotEmpty(Scenes.All<UIRewardTween>()); // it is seen to go to the player
            game.Seconds(0.4f); // some hands are slow
        }

        game.Seconds(1);
        // One piece was bought and is still there: the second tap, 0.4 seconds after the first,
        // has neither bought another nor used it, and the shop is still open.
        Assert.Equal((1, true), (inventory.GetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall), game.IsShown(nameof(BankPopup))));
        // By now about 1.8 seconds have passed since the purchase, so a tap on the same place is
        // meant and must use the dynamite.
        game.Loop.Finger.Tap(place);
        game.Seconds(2);
        Assert.True(game.IsShown("PowerUpPopup"));
    }

    /// <summary>
    /// The item still exists during a merge and the helper returns it, but it must not be visible.
    /// </summary>
    [Fact]
    public void At_the_merge_table_the_shop_has_nothing_that_blows_up()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        game.Get<IMergeLaunchManager>().StartMerge();
        game.Seconds(5);
        Assert.False(OpenShelfOfDynamite(game).Object.ActiveInHierarchy);
        Assert.Empty(game.Errors);
    }

    /// <summary>Without energy for gems there is one row of things, and it doesn't stand below an empty shelf.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_upper_shelf_is_never_empty(bool hasOffers)
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", hasOffers));
        game.Seconds(2);
        var shelf = OpenShelfOfDynamite(game);
        Assert.Equal(hasOffers, Scenes.All<BankPopupEnergyItem>().Any());
        // World height grows upwards. With energy offers the dynamite stands in the lower half of
        // the screen; without them it moves up to fill their row.
        Assert.Equal(hasOffers, UIUtils.GetWorldRect(shelf.Rect()).Center.Y < Screen.Size.Y / 2);
    }

    /// <summary>
    /// Works over another open window too, as it asks for the active BankPopup. The shop opens on
    /// the gem tab, and the second after each step lets the window and then the tab settle.
    /// </summary>
    private static BankPopupDynamiteItem OpenShelfOfDynamite(TestGame game)
    {
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        game.Seconds(1);
        var bank = game.Get<PopupManager>().GetActivePopup<BankPopup>()!;
        bank.SetTab(ScoreType.Energy);
        game.Seconds(1);
        return bank.EnergyArea.DynamiteItems[0];
    }
}
