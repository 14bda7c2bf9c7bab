/*
 * Checks the layout of the encounter window and what its clicks lead to, from the gifts to the
 * potion shop. Each test starts with FoxGame.Meet, often with a changed encounter table, because
 * words and pictures depend on the deed written there. Where it matters what lies on top, the
 * tests tap a point on the screen instead of calling the button, so that anything covering it
 * would catch the tap. Positions are measured after the window has been resized and given time to
 * arrange itself, since older ones no longer hold.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Encounters.Popup;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Cameras;
using static BrindleCove.Game.Tests.Voyages.FoxGame;

namespace BrindleCove.Game.Tests.Voyages;

/// <summary>Where one clicks in the window in which animals are helped, and what comes of it.</summary>
public class EncounterWindowTests
{
    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1280, 1024)]
    [InlineData(1024, 1024)]
    [InlineData(720, 1000)]
    public void Gifts_and_words_are_within_reach_in_windows_of_any_shape(int width, int height)
    {
        using var game = Meet(out var fox);
        game.Loop.Window.Resize(new(width, height));
        game.Seconds(1);
        var popup = Scenes.First<EncounterPopup>()!;
        var (light, camera) = (UIUtils.GetWorldRect(popup.EncounterPaneOnPlayState), game.Get<ICameraController>().GetCamera());
        // The fox must stand in the middle of the open pane, and ten pixels above its upper edge
        // he must no longer be hit.
        Assert.Equal(fox, camera.ItemAt(light.Center));
        Assert.NotEqual(fox, camera.ItemAt(new(light.Center.X, light.YMax + 10))); // or a click on his head would be one beside him
        var button = UIUtils.GetWorldRect(popup.EnergySpendButton.Rect());
        // Y grows upwards here: the top of the button has to stay below the bottom of the words.
        Assert.True(button.YMax < UIUtils.GetWorldRect(popup.Thanks.Rect()).Y);
        foreach (var gift in Scenes.All<PrizeItem>())
        {
            // Taps the middle of the gift on the screen. If another element lay over it at this
            // window size, the wheel would keep a different gift.
            game.Loop.Finger.Tap(UIUtils.GetWorldRect(gift.Rect()).Center);
            game.Seconds(1);
            Assert.Equal(gift, popup.SpinWheel.GetEarnedPrizeItem());
        }

        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_name_hides_nothing_of_the_energy_in_narrow_windows()
    {
        using var game = Meet(out var fox);
        var (popups, energy) = (game.Get<PopupManager>(), Scenes.First<EnergyArea>()!);
        foreach (var size in (Vector2I[])[new(1024, 768), new(1280, 800), new(1680, 1050), new(1280, 1024)])
        {
            // The window is closed before the size changes and opened afterwards, so each size is
            // tested with a window that was laid out for it.
            popups.HideActivePopups();
            game.Loop.Window.Resize(size);
            game.Seconds(1);
            popups.Show(new EncounterPopupData(fox, Info(game), game.Get<IEncounterManager>().GetOrCreateEncounterModel(fox.Definition)));
            game.Seconds(2);
            // A hidden time display would make the comparison below meaningless, so it must be
            // seen first.
            Assert.True(energy.TimeArea.ActiveInHierarchy);
            var name = UIUtils.GetWorldRect(popups.GetActivePopup<EncounterPopup>()!.NameText.Transform.Parent!.Rect());
            var time = UIUtils.GetWorldRect(energy.TimeArea.Transform.Rect());
            Assert.False(name.Overlaps(time), $"{size}: {name} lies over {time}");
        }
    }

    /// <summary>Else no ship would ever find its way again.</summary>
    [Fact]
    public void The_island_stays_in_view_when_the_window_changes_its_size_at_the_merge_table()
    {
        using var game = Meet(out _);
        game.Get<IMergeLaunchManager>().StartMerge();
        game.Seconds(5);
        game.Loop.Window.Resize(new(1700, 800));
        game.Seconds(1);
        var place = game.Get<ICameraController>().CameraPositionController.GetWorldPosition();
        // One check covers both axes: the sum isn't finite as soon as either X or Z is infinite or
        // not a number, even if two infinities have opposite signs.
        Assert.True(float.IsFinite(place.X + place.Z), $"The camera is at {place}");
    }

    [Fact]
    public void A_click_beside_closes_what_is_seen_and_a_double_click_on_the_question_mark_doesnt()
    {
        using var game = Meet(out _);
        var popup = Scenes.First<EncounterPopup>()!;
        // Measured once, before the explanation opens. The second tap therefore lands on the same
        // spot, whatever has appeared there by then.
        var question = UIUtils.GetWorldRect(popup.InfoButton.Rect()).Center;
        for (var i = 0; i < 2; i++)
        {
            game.Loop.Finger.Tap(question);
            game.Seconds(0.2f);
        }

        game.Seconds(1);
        Assert.True(popup.InfoViewRoot.Object.ActiveSelf);
        ClickBeside();
        // The first click beside closes only the explanation and leaves the window open. It takes
        // the second one to close the window itself.
        Assert.Equal((false, false), (popup.InfoViewRoot.Object.ActiveSelf, popup.IsClosing));
        ClickBeside();
        Assert.False(game.Get<PopupManager>().IsOpen<EncounterPopup>());

        void ClickBeside()
        {
            // A point near the left edge at half height. On a screen of 1920 by 1080 that is about
            // 154 by 540.
            game.Loop.Finger.Tap(new Vector2(0.08f, 0.5f) * Screen.Size);
            game.Seconds(1);
        }
    }

    /// <summary>The button that ends it comes where the one for helping was.</summary>
    [Fact]
    public void Whoever_clicks_on_impatiently_still_reads_the_thanks()
    {
        // The unchanged table keeps the number of turns small, so the thanks come soon.
        using var game = Meet(out _, content: null);
        SetEnergy(game, 50);
        // The place is kept because the button itself disappears at the end, while the finger goes
        // on tapping where it was.
        var (popup, place) = (Scenes.First<EncounterPopup>()!, game.PlaceOf("EnergySpendButton"));
        game.RunUntil(() =>
        {
            game.Loop.Finger.Tap(place);
            game.Seconds(0.2f);
            return popup.RewardStateRoot.Object.ActiveSelf;
        });
        // This tap comes just as the thanks appear and must not collect them: the claim button is
        // still there a second later. The next tap, after that pause, does close the window.
        game.Loop.Finger.Tap(place);
        game.Seconds(1);
        Assert.True(game.IsShown("ClaimButton"));
        game.Loop.Finger.Tap(place);
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsOpen<EncounterPopup>());
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("SaveAnimals", "heart")]
    [InlineData("Attack", "wooden-spoon")]
    public void The_bar_shows_what_it_counts(string deed, string picture)
    {
        // Exchanges the deed throughout the table before the game starts, so the fox himself now
        // asks for another kind of help.
        using var game = Meet(out _, content => Change(content, text => text.Replace("\"Heal\"", $"\"{deed}\"", StringComparison.Ordinal)));
        Assert.Equal(picture, Scenes.First<EncounterPopup>()!.HealthBar.Icon.Sprite?.Name);
    }

    [Theory]
    [InlineData("Heal", "potion")]
    [InlineData("SaveAnimals", "cookie")]
    public void The_question_about_gems_shows_what_the_shop_shows(string deed, string picture)
    {
        using var game = Meet(out _, content => Change(content, text => text.Replace("\"Heal\"", $"\"{deed}\"", StringComparison.Ordinal)));
        // With offers switched on, enough gems and no potion left, the potion button leads to the
        // shop instead of using something up.
        game.Get<GemOffers>().AreOn = true;
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 100);
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, PowerUpType.EncounterPotion, 0);
        game.Seconds(1);
        game.Tap("PotionButton");
        game.Seconds(1);
        var pack = Scenes.First<EncounterPotionShopItem>()!;
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(pack.PurchaseButton.RectTransform));
        game.Seconds(1);
        // Collects the images below the goods in the question, as the picture may sit at any
        // depth. It must be the same one as on the pack in the shop.
        var shown = new List<Image>();
        Scenes.First<GemSpendConfirmationPopup>()!.Goods.Object.GetAll(shown, below: true);
        Assert.Equal(picture, pack.Image.Sprite?.Name);
        Assert.Contains(shown, image => image.Sprite?.Name == picture);
    }

    [Theory]
    [InlineData("Heal", "One sip counts for 8.", "A potion counts for 8. Click again to use it.")]
    [InlineData("SaveAnimals", "One plate counts for 8.", "A plate of biscuits counts for 8. Click again to serve it.")]
    public void Shop_and_remark_say_how_much_a_potion_does(string deed, string offer, string remark)
    {
        using var game = Meet(out _, content =>
        {
            Change(content, text => text.Replace("\"Heal\"", $"\"{deed}\"", StringComparison.Ordinal));
            // Sets the amount explicitly, so that the 8 in both sentences must come from the
            // configuration and not from fixed text.
            content.SetConfiguration("Encounter.Potion.ActionAmount", "8");
        });
        // One potion is needed for the remark, because the first tap only explains it. With none,
        // further down, the same button opens the shop.
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, PowerUpType.EncounterPotion, 1);
        game.Tap("PotionButton");
        // The remark may be broken into lines to fit, so line ends are turned into spaces before
        // the comparison.
        Assert.Equal(remark, game.Get<TooltipComponent>().Text.Text.ReplaceLineEndings(" ").TrimEnd());

        game.Get<GemOffers>().AreOn = true;
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, PowerUpType.EncounterPotion, 0);
        game.Seconds(1);
        game.Tap("PotionButton");
        game.Seconds(1);
        Assert.Equal(offer, Scenes.First<EncounterPotionShopPopup>()!.InfoText.Text);
    }

    [Theory]
    [InlineData("Heal")]
    [InlineData("Attack")]
    public void Whoever_has_no_potion_buys_some_and_helps_with_them(string deed)
    {
        using var game = Meet(out var fox,
            content => Change(content, text => text.Replace("\"Heal\"", $"\"{deed}\"", StringComparison.Ordinal)));
        game.Get<GemOffers>().AreOn = true;
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 100);
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, PowerUpType.EncounterPotion, 0);
        game.Seconds(1);
        game.Tap("PotionButton");
        game.Seconds(1);
        var button = Scenes.First<EncounterPotionShopItem>()!.PurchaseButton;
        // Price and amount are read before the purchase. From 100 gems at a price of p, 100 - p
        // must be left, and the potions go from 0 to the amount in the pack.
        var (left, bought) = (100 - button.Price, button.Goods[0].Value);
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(button.RectTransform));
        game.Seconds(0.5f);
        game.AgreeToSpendGems();
        game.Seconds(3);
        Assert.Equal((left, bought), (game.Count(ExchangeType.Score, ScoreType.Gem), Potions()));
        // Closes the shop, so that the potion button of the fox's window can be reached again.
        game.Press(Key.Escape);
        game.Seconds(1);
        var health = Health(game, fox);
        for (var click = 0; click < 2; click++) // the first one only asks
        {
            game.Tap("PotionButton");
            game.Seconds(2);
        }

        Assert.Equal(bought - 1, Potions());
        // Only a change is asked for, not its direction, as the test runs for healing as well as
        // for attacking.
        Assert.NotEqual(health, Health(game, fox));
        Assert.Empty(game.Errors);

        int Potions() => game.Count(ExchangeType.PowerUp, PowerUpType.EncounterPotion);
    }
}
