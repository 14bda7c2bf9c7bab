/*
 * Plays through what the lighthouse, the jetty and the pottery do when they are restored, tapped
 * or paid for. Each test starts a game of its own, and most of them find their building by
 * ItemSubType among the items of the active map. Then they act through taps, keys or a direct call
 * of the click handler, and let game time pass before they look at tooltips, popups, coins or
 * stages. Those waits matter: windows, camera and restorations need frames to get where the
 * assertions expect them.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Claimables.OnMap;
using BrindleCove.Game.Buildings.Lighthouse;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Energy.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sky;
using BrindleCove.Game.Map.State;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Buildings;

public sealed class LandmarkTests
{
    [Fact]
    public void The_cove_grows_brighter_with_each_shard_in_the_lamp()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (light, lamp) = (Scenes.First<SkyLight>()!, game.Get<IMapItemCustomStateDataManager>());
        for (var shards = 1; shards <= 2; shards++)
        {
            // Read anew in each round, so the second shard has to outshine the first and not
            // merely the empty lamp.
            var before = light.SunStrength;
            lamp.AddCustomState("Base", "RestorableBuilding_Lighthouse_1_1", "VisualState", $"{shards}", notify: true);
            // Gathers the distinct strengths of 210 frames. Fewer than 4 would be a jump instead
            // of a gradual change; more than 40 would be a new value oftener than about every
            // fifth frame.
            var strengths = new HashSet<float>();
            for (var frame = 0; frame < 210; frame++)
            {
                game.Frames(1);
                strengths.Add(light.SunStrength);
            }

            Assert.True(light.SunStrength > before, $"With {shards} the sun is {light.SunStrength}, before it was {before}");
            Assert.InRange(strengths.Count, 4, 40); // the sky is painted anew for each
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_mended_jetty_thanks_once_with_a_basket_and_says_what_it_is_for(bool isBesideWindow)
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", content => content.LiftFog("Base")));
        game.TapTitleAway();
        var jetty = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.ItemSubType == "Jetty")!;
        var gift = jetty.Object.Get<ClaimableAfterRestorationBehaviour>()!;
        game.Get<ICameraController>().SetPositionAndZoom(jetty.Definition.Rect.Position, 0);
        game.Seconds(1);
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", jetty.Definition);
        // Long before Arlen is there
        Assert.Contains(Scenes.All<IslandParticles>(), particles => particles.Pictures.Contains("particle-hammer"));
        game.RunUntil(() => gift.ClaimableObject.ActiveInHierarchy, maxSeconds: 20);
        game.Seconds(3);
        // Off and then on, in this order: the jetty must end up visible, and the basket must
        // outlast it unclaimed and still be there to tap.
        foreach (var isSeen in (bool[])[false, true]) jetty.Object.SetActive(isSeen); // as the story does with others

        // Counted before the drag, so coins given for the drag by mistake would spoil the sum of
        // 25 as well.
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        game.Loop.Finger.Drag(FindBasket(), FindBasket() + new Vector2(-200, 0)); // they only want to see more of the island
        game.Seconds(1);
        Assert.False(gift.IsClaimed());
        if (isBesideWindow)
        {
            game.Get<PopupManager>().Show(new DecorationPopupData(game.ItemOf(MapItemType.DecorationSlot)));
            game.Seconds(1);
            // Moves the picture by the way from the basket to a point 5 % in from the left edge at
            // half height, beside the window. The tap that follows has to reach the basket
            // although the window is open.
            game.Get<ICameraController>().MovePicture((Screen.Size * new Vector2(0.05f, 0.5f)) - FindBasket(), 0.1f);
            game.Seconds(1);
        }

        game.Loop.Finger.Tap(FindBasket());
        game.Seconds(4);
        Assert.True(gift.IsClaimed());
        Assert.False(gift.ClaimableObject.ActiveInHierarchy);
        Assert.Equal(coins + 25, game.Count(ExchangeType.Score, ScoreType.Coin));

        game.Press(Key.Escape); // what was written on it
        game.Seconds(2);
        game.Tap(jetty.Definition.Id!);
        game.Seconds(4);
        var words = game.Get<TooltipComponent>();
        Assert.Equal((true, true), (words.IsShowing, words.Text.Text.Contains("ship", StringComparison.Ordinal))); // for slow readers, too
        Assert.Empty(game.Errors);

        // Works out the middle of the basket's sprite in pixels at each call, because the drag and
        // MovePicture shift the island; a point kept from before would miss.
        Vector2 FindBasket()
        {
            var basket = gift.ClaimableObject.Get<SpriteRenderer>()!.Bounds;
            return game.Get<ICameraController>().GetCamera().WorldToScreen((basket.Min + basket.Max) / 2);
        }
    }

    /// <summary>It is the first thing they see of the cove.</summary>
    [Fact]
    public void Whoever_has_just_come_ashore_has_time_to_read_when_the_lighthouse_can_be_mended()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(1135);
        game.Seconds(3);
        var lighthouse = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.ItemSubType == "Lighthouse")!;
        game.Get<ICameraController>().SetPositionAndZoom(lighthouse.Definition.Rect.Position, 0);
        game.Seconds(1);
        game.Tap(lighthouse.Definition.Id!);
        // Three seconds pass between the tap and the look, so a tooltip that vanishes sooner fails
        // the test.
        game.Seconds(3);
        var words = game.Get<TooltipComponent>();
        Assert.Equal((true, true), (words.IsShowing, words.Text.Text.Contains("mended", StringComparison.Ordinal)));
    }

    [Fact]
    public void Whoever_has_all_room_for_energy_can_still_read_the_keepers_book()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2047);
        // Upgrades through the manager, past the window, until no stage is left, so that the click
        // can't lead to an upgrade and has to bring the text. The loop ends because each call
        // takes the capacity a stage further.
        var energy = game.Get<IEnergyCapacityManager>();
        while (!energy.IsMaxStageReached()) energy.UpgradeEnergyCapacity();
        game.Seconds(3);
        game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.ItemSubType == "Lighthouse")!.GetMapItemBehaviour<LightHouseBehaviour>()!.MapItemOnClickHandler();
        game.Seconds(8);
        var words = game.Get<TooltipComponent>();
        Assert.True(words.IsShowing);
        // (?s) lets the dot match line breaks too, so the two phrases may stand in different
        // paragraphs, but in this order.
        Assert.Matches("(?s)it all looks lent.*In the book:", words.Text.Text); // of all views only the latest
    }

    [Fact]
    public void A_tap_on_the_lighthouse_opens_the_way_to_more_room_for_energy()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2047);
        // Greetings and story are dealt with first; otherwise something of theirs could take the
        // tap meant for the lighthouse.
        game.AnswerGreetings();
        new Beachcomber(game).ListenToStory();
        game.Seconds(5);
        var lighthouse = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.ItemSubType == "Lighthouse")!;
        game.Get<ICameraController>().SetPositionAndZoom(lighthouse.Definition.Rect.Position, 0.2f);
        game.Seconds(1);
        var (energy, inventory) = (game.Get<IEnergyCapacityManager>(), game.Get<InventoryManager>());
        var capacity = energy.GetEnergyCapacity();
        // Sets each stock to exactly its price, so the upgrade can just be paid. The prices are
        // asked for after the jump, as they belong to the stage reached by then.
        foreach (var price in energy.GetNextStageUpgradeRequirements()!) inventory.SetValue(price.Type, price.SubType, price.Value);
        game.Tap(lighthouse.Definition.Id!);
        game.Seconds(2);
        Assert.True(game.IsShown(nameof(EnergyCapacityUpgradePopup)));
        // Enter does the work of a click on the upgrade button; the greater capacity below shows
        // that it was taken.
        game.Press(Key.Enter);
        game.Seconds(2);
        Assert.True(energy.GetEnergyCapacity() > capacity);
        Assert.Empty(game.Errors);
    }

    /// <summary>Captain Roon comes with a quest of his own.</summary>
    [Theory]
    [InlineData(2020, false)]
    [InlineData(2024, true)]
    public void People_who_stay_inside_speak_where_they_are_at_home_once_they_are_known(int quest, bool isKnown)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        game.Seconds(3);
        var jetty = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.ItemSubType == "Jetty")!;
        var landmark = jetty.GetMapItemBehaviour<LandmarkBehaviour>()!;
        // The handler runs twice, and the words after the second call are the ones compared: by
        // then Roon speaks at quest 2024, but not at 2020.
        landmark.MapItemOnClickHandler();
        landmark.MapItemOnClickHandler();
        Assert.Equal(isKnown, game.Get<TooltipComponent>().Text.Text.StartsWith("Roon:", StringComparison.Ordinal));
    }

    /// <summary>The pottery is built from a plan, which costs nothing but coins.</summary>
    [Fact]
    public void A_plan_is_paid_once_and_a_double_click_builds_nothing()
    {
        using var trade = new TradeGame();
        var pottery = trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.ItemSubType == "Pottery")!;
        var (restorations, windows) = (trade.Get<IRestorationManager>(), trade.Get<PopupManager>());
        // The first ingredient of the present stage is the price in coins. It is read before the
        // purchase, because the purchase leads to the next stage.
        var price = restorations.GetPresentStage(pottery.Definition)!.Ingredients[0].Value;
        // One coin short: the tap must take nothing and leave the stage at 0.
        trade.Set(ExchangeType.Score, ScoreType.Coin, price - 1);
        Open();
        trade.Whole.Tap("BlueprintBuyButton");
        trade.Whole.Seconds(2);
        Assert.Equal((price - 1, 0), (trade.Coins, restorations.GetRestorationStage(pottery.Definition)));

        // Twice the price, so that a second payment would be possible and would show: 0 coins left
        // instead of price.
        trade.Set(ExchangeType.Score, ScoreType.Coin, price * 2);
        Open();
        // The point is taken before the first tap, since that tap swaps the buy button for the
        // restore button. The second tap lands on the same spot and must neither pay nor build, so
        // the stage stays at 1.
        var plan = UIUtils.GetWorldRectCenter(windows.GetActivePopup<RestorationPopup>()!.BlueprintBuyButton.Rect());
        for (var clicks = 0; clicks < 2; clicks++) trade.Whole.Loop.Finger.Tap(plan);
        trade.Whole.Seconds(1);
        Assert.Equal((price, 1), (trade.Coins, restorations.GetRestorationStage(pottery.Definition)));
        var window = windows.GetActivePopup<RestorationPopup>()!;
        Assert.Equal((false, true), (window.BlueprintBuyButton.Object.ActiveSelf, window.RestoreButton.Object.ActiveSelf));
        trade.Whole.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(window.RestoreButton.Rect()));
        trade.Whole.Seconds(1);
        // The game is closed in the middle of the work, and the pottery has to be whole
        // afterwards. The manager is then asked for again, as restorations dates from before.
        trade.Whole.CloseFor(10);
        Assert.True(trade.Get<IRestorationManager>().IsWhole(pottery.Definition));
        Assert.Equal(price, trade.Coins);
        Assert.Empty(trade.Whole.Errors);

        // Closes what is open and shows the window anew, so that it comes up with the coins just
        // set. The seconds let the old one leave and the new one come to rest before a tap is
        // aimed at it.
        void Open()
        {
            windows.HideActivePopups();
            trade.Whole.Seconds(1);
            windows.Show(new RestorationPopupData(pottery));
            trade.Whole.Seconds(2);
        }
    }
}
