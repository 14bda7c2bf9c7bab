/*
 * Plays through sowing as a player would, then checks the state of the beds, the coins and the
 * open window. The beds of a FarmGame are ripe at first, so most tests take the same path: open a
 * bed, harvest the field with the basket, and only then touch the seeds, which take the basket's
 * place. Harvest and sowing spread from bed to bed over time, so the waits in seconds or frames
 * belong before the checks. Where a state would take long to reach by play, the farm models are
 * set directly through game.Farms.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Guides;
using static BrindleCove.Support.FarmGame;

namespace BrindleCove.Game.Tests.Buildings.Farming;

public sealed class SowingTests
{
    [Fact]
    public void Seeds_are_proposed_for_what_a_customer_waits_for()
    {
        using var trade = new TradeGame();
        trade.Building(TradeGame.Market);
        var wanted = trade.Get<IMerchantManager>().GetSeenOrders(trade.Board).First().Requirements[0].SubType;
        // ConvertAll makes a list of its own, so taking the wanted crop out of it leaves the
        // farm's recipes as they are.
        var others = trade.Get<IBuildingInfoManager>().GetFarmBuildingInfo("Farmbed").Recipes.ConvertAll(recipe => recipe.Product);
        others.Remove(wanted);
        Assert.Null(trade.Get<WantedCrops>().Find([.. others, wanted])); // there is enough of all
        trade.Board.Orders[1].Requirements.Add(new(ExchangeType.ResourceItem, wanted, TradeGame.Stock)); // enough for each, not for both
        // The wanted crop stands last among the candidates, so an answer that merely took the
        // first one would fail here.
        Assert.Equal(wanted, trade.Get<WantedCrops>().Find([.. others, wanted]));
    }

    /// <summary>The beds of the first window are still being harvested.</summary>
    [Fact]
    public void Who_goes_on_to_another_ripe_bed_finds_the_seeds_there()
    {
        using var game = new FarmGame();
        var windows = game.Get<PopupManager>();
        // Bed 2 is clicked first, and its window is hidden while the harvest still spreads. Bed 1
        // must still be ripe one frame later, or the case would not be tested.
        foreach (var bed in (int[])[2, 1])
        {
            if (windows.GetActivePopup<FarmPopup>() is { } last) windows.Hide(last);
            game.Whole.Frames(1);
            Assert.Equal(FarmState.Complete, game.StateOf(bed));
            windows.Show(new FarmPopupData(game.ItemOf(bed)) { IsClicked = true });
            game.Whole.Frames(2);
        }

        game.Whole.Seconds(2);
        Assert.Equal(Enumerable.Repeat(FarmState.Empty, 4), game.States);
        Assert.Equal((true, 1), (game.Whole.IsShown("Crop_80"), windows.GetActivePopup<FarmPopup>()!.ContentCanvas.Alpha));
    }

    [Theory]
    [InlineData(TaskType.Plant, 2)]
    [InlineData(TaskType.CraftResourceItem, 1)]
    public void Whoever_is_to_sow_is_led_to_an_empty_bed_and_whoever_wants_the_crop_to_where_it_grows(TaskType deed, int bed)
    {
        using var game = new FarmGame();
        game.Open(0);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        var crops = game.Get<IBuildingInfoManager>().GetFarmBuildingInfo("Farmbed").Recipes;
        // Beds 0 and 1 grow different crops, beds 2 and 3 stay empty. Whoever wants to plant is
        // thus led to bed 2, the first empty one, and whoever wants the wheat itself to bed 1,
        // past the carrots in bed 0.
        foreach (var (sown, crop) in (ReadOnlySpan<(int, int)>)[(0, Carrot), (1, Wheat)])
            game.Farms.StartFarm(game.ItemOf(sown).Definition, crops.First(recipe => recipe.Product == crop));
        string? shown = null;
        game.Get<SignalBus>().Subscribe<MapItemGuideStartedSignal>(signal => shown = signal.Guide.Target?.Id);
        game.Get<ITaskHintHelper>().ShowResourceItem(Wheat, taskType: deed);
        Assert.Equal(Bed(bed), shown);

        // Bed 3 is made ripe through its model, without waiting, and now outranks both earlier
        // answers.
        var ripe = game.Farms.GetFarmModel(game.ItemOf(3).Definition);
        (ripe.State, ripe.ResourceItemType) = (FarmState.Complete, Wheat);
        game.Get<ITaskHintHelper>().ShowResourceItem(Wheat, taskType: deed);
        Assert.Equal(Bed(3), shown); // whatever they want to do, it is harvested first
    }

    [Fact]
    public void A_mouse_that_rests_on_seeds_hears_their_price()
    {
        using var game = new FarmGame();
        // The tap harvests the ripe field, and a second later the seeds hang there with one of
        // them already chosen.
        game.Whole.Tap(FarmGame.Bed(0));
        game.Whole.Seconds(1);
        var slip = game.Get<PopupManager>().GetActivePopup<FarmPopup>()!.RecipeSelectArea.InfoArea;
        var chosen = slip.TitleText.Text;
        var carrots = Scenes.All<FarmRecipeSelectItem>().Single(crop => crop.ItemType == Carrot);
        carrots.OnMouseRest();
        Assert.Equal(NameOf(game, Carrot), slip.TitleText.Text);
        // Leaving must bring back the title of the chosen crop: resting only borrows the slip and
        // chooses nothing.
        carrots.OnMouseLeave();
        Assert.Equal(chosen, slip.TitleText.Text);
        Assert.All(game.States, state => Assert.Equal(FarmState.Empty, state));
    }

    [Fact]
    public void A_finger_sees_the_price_of_seeds_before_it_sows_them()
    {
        using var game = new FarmGame();
        game.Open(0);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        // Carrots are not the chosen crop yet, so the first tap only chooses them and fills the
        // slip. The same tap a second time sows the whole field.
        game.Whole.Tap("Crop_100");
        game.Whole.Seconds(1);
        Assert.All(game.States, state => Assert.Equal(FarmState.Empty, state));
        Assert.Equal(NameOf(game, Carrot), game.Get<PopupManager>().GetActivePopup<FarmPopup>()!.RecipeSelectArea.InfoArea.TitleText.Text);
        game.Whole.Tap("Crop_100");
        game.Whole.Seconds(1);
        Assert.All(game.States, state => Assert.Equal(FarmState.Producing, state));
    }

    [Theory]
    [InlineData(8, true, 4)] // they go on to something else: that is no reason to leave half of the field
    [InlineData(5, false, 2)]
    [InlineData(5, true, 2)]
    public void One_click_sows_as_many_beds_as_can_be_paid(int coins, bool leaves, int sown)
    {
        using var game = new FarmGame();
        game.Open(0);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        game.Give(ExchangeType.Score, ScoreType.Coin, coins);
        game.Click("Crop_100");
        if (leaves) game.Whole.Press(Key.Escape);
        game.Whole.Seconds(1);
        // A bed of carrots costs 2 coins. With 5 coins, 2 beds are sown and 1 coin is left; with
        // 8, all 4 are sown and none is left, even though the player leaves at once.
        Assert.Equal((sown, coins - (2 * sown)), (game.States.Count(state => state == FarmState.Producing), game.Coins));
        // The window is gone in each case. The tooltip is due only where beds stayed empty and the
        // player is still there, which is the case of 5 coins without Escape.
        Assert.Equal((false, sown < 4 && !leaves), (game.Whole.IsShown("FarmPopup"), game.Get<TooltipComponent>().IsShowing));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Clicks_on_beds_and_soil_neither_sow_nor_close_the_seeds()
    {
        using var game = new FarmGame();
        game.Open(0);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        Click(new(11, 77.5f)); // there may be a bed some day
        // Each point lies 0.15 of a cell inside one corner of a bed of 2 by 2 cells, and Zip gives
        // each bed a different corner.
        Vector2[] corners = [new(0.15f, 0.15f), new(1.85f, 0.15f), new(0.15f, 1.85f), new(1.85f, 1.85f)];
        foreach (var (bed, corner) in AllBeds.Zip(corners)) Click(game.ItemOf(bed).Definition.Rect.Position.ToVector2() + corner);

        // The second coordinate of a cell goes into Z, since Y is the height above the ground. The
        // wait gives a late sowing or closing time to show.
        void Click(Vector2 cell)
        {
            game.Whole.Loop.Finger.Tap(Camera.Main!.WorldToScreen(new Vector3(cell.X, 0, cell.Y)));
            game.Whole.Seconds(0.6f);
            Assert.True(game.Whole.IsShown("Crop_80"));
            Assert.All(game.States, state => Assert.Equal(FarmState.Empty, state));
        }
    }

    [Fact]
    public void Clicks_reach_the_furthest_bed_of_the_largest_field()
    {
        using var game = new FarmGame(AddFourBeds);
        // The list comes from the map itself, so the four added beds are checked with the rest.
        var beds = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Where(item => item.Definition.ItemType == MapItemType.FarmBuilding).Select(item => item.Definition).ToList();
        foreach (var bed in beds)
        {
            game.Farms.CheckInitial(bed);
            var model = game.Farms.GetFarmModel(bed);
            (model.State, model.ResourceItemType) = (FarmState.Complete, Wheat);
        }

        game.Open(0);
        game.Whole.Tap("FarmPopupCollectArea");
        game.Whole.Seconds(2);
        Assert.All(beds, bed => Assert.Equal(FarmState.Empty, game.Farms.GetFarmModel(bed).State));
        game.Whole.Tap("Crop_80"); // the first one is chosen already
        game.Whole.Seconds(2);
        Assert.All(beds, bed => Assert.Equal(FarmState.Producing, game.Farms.GetFarmModel(bed).State));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Seeds_hang_beside_the_field()
    {
        using var game = new FarmGame(AddFourBeds);
        game.Open(0);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        game.Open(1);
        var seeds = game.Get<PopupManager>().GetActivePopup<FarmPopup>()!.RecipeSelectArea.SelectItems;
        var beds = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Where(item => item.Definition.ItemType == MapItemType.FarmBuilding)
            .Select(bed => Camera.Main!.WorldToScreen(bed.GetRectCenterWorldPosition())).ToList();
        // Without this count, a filter that found no beds would let the next check pass with
        // nothing to compare.
        Assert.Equal(8, beds.Count);
        Assert.All(seeds, seed => Assert.DoesNotContain(beds, bed => UIUtils.GetWorldRect(seed.Rect()).Contains(bed)));
    }

    /// <summary>Whichever bed they click: the arrow only points at one.</summary>
    [Theory]
    [InlineData(TaskType.CraftResourceItem)]
    [InlineData(TaskType.Plant)]
    [InlineData(null)]
    public void Who_was_sent_for_a_crop_finds_it_chosen(TaskType? deed)
    {
        using var game = new FarmGame();
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        game.Whole.Press(Key.Escape);
        game.Whole.Seconds(1);
        string? shown = null;
        game.Get<SignalBus>().Subscribe<MapItemGuideStartedSignal>(signal => shown = signal.Guide.Target?.Id);
        game.Get<ITaskHintHelper>().ShowResourceItem(Carrot, taskType: deed);
        game.Whole.Seconds(1);
        // The guide has named the bed its arrow points at, and the player opens a different one.
        game.Open(AllBeds.First(bed => Bed(bed) != shown));
        var chosen = game.Get<PopupManager>().GetActivePopup<FarmPopup>()!.RecipeSelectArea.GetSelectedItem();
        Assert.Equal(Carrot, ((FarmRecipeSelectItem)chosen!).Recipe.Product);
        // Opening the window uses up the wish and leaves -1, so a later visit is no longer bound
        // to carrots.
        Assert.Equal(-1, game.Get<IGuideManager>().GetPreSelectResourceItem());
    }

    [Fact]
    public void What_is_written_about_seeds_never_lies_over_the_beds()
    {
        using var game = new FarmGame();
        game.Open(0);
        // The area is fetched while the basket still hangs there, so the loop can begin with the
        // very frame in which the seeds appear.
        var seeds = game.Get<PopupManager>().GetActivePopup<FarmPopup>()!.RecipeSelectArea;
        game.Whole.Tap("FarmPopupCollectArea");
        game.Whole.RunUntil(() => seeds.Object.ActiveInHierarchy);
        for (var frame = 0; frame < 5; frame++, game.Whole.Frames(1))
        {
            var slip = seeds.InfoArea.Rect(); // its place is seen from the middle of the field
            // A slip of height 80 must be more than 40 away from the middle, up or down. It has to
            // hold from the first frame on, not only once the layout has settled.
            Assert.True(MathF.Abs(slip.AnchoredPosition.Y) > slip.Rect.Height / 2, $"{slip.AnchoredPosition} in frame {frame}");
        }
    }

    [Fact]
    public void Seeds_stay_in_reach_until_every_bed_is_sown()
    {
        using var game = new FarmGame();
        game.Open(0);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        game.Sweep("Crop_80", [0, 1]);
        Assert.True(game.Whole.IsShown("Crop_80"));
        game.Sweep("Crop_80", [3, 2]);
        Assert.False(game.Whole.IsShown("FarmPopup"));
        Assert.All(game.States, state => Assert.Equal(FarmState.Producing, state));
    }

    [Fact]
    public void Seeds_end_with_the_coins()
    {
        using var game = new FarmGame();
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        // Give sets the balance and does not add to it: 3 coins pay for one bed at 2 and leave 1.
        game.Give(ExchangeType.Score, ScoreType.Coin, 3);
        game.Open(1);
        game.Sweep("Crop_100", AllBeds);
        Assert.Equal((1, 1), (game.States.Count(state => state == FarmState.Producing), game.Coins));
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>
    /// Goes through the translation key, so the comparison does not depend on the language of the
    /// game.
    /// </summary>
    private static string NameOf(FarmGame game, int crop) => game.Get<LocalizationManager>().GetLocalizedString(
        game.Get<ResourceItemManager>().GetResourceItemInfo(crop).TranslationKey);

    /// <summary>A damaged save may have lost the timer.</summary>
    [Fact]
    public void No_crop_grows_for_ever()
    {
        using var game = new FarmGame();
        game.Farms.AddFarmModel(new(Bed(0), default, "Farmbed") { State = FarmState.Producing, ResourceItemType = Carrot }, "Base");
        // Ten seconds away must not ripen the crop, but an hour must: a bed without a timer is
        // neither finished at once nor stuck.
        game.Whole.CloseFor(10);
        game.Whole.Seconds(1);
        Assert.Equal(FarmState.Producing, game.StateOf(0));
        game.Whole.CloseFor(3600);
        Assert.Equal(FarmState.Complete, game.StateOf(0));
    }

    [Fact]
    public void A_bed_is_free_if_content_no_longer_knows_what_grows_there()
    {
        using var game = new FarmGame();
        var bed = game.ItemOf(0).Definition;
        game.Farms.ClaimCompletedFarm(bed);
        game.Farms.StartFarm(
            bed, game.Get<IBuildingInfoManager>().GetFarmBuildingInfo("Farmbed").Recipes.First(recipe => game.Farms.IsRecipeReady(recipe)));
        // The running game does not react to the unknown number. The bed is freed only when the
        // game is closed and opened again.
        game.Farms.GetFarmModel(bed).ResourceItemType = 999;
        Assert.Equal(FarmState.Producing, game.StateOf(0));
        game.Whole.CloseFor(10);
        Assert.Equal(FarmState.Empty, game.StateOf(0));
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>
    /// Handed to the FarmGame constructor, so the beds belong to the island from the start. With a
    /// width of 2, those at x 10 and 12 touch each other, in one row at y 77 and one at y 83.
    /// </summary>
    private static void AddFourBeds(SmallIsland island)
    {
        foreach (var (x, y) in new[] { (10, 77), (12, 77), (10, 83), (12, 83) })
            island.With(MapItemType.FarmBuilding, "Farmbed", x, y, width: 2, height: 2);
    }
}
