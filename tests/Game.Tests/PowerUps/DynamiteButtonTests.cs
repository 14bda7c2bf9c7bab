/*
 * Checks the dynamite button of the HUD: when it is shown, over which layer it lies, and whether a
 * click or a drag leads to the window for placing, the shop, the bank or the ways to rest. Nearly
 * all depends on two things that each test sets first, the sticks in the inventory and whether gem
 * offers are on. The games come from StartWithDynamite, which puts only small sticks into the
 * inventory; other sizes are added here.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Energy.Rest;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.PowerUps.Hud;
using BrindleCove.Game.PowerUps.Popup;
using BrindleCove.Game.Shop.Bank.Popup;
using static BrindleCove.Game.Tests.PowerUps.DynamiteTests;

namespace BrindleCove.Game.Tests.PowerUps;

public sealed class DynamiteButtonTests
{
    /// <summary>As when a journey begins in that moment.</summary>
    [Fact]
    public void Dynamite_that_is_put_away_before_it_is_seen_can_be_taken_again()
    {
        using var game = StartWithDynamite(1);
        var button = game.Get<PowerUpArea>().Button;
        button.Clicked.Invoke();
        // No time passes between the click and this, so the window is closed before a frame could
        // show it.
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        Assert.Empty(Scenes.All<PowerUpDragItem>());
        Assert.True(button.Interactable);
        Assert.Empty(game.Errors);
    }

    /// <summary>Without offers there is nothing that a click could do then.</summary>
    [Fact]
    public void The_button_comes_with_the_first_stick_and_leaves_with_the_last()
    {
        using var game = StartWithDynamite(0);
        game.Seconds(1);
        var area = game.Get<PowerUpArea>();
        Assert.False(area.IsShown());
        // The stick goes through the exchange, as a reward would, and the button has to appear by
        // itself; the amount of -1 below takes it away again.
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 1), 0);
        game.RunUntil(area.IsCompletelyShown);
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, -1), 0);
        game.Seconds(1);
        Assert.False(area.IsShown());
        Assert.Empty(game.Errors);
    }

    /// <summary>Else the energy window speaks of dynamite that nobody finds.</summary>
    [Fact]
    public void A_bundle_takes_the_place_of_the_last_small_stick()
    {
        using var game = StartWithDynamite(0);
        // There are no small sticks, so the button has to offer the medium one, in the window's
        // data as well as in the picture on its confirm button.
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.PowerUp, PowerUpType.DynamiteMedium, 1), 0);
        game.RunUntil(game.Get<PowerUpArea>().IsCompletelyShown);
        game.Tap("DynamiteButton");
        game.RunUntil(() => game.IsShown("ConfirmButton"));
        Assert.Equal(PowerUpType.DynamiteMedium, game.Get<PopupManager>().GetActivePopup<PowerUpPopup>()!.Data.PowerUpType);
        Assert.Equal("dynamite-medium", game.Get<PopupManager>().GetActivePopup<PowerUpPopup>()!.ConfirmButton.Face().Icon!.Sprite?.Name);
        Assert.Empty(game.Errors);
    }

    /// <summary>Else the player believes that the potion was a stick.</summary>
    [Theory]
    [InlineData(PowerUpType.DynamiteSmall, true)]
    [InlineData(PowerUpType.EncounterPotion, false)]
    public void The_button_comes_over_a_window_only_for_the_dynamite_that_is_won_there(int won, bool isCalled)
    {
        using var game = StartWithDynamite(1);
        var hud = game.Get<HudController>();
        // The settings window stays open during the whole test, for only then does it matter which
        // layer the button is on.
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        game.Get<FlyingRewards>().Give([new(ExchangeType.PowerUp, won, 1)], new(Screen.Size / 2, 0), 0);
        // Small dynamite lifts the button in front of the window, while the potion leaves it at
        // its usual parent. The energy area is lifted in both cases.
        Assert.Equal(isCalled ? hud.InFrontOfPopupsLayer : hud.Transform, game.Get<PowerUpArea>().Transform.Parent);
        Assert.Equal(hud.InFrontOfPopupsLayer, game.Get<EnergyArea>().Transform.Parent); // where both land
        game.Seconds(0.2f);
        Assert.Single(Scenes.All<UIRewardTween>());
        game.Seconds(3);
        // Once the reward has landed, the energy area must be back under the HUD, or it would go
        // on covering windows.
        Assert.Equal(hud.Transform, game.Get<EnergyArea>().Transform.Parent);
        Assert.Empty(game.Errors);
    }

    /// <summary>The button on the map shows none of it.</summary>
    [Theory]
    [InlineData(PowerUpType.DynamiteSmall, false, false)]
    [InlineData(PowerUpType.DynamiteMedium, false, true)]
    [InlineData(PowerUpType.DynamiteMedium, true, true)]
    public void Who_keeps_a_bundle_hears_where_it_is(int dynamite, bool hasShop, bool isTold)
    {
        using var game = StartWithDynamite(1);
        game.Get<GemOffers>().AreOn = hasShop;
        // Sets the kind that is about to be used to one. For medium dynamite the player then has a
        // small stick as well, for small dynamite just the one.
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, dynamite, 1);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 200); // whoever is rested finds it, too
        game.Get<IPowerUpManager>().UseDynamite(dynamite);
        game.Seconds(1);
        game.Press(Key.Escape);
        game.Seconds(1);
        var remark = game.Get<TooltipComponent>();
        // Only the medium kind brings the remark, and in no case may the window for placing stay
        // open.
        Assert.Equal((isTold, false), (remark.IsShowing, game.IsShown("ConfirmButton")));
        if (!isTold) return;
        Assert.Equal(hasShop, remark.Text.Text.Contains("shop", StringComparison.Ordinal));
        game.Get<EnergyArea>().Button.OnSubmit();
        game.Seconds(1);
        // The comparison is false if the window is missing as well as if it lacks the row. So
        // without a shop the row has to be there, and with one its absence is enough, as the bank
        // is checked next.
        Assert.Equal(!hasShop, Scenes.First<RestPopup>()?.FindRow(Dynamites.PictureOf(dynamite)) != null);
        Assert.Equal(hasShop, game.Get<PopupManager>().IsOpen<BankPopup>());
    }

    /// <summary>The window has room for four. A chest and the cabin stand on the island anyway.</summary>
    [Fact]
    public void Who_keeps_all_sizes_finds_each_of_them_whatever_else_would_help()
    {
        var island = new SmallIsland("TreasureIsland", 2).Square(20).With(MapItemType.Chest, "Flotsam", 9, 12);
        using var game = StartWithDynamite(1, content => island.AddTo(content));
        // With offers on, the energy button would lead to the bank instead of the window with the
        // ways to rest.
        game.Get<GemOffers>().AreOn = false;
        foreach (var kind in Dynamites.Kinds) game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, kind, 1);
        var cabin = game.Get<IFurnaceManager>().GetFishingFurnaceMapItemDefinition()!;
        game.Get<IRestorationManager>().AutoCompleteRestoration(cabin.MapIndex, cabin);
        // The cabin has to be restored before its furnace is looked at.
        game.Get<IFurnaceManager>().CheckInitial(cabin);
        var ways = game.Get<RestWays>().Find().Select(way => way.Text).ToList();
        // Chest and cabin must really be among the ways to rest, or the dynamite wouldn't have to
        // compete with them for the four places.
        Assert.All(["rest.chest", "rest.cabin"], way => Assert.Contains(way, ways));
        game.Get<EnergyArea>().Button.OnSubmit();
        game.Seconds(1);
        Assert.All(Dynamites.Kinds, kind => Assert.NotNull(Scenes.First<RestPopup>()!.FindRow(Dynamites.PictureOf(kind))));
        Assert.Empty(game.Errors);
    }

    /// <summary>As seeds are brought to their beds.</summary>
    [Fact]
    public void It_can_be_dragged_from_its_button_to_its_place()
    {
        using var game = StartWithDynamite(1);
        var from = UIUtils.GetWorldRect((RectTransform)game.Get<PowerUpArea>().Button.Transform).Center;
        var camera = game.Get<ICameraController>().GetCamera();
        // A drag of only 12 pixels has to count as a click, so the window opens and the dynamite
        // appears at its usual place.
        game.Drag(from, from + new Vector2(12, 0)); // an unsteady click
        game.RunUntil(() => game.IsShown("ConfirmButton"));
        game.Seconds(1);
        // One cell beside the usual place, so it lies in view and the drag from the button has a
        // target that is known to be near.
        var place = Scenes.First<PowerUpDragItem>()!.GetPosition() + new Vector2I(1, 0);
        game.Press(Key.Escape);
        game.Seconds(1);

        // The margin moves the aim from the corner of the cell to its middle.
        game.Loop.Finger.Drag(from, camera.WorldToScreen(new Vector3(place.X, 0, place.Y) + MapConstants.TileCenterMargin), seconds: 1);
        game.Seconds(1);
        var dynamite = Scenes.First<PowerUpDragItem>()!;
        // A diagonal neighbour, about 1.41 cells away, is still near enough; two cells in a
        // straight line are not.
        Assert.InRange((dynamite.GetPosition() - place).ToVector2().Length(), 0, 1.5f);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // as while a lesson speaks of something else
    public void While_the_screen_is_locked_nobody_drags_it_away(bool isLocked)
    {
        using var game = StartWithDynamite(1);
        // The lock comes before the drag, which then has to open nothing; without it the same drag
        // opens the window.
        if (isLocked) game.Get<IHudController>().AddInteractableLockToAll("test");
        var from = UIUtils.GetWorldRect((RectTransform)game.Get<PowerUpArea>().Button.Transform).Center;
        game.Drag(from, new Vector2(Screen.Size.X, Screen.Size.Y) / 2);
        game.Seconds(1);
        Assert.Equal(!isLocked, game.Get<PopupManager>().IsOpen<PowerUpPopup>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // while what they have bought flies to its counter
    public void Whoever_has_no_dynamite_can_buy_some_at_its_button(bool isKilled)
    {
        using var game = StartWithDynamite(0);
        game.Get<GemOffers>().AreOn = true;
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 100);
        game.Seconds(30); // until that is saved
        game.Tap("DynamiteButton");
        game.RunUntil(() => game.IsShown(nameof(PowerUpShopPopup)));
        game.Seconds(1);
        var button = Scenes.First<PowerUpShopItem>()!.PurchaseButton;
        // Price and amount are read from the button before the purchase, so the test holds for
        // whatever the shop asks. At a price of 40, 60 gems would have to be left.
        var (left, bought) = (100 - button.Price, button.Goods[0].Value);
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(button.RectTransform));
        game.Seconds(0.5f);
        game.AgreeToSpendGems();
        // Ends the game half a second after the tap and the consent; gems and sticks must be right
        // all the same, so neither may depend on the flight being over.
        if (isKilled) game.SaveAndKill();
        game.Seconds(3);
        Assert.Equal((left, bought), (game.Count(ExchangeType.Score, ScoreType.Gem), Sticks(game)));
        if (isKilled) return;
        game.Press(Key.Escape);
        game.Seconds(1);
        // With sticks in the inventory the same button now leads to the window for placing and no
        // longer to the shop.
        game.Tap("DynamiteButton");
        game.RunUntil(() => game.IsShown("ConfirmButton"));
        Assert.Empty(game.Errors);
    }

    /// <summary>As when a journey begins in that moment.</summary>
    [Fact]
    public void The_button_still_leads_to_the_shop_after_somebody_else_has_closed_it()
    {
        using var game = StartWithDynamite(0);
        game.Get<GemOffers>().AreOn = true;
        game.Seconds(1);
        // The first round closes the windows in the same moment as the click, the others when the
        // shop has had a second to open. After each of them the button must still work.
        foreach (var seconds in (float[])[0, 1, 1])
        {
            game.Get<PowerUpArea>().Button.OnSubmit();
            game.Seconds(seconds);
            game.Get<PopupManager>().HideActivePopups();
            game.Seconds(1);
        }

        game.Tap("DynamiteButton");
        game.RunUntil(() => game.IsShown(nameof(PowerUpShopPopup)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Dynamite_that_is_too_dear_leads_to_the_bank_and_costs_nothing()
    {
        using var game = StartWithDynamite(0);
        game.Get<GemOffers>().AreOn = true;
        // Set to a single gem, fewer than the dynamite costs, so the purchase has to fail.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 1);
        game.Seconds(1);
        game.Tap("DynamiteButton");
        game.RunUntil(() => game.IsShown(nameof(PowerUpShopPopup)));
        game.Seconds(1);
        Scenes.First<PowerUpShopItem>()!.PurchaseButton.OnSubmit();
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(BankPopup)));
        // The gem is still there and no stick has come, so the way to the bank has booked nothing.
        Assert.Equal((1, 0), (game.Count(ExchangeType.Score, ScoreType.Gem), Sticks(game)));
        // One Escape for the bank and one for the shop, after which the button has to open the
        // shop again.
        for (var window = 0; window < 2; window++)
        {
            game.Press(Key.Escape);
            game.Seconds(1);
        }

        game.Tap("DynamiteButton");
        game.RunUntil(() => game.IsShown(nameof(PowerUpShopPopup)));
        Assert.Empty(game.Errors);
    }
}
