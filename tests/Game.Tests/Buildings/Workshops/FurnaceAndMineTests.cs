/*
 * Covers the fishing cabin, a furnace that takes corn and gives prizes, and the mine, which takes
 * lamps and gives finds, both on a small island built for these tests. Start builds the island and
 * the game, and the helpers at the end read and set its state through the managers. Each corn adds
 * 5 progress and 10 bring the prize, after which the furnace rests for 600 seconds unless it is
 * woken for gems. Many tests break off in the middle, by closing a window, restarting or quitting,
 * to show that a prize is neither lost nor given twice.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Buildings.Mines;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Shop.Ads;
using static BrindleCove.Game.Tests.Buildings.Workshops.FurnaceIsland;

namespace BrindleCove.Game.Tests.Buildings.Workshops;

public sealed class FurnaceAndMineTests
{
    private const string Index = "TreasureIsland";
    /// <summary>
    /// The end of the id repeats the cell where Start places the building. Whoever moves it there
    /// has to change the id as well, and for the cabin also the cells looked up below.
    /// </summary>
    private const string Cabin = "FurnaceBuilding_FishingCabin_2_6-12";
    private const string Mine = "MineBuilding_Mine_2_13-12";
    /// <summary>
    /// The item's number is part of the button's name: Food_40 feeds corn.
    /// </summary>
    private const int Corn = 40;
    private const int Plank = 60;
    private const int Lamp = 1680;
    private const int Stone = 10;

    private TestGame _game = null!; // set by Start

    /// <summary>
    /// The furnace kind decides which window and behaviour the cabin gets. With prizes at 0 it can
    /// go on after a prize; with 1 it closes for good after the first.
    /// </summary>
    private TestGame Start(string furnace = "Furnace", int prizes = 0)
    {
        var island = new SmallIsland(Index, 2).Square(20);
        island.With(MapItemType.FurnaceBuilding, "FishingCabin", 6, 12, width: 4, height: 4);
        island.With(MapItemType.MineBuilding, "Mine", 13, 12, width: 4, height: 4);
        _game = TestGame.Start(options =>
        {
            options.WantsGemOffers = true;
            options.Island = Index;
            options.Content = content => Add(island, content, furnace, prizes);
        });
        // The tests compare absolute counts, so the items they use begin at zero.
        foreach (var item in (int[])[Corn, Plank, Lamp, Stone]) Give(item, 0);
        return _game;
    }

    [Fact]
    public void Fish_bite_for_corn_and_the_catch_survives_the_end_of_the_game()
    {
        using var game = Start();
        Give(Corn, 3);
        SetScore(ScoreType.Energy, 10);
        _game.Tap(Cabin);
        _game.Seconds(1);
        _game.Tap("Food_40");
        _game.Seconds(1);
        // One corn is gone and has brought half of the 10 that a prize needs.
        Assert.Equal((2, 5), (_game.Count(Corn), Furnace.Progress));

        // The rest is dragged there; then nothing more can be thrown in until the catch is taken.
        _game.Loop.Finger.Drag(_game.PlaceOf("Food_40"), _game.PlaceOnMap(Cabin));
        _game.Seconds(0.1f);
        // Pressed while the second corn is still on its way; the prize must appear all the same.
        _game.Press(Key.Escape);
        _game.Seconds(1.2f);
        Assert.True(_game.IsShown(nameof(FurnaceRewardPopup)));
        // The planks are already counted at this moment but the gem is not, hence the one more
        // after the restart.
        var gems = Score(ScoreType.Gem);
        Assert.Equal((1, 2), (_game.Count(Corn), _game.Count(Plank)));

        _game.Get<DataManager>().SyncData(false);
        // The game ends without the catch having been claimed. The next start has to hand over
        // what was still open, and the rest must go on as well.
        _game.Kill();
        _game.Seconds(2);
        Assert.Equal((gems + 1, 2), (Score(ScoreType.Gem), _game.Count(Plank)));
        Assert.True(Score(ScoreType.Energy) >= 15);
        Assert.True(Furnaces.IsPrizeTimerExist(Index, Cabin));
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// The first piece goes in for any click, and holding adds the second somewhere between 0.45
    /// and 0.75 seconds. Letting go must not add another.
    /// </summary>
    [Theory]
    [InlineData(0.02f, 1)]
    [InlineData(0.45f, 1)] // a slow click is one, too
    [InlineData(0.75f, 2)]
    public void A_held_food_goes_in_piece_by_piece_and_none_when_it_is_let_go(float seconds, int pieces)
    {
        using var game = Start();
        Give(Corn, 5);
        _game.Tap(Cabin);
        _game.Seconds(1);
        _game.Loop.Finger.Hold(_game.PlaceOf("Food_40"), seconds);
        Assert.Equal(5 - pieces, _game.Count(Corn));
    }

    [Fact]
    public void The_game_ends_quietly_in_front_of_the_catch_and_the_player_has_it()
    {
        using var game = Start();
        Give(Corn, 2);
        WinPrize();
        Assert.True(_game.IsShown(nameof(FurnaceRewardPopup)));
        // Quitting takes the usual way of a closed window, and errors are checked before the
        // restart, so that they are those of the ending game.
        _game.Loop.Window.Report(new PlatformEvent.QuitRequested());
        _game.RunUntil(() => _game.Loop.Loop.IsQuitting, 30);
        Assert.Empty(_game.Errors);
        _game.CloseFor(1);
        _game.Seconds(2);
        Assert.Equal(2, _game.Count(Plank));
    }

    [Fact]
    public void A_furnace_in_a_window_is_fed_on_its_picture_and_celebrates_before_it_shows_the_prize()
    {
        using var game = Start("WindowedFurnace");
        Give(Corn, 3);
        _game.Tap(Cabin);
        _game.Seconds(1);
        Assert.True(_game.IsShown(nameof(WindowedFurnacePopup)));
        var window = _game.Get<PopupManager>().GetActivePopup<WindowedFurnacePopup>()!.Frame().Window;
        Assert.Equal(Vector3.One, window.LocalScale); // it has room
        // This furnace is fed on its picture in the window, not on the map, so the target is a
        // point on the screen, left of the middle.
        _game.Loop.Finger.Drag(_game.PlaceOf("Food_40"), Screen.Size * new Vector2(0.34f, 0.5f));
        _game.Seconds(1);
        Assert.Equal((2, 5), (_game.Count(Corn), Furnace.Progress));

        _game.Tap("Food_40");
        _game.Seconds(0.9f); // the bar is full, and the picture hops
        // Closing during the celebration must neither bring the prize forward nor swallow it: it
        // isn't there yet and appears afterwards.
        _game.Press(Key.Escape);
        Assert.False(_game.IsShown(nameof(FurnaceRewardPopup)));
        _game.Seconds(2.5f);
        Assert.True(_game.IsShown(nameof(FurnaceRewardPopup)));
        _game.Press(Key.Enter);
        _game.Seconds(2);
        Assert.True(_game.IsShown("WakeButton"));
        _game.Press(Key.Escape);
        _game.Seconds(1);
        Assert.False(_game.IsShown(nameof(WindowedFurnacePopup)));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_furnace_rests_after_its_prize_until_it_is_woken()
    {
        using var game = Start();
        Give(Corn, 4);
        WinPrize();
        _game.Press(Key.Enter);
        _game.Seconds(2);
        Assert.False(_game.IsShown(nameof(FurnaceRewardPopup)));
        _game.Tap("Food_40");
        // Two of the four corns went into the prize. The other two stay, because a resting furnace
        // takes no food.
        Assert.Equal(2, _game.Count(Corn));

        Assert.True(IsAsleep);

        // The price is read while the furnace still rests, since waking it ends the cooldown that
        // is being paid for.
        var (gems, price) = (Score(ScoreType.Gem), Furnaces.GetPrizeCooldownSkipGemAmount(Index, Cabin));
        _game.Tap("WakeButton");
        _game.Seconds(0.5f);
        _game.AgreeToSpendGems();
        _game.Seconds(0.5f);
        Assert.Equal((gems - price, false), (Score(ScoreType.Gem), IsAsleep));
        Assert.Equal("Furnace notif DELETED : FishingCabin", _game.Loop.Log.Last(line => line.Text.StartsWith("Furnace notif", StringComparison.Ordinal)).Text);
        Assert.Contains(Scenes.All<FloatingExchangeTween>(), paid => paid.Text.Text == $"{-price}");
        _game.Tap("Food_40");
        _game.Seconds(0.5f);
        // After waking, the count begins anew: one corn gives 5, with nothing left over from the
        // last prize.
        Assert.Equal((1, 5), (_game.Count(Corn), Furnace.Progress));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_cabin_stays_in_sight_when_the_screen_gets_another_shape()
    {
        using var game = Start();
        _game.Tap(Cabin);
        _game.Seconds(1);
        _game.Loop.Window.Resize(new(720, 1000));
        _game.Seconds(1);
        var place = _game.PlaceOnMap(Cabin);
        var window = UIUtils.GetWorldRect(_game.Get<PopupManager>().GetActivePopup<ZoomedFurnacePopup>()!.Frame().Window);
        // The cabin has to lie above the window's upper edge, or the window would cover it in the
        // narrow shape.
        Assert.True(place.Y > window.YMax);
        _game.Press(Key.Escape);
        _game.Seconds(1);
        _game.Tap(Cabin);
        _game.Seconds(1);
        Assert.True(_game.IsShown(nameof(ZoomedFurnacePopup)));
        // Closing and opening again must lead the camera to the same spot, give or take 3.
        Assert.InRange(Vector2.Distance(place, _game.PlaceOnMap(Cabin)), 0, 3);
    }

    /// <summary>As on a laptop that slept.</summary>
    [Fact]
    public void A_rest_from_the_days_of_longer_rests_takes_no_longer_than_others()
    {
        using var game = Start();
        Give(Corn, 4);
        WinPrize();
        var timers = _game.Get<TimerManager>();
        // Both parts have to match the identifier under which the furnace's own rest runs, or
        // GetTimer finds nothing to replace.
        var rest = new TimerIdentifier("FurnaceManager-Map-" + Index, "Prize-" + Cabin);
        timers.StartTimer(timers.GetTimer(rest)!.BoundedSubscriber!, rest, 5400, isRepeating: false);
        _game.CloseFor(60);
        _game.Seconds(2);
        // An ordinary rest has 600 seconds, and about 62 have passed, which leaves some 538. Had
        // the 5400 been kept, more than 5300 would be left.
        Assert.InRange(Furnaces.GetPrizeCooldownRemainingTime(Index, Cabin), 400, 540);
    }

    [Fact]
    public void The_prize_is_shown_even_if_the_rest_ends_while_the_last_piece_flies()
    {
        using var game = Start();
        Give(Corn, 4);
        _game.Tap(Cabin);
        _game.Seconds(1);
        _game.Tap("Food_40");
        _game.Seconds(0.6f);
        _game.Tap("Food_40");
        // This succeeds right after the tap, so the rest begins when the last piece is thrown and
        // not when it lands. The window must not conclude from the ended rest that there is no
        // prize to show.
        Assert.True(Furnaces.ResetPrizeCooldownWithGem(Definition(Cabin), price: 0));
        _game.Seconds(2.5f);
        Assert.True(_game.IsShown(nameof(FurnaceRewardPopup)));
        _game.Press(Key.Enter);
        _game.Seconds(2);
        _game.Press(Key.Escape);
        _game.Seconds(1);
        Assert.False(_game.IsShown(nameof(ZoomedFurnacePopup)));
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData("Fish_Of_Old", 5, 5)]
    [InlineData("Fish_Of_Old", 70, 9)] // it asked for more
    [InlineData("Fish_Clown", 70, 9)] // so did this one
    public void A_furnace_whose_prize_content_has_changed_goes_on_with_what_it_holds(string prize, int held, int counted)
    {
        using var game = Start();
        Give(Corn, 4);
        // Creates the model, which the next line then changes as an older save might have left it.
        Furnaces.CheckInitial(Definition(Cabin));
        (Furnace.PrizeType, Furnace.Progress) = (prize, held);
        _game.CloseFor(10);
        _game.Seconds(1);
        // Progress is capped at 9, one below the 10 that a prize needs: 70 becomes 9 and 5 stays
        // 5. The prize is therefore not won by loading, but by the next corn.
        Assert.Equal(("Fish_Clown", counted), (Furnace.PrizeType, Furnace.Progress));
        _game.Tap(Cabin);
        _game.Seconds(1);
        _game.Tap("Food_40");
        _game.Seconds(2.5f);
        Assert.True(_game.IsShown(nameof(FurnaceRewardPopup)));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_furnace_that_has_given_its_last_prize_stays_closed_and_nobody_is_led_there()
    {
        using var game = Start(prizes: 1);
        Give(Corn, 4);
        Assert.True(_game.Get<GoodsSources>().Yields(Definition(Cabin), Plank));
        WinPrize();
        // Guides ask this to find where planks come from, so it must change as soon as the last
        // prize is won.
        Assert.False(_game.Get<GoodsSources>().Yields(Definition(Cabin), Plank));
        _game.Press(Key.Enter);
        _game.Seconds(2);
        Assert.False(_game.IsShown(nameof(ZoomedFurnacePopup)));
        // Longer than the 600 seconds of a rest, so that a closed cabin can't be explained by the
        // rest.
        _game.Seconds(601);
        _game.Tap(Cabin);
        _game.Seconds(1);
        Assert.False(_game.IsShown(nameof(ZoomedFurnacePopup)));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Whoever_cooks_at_a_furnace_is_busy_until_it_rests()
    {
        using var game = Start("SkeletonFurnace");
        var cook = _game.Get<MapLoadManager>()
            .GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(6, 12))!.GetMapItemBehaviour<SkeletonAnimatedItemBehaviour>()!;
        Assert.Equal("Producing", cook.CurrentAnimation);
        Furnaces.CheckInitial(Definition(Cabin));
        // Goes past the window and fills the bar in one step, so the cook must follow the
        // furnace's state and not the popup.
        Furnaces.AddProgress(Definition(Cabin), 10);
        Assert.Equal("Idle", cook.CurrentAnimation);
        _game.Seconds(601);
        Assert.Equal("Producing", cook.CurrentAnimation);
        _game.Tap(Cabin);
        _game.Seconds(1);
        Assert.True(_game.IsShown(nameof(ZoomedFurnacePopup)));
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.65f)] // the bar is nearly full
    public void Whoever_is_led_away_before_the_prize_is_seen_has_it_all_the_same(float secondsLater)
    {
        using var game = Start();
        Give(Corn, 2);
        var gems = Score(ScoreType.Gem);
        _game.Tap(Cabin);
        _game.Seconds(1);
        _game.Tap("Food_40");
        _game.Seconds(0.6f);
        _game.Tap("Food_40"); // the last one
        _game.Seconds(secondsLater);
        // The last corn is used up, but with a prize on its way the window must not send the
        // player off for more.
        Assert.False(_game.IsShown("FindButton"));

        _game.Get<PopupManager>().HideActivePopups();
        _game.Seconds(2);
        Assert.False(_game.IsShown(nameof(FurnaceRewardPopup)));
        // Gem and planks arrive without the reward popup ever being seen.
        Assert.Equal((gems + 1, 2), (Score(ScoreType.Gem), _game.Count(Plank)));
        Assert.Empty(_game.Errors);
    }

    /// <summary>It couldn't show what it has won any more.</summary>
    [Fact]
    public void A_window_that_leaves_takes_no_food()
    {
        using var game = Start();
        Give(Corn, 2);
        _game.Tap(Cabin);
        _game.Seconds(1);
        var food = Scenes.All<FurnaceIngredientItem>().First(food => food.CanUse);
        _game.Press(Key.Escape);
        // Checked with no time passing after the key, while the window is still on its way out.
        Assert.False(food.CanUse);
    }

    [Fact]
    public void A_lesson_that_keeps_the_window_open_does_so_also_after_a_prize()
    {
        using var game = Start();
        Give(Corn, 2);
        WinPrize();
        var window = _game.Get<PopupManager>().GetActivePopup<ZoomedFurnacePopup>()!;
        // Stands for someone else's hold on the window. At the end exactly this lock must remain:
        // the prize may neither remove it nor leave one of its own.
        window.CloseLockBin.Add("Lesson");
        _game.Press(Key.Enter);
        _game.Seconds(2);
        Assert.Equal(["Lesson"], window.CloseLockBin.Locks);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_film_makes_the_catch_larger_once()
    {
        using var game = Start();
        Give(Corn, 2);
        SetScore(ScoreType.Energy, 10);
        var gems = Score(ScoreType.Gem);
        WinPrize();
        _game.Tap("ChatButton");
        _game.Seconds(0.5f);
        _game.Press(Key.Enter);
        _game.Seconds(6);
        _game.Press(Key.Enter);
        _game.Seconds(4);
        Assert.False(_game.IsShown(nameof(FurnaceRewardPopup)));
        // The film raises only the energy, from 10 to 25; gem and planks stay at one and two.
        Assert.Equal((25, gems + 1, 2), (Score(ScoreType.Energy), Score(ScoreType.Gem), _game.Count(Plank)));
        Assert.True(_game.Get<IAdActivationManager>().IsTimerRunning(AdKeys.FURNACE_POPUP_AD));

        _game.CloseFor(1);
        _game.Seconds(2);
        // The same numbers after a restart show that the catch isn't handed over a second time.
        Assert.Equal((25, gems + 1, 2), (Score(ScoreType.Energy), Score(ScoreType.Gem), _game.Count(Plank)));
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(true, true)]
    [InlineData(false)] // a click does as well
    public void A_lamp_that_is_dragged_into_the_mine_brings_finds_that_wait_there(bool isDragged, bool isMineAtEdge = false)
    {
        using var game = Start();
        Give(Lamp, 1);
        var place = _game.PlaceOf(Mine);
        _game.Loop.Finger.Tap(place);
        if (!isDragged) _game.Loop.Finger.Tap(place); // a double click, out of habit
        _game.Seconds(1);
        // Moves the map first, so that the mine lies elsewhere on the screen when the lamp is
        // dragged to it.
        if (isMineAtEdge)
        {
            _game.Loop.Finger.Drag(Screen.Size * new Vector2(0.2f, 0.3f), Screen.Size * new Vector2(0.2f, 0.75f));
            _game.Seconds(1);
        }

        if (isDragged) _game.Loop.Finger.Drag(_game.PlaceOf($"Tool_{Lamp}"), _game.PlaceOnMap(Mine));
        else _game.Tap($"Tool_{Lamp}");
        _game.Seconds(0.5f);
        Assert.Equal(0, _game.Count(Lamp));
        // The lamp is spent at once, but the finds take longer and must not show yet.
        Assert.False(_game.IsShown("Find_0"));

        _game.CloseFor(60);
        _game.Seconds(1);
        Assert.Equal(2, MineModel.WaitingClaimsRewards.Count);
        _game.Tap(Mine);
        _game.Seconds(1);
        // Two finds of 2 stones each. One tap on the mine collects both and leaves nothing
        // waiting.
        Assert.Equal((4, 0), (_game.Count(Stone), MineModel.WaitingClaimsRewards.Count));

        // Without a tool one can be bought, and goes in at once.
        _game.Tap(Mine);
        _game.Seconds(1);
        _game.Tap("BuyMissingButton");
        _game.Seconds(0.5f);
        _game.AgreeToSpendGems();
        _game.Seconds(3);
        Assert.Equal(2, MineModel.WaitingClaimsRewards.Count);
        _game.Get<ICameraController>().SetPositionAndZoom(_game.ItemOf(MapItemType.MineBuilding).Definition.Rect.Position, 0);
        _game.Seconds(1); // it hangs high over the mine
        _game.TapIn("Find_0", "price-bubble-item");
        _game.Seconds(1);
        // One bubble is tapped, yet both finds are collected: 4 + 4 = 8.
        Assert.Equal(8, _game.Count(Stone));
        Assert.Empty(_game.Errors);
    }

    /// <summary>Content may leave something out.</summary>
    [Fact]
    public void Where_nothing_can_be_found_no_find_waits()
    {
        using var game = Start();
        // The first slot has no rewards at all, the second has a chance with nothing behind it,
        // and only the third holds a stone.
        var finds = _game.Get<IMineManager>().GenerateMineRewards(new()
        {
            MineEquipmentSlots =
            [
                new(),
                new() { RandomRewards = [new() { Probability = 1 }] },
                new() { RandomRewards = [new() { Probability = 1, Rewards = [new(ExchangeType.ResourceItem, Stone, 1)] }] },
            ],
        });
        // The find keeps the index of its slot, 2, instead of being numbered anew after the empty
        // ones are skipped.
        Assert.Equal(2, Assert.Single(finds).Order);
    }

    /// <summary>Two pieces of corn do for it.</summary>
    private void WinPrize()
    {
        _game.Tap(Cabin);
        _game.Seconds(1);
        _game.Tap("Food_40");
        _game.Seconds(0.6f);
        _game.Tap("Food_40");
        _game.Seconds(2.5f);
    }

    /// <summary>
    /// Looked up on each use, because a restart in the middle of a test would leave a kept manager
    /// behind.
    /// </summary>
    private IFurnaceManager Furnaces => _game.Get<IFurnaceManager>();
    /// <summary>
    /// There has to be a model already, which the tests get by opening the window or calling
    /// CheckInitial.
    /// </summary>
    private FurnaceModel Furnace => Furnaces.GetFurnaceModel(Definition(Cabin))!;

    /// <summary>Letters rise from its roof.</summary>
    private bool IsAsleep => _game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(6, 12))!
        .GetMapItemBehaviour<ZoomedSpriteFurnaceBuildingItemBehaviour>()!.CooldownStage!.ActiveSelf;
    private MineModel MineModel => _game.Get<IMineManager>().GetMineModel(Definition(Mine))!;

    /// <summary>
    /// An id that the island doesn't have throws here, so a wrong constant shows up at once.
    /// </summary>
    private MapItemDefinition Definition(string id) =>
        _game.Get<IMapPlacementDataManager>().GetMapDataModel(Index)!.MapItemDefinitionsByDefinitionId[id];
    private int Score(int type) => _game.Count(ExchangeType.Score, type);
    private void SetScore(int type, int amount) => _game.Get<InventoryManager>().SetValue(ExchangeType.Score, type, amount);
    /// <summary>
    /// Sets the amount and doesn't add to it: Give(Corn, 4) leaves exactly 4, and 0 takes
    /// everything away.
    /// </summary>
    private void Give(int item, int amount) => _game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, item, amount);
}
