/*
 * Plays the farm beds in a running game and compares bed states, stock, coins and gems with what
 * the player should have. Nearly every test starts its own `FarmGame`, whose four beds begin with
 * ripe wheat, so a test must harvest before it can sow. Some tests act through the finger (`Open`,
 * `Sweep`, `Click`), others go straight to `game.Farms`, where no window takes part. Time passes
 * only as a test lets it run with `Seconds`, `RunUntil` or `CloseFor`, so a check placed before
 * such a call sees the state in between. The private helpers at the end sow carrots, look for a
 * planned reminder and measure what lies on the screen.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Start;
using static BrindleCove.Support.FarmGame;

namespace BrindleCove.Game.Tests.Buildings.Farming;

public sealed class FarmingTests
{
    [Fact]
    public void Nobody_is_told_of_clover_before_its_beds_are_sold()
    {
        const int clover = 2040;
        const int newBeds = 2035;
        // The high level leaves the quest as the one thing that can hold clover back, which the
        // first check confirms before the quest is taken away.
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", OpenIsland.HighLevel));
        var goods = game.Get<GoodsInReach>();
        Assert.True(goods.Contains(clover));
        ((ISet<int>)game.Get<StoryQuestManager>().GetFinishedQuestsIds()).Remove(newBeds); // the island begins with the whole story told
        // Wheat is asked for as well, to show that only clover went with the quest. The same
        // `goods` object answers differently from before, so its answer has to follow the finished
        // quests and not stay as it was at the start.
        Assert.Equal((false, true), (goods.Contains(clover), goods.Contains(Wheat)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // there was no room for some of it, or the game has opened the window
    public void One_click_harvests_the_field_and_one_sows_it(bool isOnBed)
    {
        using var game = new FarmGame();
        if (!isOnBed) game.Open(0);
        // The place is worked out once, before the first tap, so the later taps hit the same point
        // of the screen whatever has appeared there meanwhile.
        var place = isOnBed ? game.Whole.PlaceOnMap(FarmGame.Bed(0)) : game.Whole.PlaceOf("FarmPopupCollectArea");
        // Five taps, 0.1 seconds apart, go on while the harvest is running. None of them may sow a
        // seed or close the window, or the checks for empty beds and a visible `Crop_100` below
        // would fail.
        for (var i = 0; i < 5; i++) // out of habit
        {
            game.Whole.Loop.Finger.Tap(place);
            game.Whole.Seconds(0.1f);
        }

        game.Whole.Seconds(0.5f);
        Assert.All(game.States, state => Assert.Equal(FarmState.Empty, state));
        Assert.True(game.Whole.IsShown("Crop_100"));
        foreach (var crop in Scenes.All<FarmRecipeSelectItem>()) // a 0 would look as if there were no seeds
        {
            // With 4 in stock the card must read "4" and show its sign; with 0 the text is empty
            // and the sign is off.
            var held = game.Whole.Count(crop.ItemType);
            Assert.Equal((held == 0 ? "" : $"{held}", held > 0), (crop.AmountText.Text, crop.StoreSign.Object.ActiveSelf));
        }

        var coins = game.Coins;
        game.Click("Crop_100");
        Assert.Equal(1, game.States.Count(state => state == FarmState.Producing)); // the others follow, as under a sweep
        game.Whole.Seconds(1);
        Assert.All(game.States, state => Assert.Equal(FarmState.Producing, state));
        // Sowing `Crop_100` costs 2 coins for each bed, so four beds take 8. The window closes by
        // itself once no bed is left to sow.
        Assert.Equal((coins - 8, false), (game.Coins, game.Whole.IsShown("FarmPopup")));
        Assert.Empty(game.Whole.Errors);
    }

    [Theory]
    [InlineData(13, 82)]
    [InlineData(20, 88)] // the beds lie at the foot of the screen
    [InlineData(20, 88, 1024, 768)]
    [InlineData(16, 85)]
    [InlineData(5, 75)]
    [InlineData(18, 74)]
    [InlineData(6, 88)]
    public void The_view_stays_whatever_is_done_with_a_bed_and_nothing_is_cut_or_covered(int x, int y, int width = 1280, int height = 720)
    {
        using var game = new FarmGame();
        // The size comes first, then the camera, then a second to settle. Only after that is the
        // view noted, since it is compared with the view at the very end and any late movement
        // would count as a change.
        game.Whole.Loop.Window.Resize(new(width, height));
        var camera = game.Get<ICameraController>();
        camera.SetPositionAndZoom(new(x, y), 0.3f);
        game.Whole.Seconds(1);
        var view = camera.NoteView();
        foreach (var bed in AllBeds.SkipLast(1))
        {
            game.Open(bed);
            AssertWhole(game.Get<PopupManager>().GetActivePopup<FarmPopup>()!.CollectArea.Place);
            AssertSeen(game);
        }

        // The sweep starts from the window that the loop left open. It empties all the beds, which
        // replaces the basket with the seeds, so the second area can be measured too.
        game.Sweep("FarmPopupCollectArea", AllBeds); // now the seeds hang there
        AssertWhole(game.Get<PopupManager>().GetActivePopup<FarmPopup>()!.RecipeSelectArea);
        AssertSeen(game);
        game.Sweep("Crop_80", AllBeds);
        Assert.All(game.States, state => Assert.Equal(FarmState.Producing, state));
        Assert.Equal(view, camera.NoteView());
    }

    /// <summary>The harvest before may have brought it: what is held meanwhile stays under the finger.</summary>
    [Fact]
    public void A_new_level_opens_its_crop_while_the_seeds_hang_there()
    {
        // The number serves both as the item type of the card and as the end of its name,
        // `Crop_50`.
        const int beet = 50;
        using var game = new FarmGame();
        game.Give(ExchangeType.Score, ScoreType.Experience, 0);
        game.Get<LevelManager>().SetLevel(5);
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        var (window, finger) = (game.Get<PopupManager>().GetActivePopup<FarmPopup>()!, game.Whole.Loop.Finger);
        var seeds = game.Whole.PlaceOf("Crop_80");
        finger.Press(seeds);
        // The finger slides without letting go, so the seed is still held when the level changes
        // below.
        finger.SlideTo(seeds + new Vector2(0, 100), 0.3f);

        game.Get<LevelManager>().SetLevel(6);
        game.Whole.Seconds(1);
        // A full second after the new level the card is still locked, because the seeds may not be
        // rebuilt under a finger that holds one of them. Only the release lets the change through.
        Assert.True(IsLocked(beet));
        finger.Release();
        game.Whole.Seconds(1);
        // The alpha of 1 shows that the window has come back fully into view after the seed was
        // dropped beside the beds.
        Assert.Equal((false, 1), (IsLocked(beet), window.ContentCanvas.Alpha));
        game.Sweep($"Crop_{beet}", AllBeds);
        Assert.All(game.States, state => Assert.Equal(FarmState.Producing, state));
        Assert.Empty(game.Whole.Errors);

        // A card that is missing altogether counts as locked: `Find` gives null, the call is
        // skipped, and null differs from false.
        bool IsLocked(int crop) => window.RecipeSelectArea.SelectItems.Find(item => item.ItemType == crop)?.IsLocked() != false;
    }

    [Fact]
    public void A_new_level_waits_until_the_player_has_left_the_field()
    {
        using var game = new FarmGame();
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        game.Whole.GainLevel();
        game.Whole.Seconds(5);
        game.Open(1); // from one bed to the next
        Assert.True(game.Whole.IsShown("Crop_80"));
        // Escape is what leaves the field. Going from bed 2 to bed 1 keeps the seeds open, and the
        // news of the level has to wait through that as well.
        game.Whole.Press(Key.Escape);
        game.Whole.RunUntil(() => game.Whole.IsShown("LevelUpPopup"));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void What_was_sown_ripens_while_the_game_is_closed_and_is_paid_once()
    {
        using var game = new FarmGame();
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        var (coins, wheat) = (game.Coins, game.Whole.Count(Wheat));
        game.Open(1);
        game.Sweep("Crop_100", [2, 0]);
        // The sweep goes over bed 2 first and then bed 0, but `States` is in the order of the bed
        // numbers, so the first and third entries are growing. Two beds at 2 coins each explain
        // the 4 coins below.
        Assert.Equal([FarmState.Producing, FarmState.Empty, FarmState.Producing, FarmState.Empty], game.States);
        Assert.Equal(coins - 4, game.Coins);

        game.Whole.CloseFor(3600);
        game.LookAtBeds();
        Assert.Equal([FarmState.Complete, FarmState.Empty, FarmState.Complete, FarmState.Empty], game.States);
        // Taken after the restart, so that the difference to `after` comes from harvesting bed 2
        // alone.
        var before = game.Experience;
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", [2]);
        var after = game.Experience;
        Assert.True(after > before);
        Assert.Equal((1, wheat), (game.Whole.Count(Carrot), game.Whole.Count(Wheat)));

        // Killed before or after the save: crop, experience and bed always tell the same.
        game.Whole.Kill();
        game.LookAtBeds();
        // Two outcomes are allowed. Either the harvest was saved, with an empty bed, one carrot
        // and the new experience, or it was not, with a bed that is still full, no carrot and the
        // old experience. A mixture such as a carrot in stock and a full bed would pay the same
        // crop twice.
        Assert.Equal(game.StateOf(2) == FarmState.Empty ? (1, after) : (0, before), (game.Whole.Count(Carrot), game.Experience));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void A_crop_that_is_no_longer_sown_leaves_an_empty_bed()
    {
        using var game = new FarmGame();
        var bed = game.ItemOf(0);
        // The plant is looked up while its recipe still exists, so that the same object can be
        // checked after the harvest.
        var crop = bed.GetMapItemBehaviour<FarmItemBehaviour>()!.GetFarmItemRoot(Wheat)!.Object;
        Assert.True(crop.ActiveSelf);
        // This changes the list that the running game uses, which leaves ripe wheat in the bed
        // without a recipe. The harvest must still empty the bed and hide the plant.
        game.Get<IBuildingInfoManager>().GetFarmBuildingInfo("Farmbed").Recipes.RemoveAll(recipe => recipe.Product == Wheat);
        game.Farms.ClaimCompletedFarm(bed.Definition);
        Assert.Equal((FarmState.Empty, false), (game.StateOf(0), crop.ActiveSelf));
    }

    [Fact]
    public void Nobody_waits_for_a_crop_whose_bed_is_gone()
    {
        using var game = new FarmGame();
        // The model is put in directly, with a carrot growing at a position where no bed stands on
        // the map.
        game.Farms.AddFarmModel(new(Bed(9), default, "Farmbed") { State = FarmState.Producing, ResourceItemType = Carrot }, "Base");
        // The first restart meets the crop without its bed, the second meets whatever the first
        // one left behind.
        for (var start = 0; start < 2; start++) game.Whole.CloseFor(3600);
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>A new version may open the beds later.</summary>
    [Fact]
    public void Whoever_finds_their_field_closed_has_what_stood_there()
    {
        // The beds now need level 10, and the test later sets the player to 9, so the field is
        // closed from then on.
        using var game = new FarmGame(change: content =>
            content.ChangeTable("FarmBuildings", table => table["FarmBuildings"]![0]!["UnlockLevel"] = 10));
        foreach (var bed in (int[])[0, 1]) game.Farms.ClaimCompletedFarm(game.ItemOf(bed).Definition);
        game.Farms.StartFarm(game.ItemOf(0).Definition, game.Get<IBuildingInfoManager>()
            .GetFarmBuildingInfo("Farmbed").Recipes.Single(recipe => recipe.Product == Carrot));
        // Counted after beds 0 and 1 were harvested, so their wheat is already in. What stands
        // there now is a carrot growing in bed 0 and ripe wheat in beds 2 and 3, hence the 2 wheat
        // and 1 carrot expected below.
        var (wheat, carrots) = (game.Whole.Count(Wheat), game.Whole.Count(Carrot));
        game.Get<LevelManager>().SetLevel(9);
        // Three starts instead of one, because a field that was paid out again at each start would
        // give more than that.
        for (var start = 0; start < 3; start++)
        {
            game.Whole.CloseFor(10);
            game.Whole.Seconds(1);
        }

        Assert.Equal((wheat + 2, carrots + 1), (game.Whole.Count(Wheat), game.Whole.Count(Carrot)));
        Assert.All(game.States, state => Assert.Equal(FarmState.Empty, state));
        Assert.Equal(0, game.Farms.GetRemainingTime(game.ItemOf(0).Definition));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void A_sweep_just_ends_with_the_last_compost()
    {
        using var game = new FarmGame();
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        game.Open(1);
        game.Sweep("Crop_40", AllBeds);
        game.Give(ExchangeType.ResourceItem, Compost, 2);
        game.Open(1);
        var tool = game.Get<PopupManager>().GetActivePopup<FarmPopup>()!.ProductionInfoArea.ActionItem.Icon;
        // `(?s)` lets the dot run across line breaks, since the name and the hour may stand on
        // different lines of the tip.
        Assert.Matches("(?s)^Compost.+an hour", game.Whole.TextAtMouse(tool));
        game.Whole.Tap("FarmPopupProducingArea"); // a click is for the bed that is open
        game.Whole.Seconds(0.5f);
        Assert.Equal((FarmState.Complete, 1, false), (game.StateOf(1), game.Whole.Count(Compost), game.Whole.IsShown("FarmPopup")));
        // Bed 1 is emptied so that no bed is complete before the sweep. The one complete bed
        // counted afterwards is then the work of the last compost.
        game.Farms.ClaimCompletedFarm(game.ItemOf(1).Definition);
        game.Open(0);
        // The finger passes the beds three times with a single compost in hand. After the first
        // use there are still growing beds under it, and running out must neither hurry another
        // one nor offer the bank.
        game.Sweep("FarmPopupProducingArea", [.. AllBeds, .. AllBeds, .. AllBeds]);
        Assert.Equal((1, 0), (game.States.Count(state => state == FarmState.Complete), game.Whole.Count(Compost)));
        Assert.False(game.Whole.IsShown("BankPopup"));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void A_crop_waits_for_its_quest()
    {
        using var game = new FarmGame();
        var finished = (ISet<int>)game.Get<IStoryQuestManager>().GetFinishedQuestsIds();
        var quest = game.Get<IBuildingInfoManager>()
            .GetFarmBuildingInfo("Farmbed").Recipes.Single(recipe => recipe.Product == Carrot).RequiredQuestIds[0];
        Assert.True(game.Get<GoodsInReach>().Contains(Carrot));
        // Taking the quest out of the live set locks the carrot at once, without a restart. Adding
        // it again below is what opens it.
        finished.Remove(quest);
        Assert.False(game.Get<GoodsInReach>().Contains(Carrot)); // nobody orders it either
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        game.Open(1);
        game.Sweep("Crop_100", AllBeds);
        Assert.Equal(Enumerable.Repeat(FarmState.Empty, 4), game.States);
        // The window is closed and opened again around the change, so that its seeds are laid out
        // with the quest finished.
        game.Whole.Press(Key.Escape);
        game.Whole.Seconds(1);

        finished.Add(quest);
        game.Open(1);
        game.Sweep("Crop_100", [0]);
        Assert.Equal(FarmState.Producing, game.StateOf(0));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Gems_and_compost_hurry_only_what_grows()
    {
        using var game = new FarmGame();
        var bed = game.ItemOf(0).Definition;
        Assert.False(game.Farms.CompleteWithGem(bed)); // ripe
        game.Farms.ClaimCompletedFarm(bed);
        // The second harvest finds the bed empty and must add nothing. The stock of 21 below is
        // the 20 from the start and one wheat, and the 30 gems are untouched by the two refusals.
        game.Farms.ClaimCompletedFarm(bed);
        Assert.False(game.Farms.CompleteWithGem(bed)); // empty
        Assert.Equal((21, 30), (game.Whole.Count(Wheat), game.Gems));

        var carrots = game.Get<IBuildingInfoManager>().GetFarmBuildingInfo("Farmbed").Recipes.Single(recipe => recipe.Product == Carrot);
        game.Farms.StartFarm(bed, carrots);
        Assert.False(game.Farms.UseFertilizer(bed)); // none left
        game.Give(ExchangeType.ResourceItem, Compost, 1);
        Assert.True(game.Farms.UseFertilizer(bed));
        Assert.Equal((FarmState.Complete, 0), (game.StateOf(0), game.Whole.Count(Compost)));

        game.Farms.ClaimCompletedFarm(bed);
        game.Farms.StartFarm(bed, carrots);
        // The price has to be asked while the carrot still grows, because completing it brings the
        // remaining time to 0.
        var price = game.Farms.GetCompleteWithGemAmount(bed);
        Assert.True(price > 0 && game.Farms.CompleteWithGem(bed));
        Assert.Equal((FarmState.Complete, 30 - price, 0f), (game.StateOf(0), game.Gems, game.Farms.GetRemainingTime(bed)));
    }

    [Fact]
    public void Whoever_looks_away_is_called_back_only_for_what_still_grows()
    {
        using var game = new FarmGame();
        var bed = SowCarrots(game);
        game.Whole.Seconds(2);
        Assert.True(IsCalledBack(game));

        game.Give(ExchangeType.ResourceItem, Compost, 1);
        Assert.True(game.Farms.UseFertilizer(bed));
        // Bed 0 is complete now and the other three still hold their ripe wheat, so this also
        // shows that ripe beds plan no reminder.
        Assert.False(IsCalledBack(game));
    }

    [Fact]
    public void Whoever_begins_on_another_island_is_called_back_for_what_grows_at_home()
    {
        const string Away = "TreasureIsland";
        using var game = new FarmGame();
        SowCarrots(game);
        var isThere = false;
        game.Get<IExpeditionManager>().StartChangeExpedition(Away, _ => isThere = true);
        // The journey ends through the callback, so the game runs until the flag is set, for 30
        // seconds at the longest.
        game.Whole.RunUntil(() => isThere, 30);
        game.Whole.CloseFor(10);
        // Makes sure that the restart really began on the other island. Otherwise the reminder
        // could come from a home map that is loaded, and the test would prove nothing.
        Assert.Equal(Away, game.Get<MapLoadManager>().GetActiveMapIndex());
        Assert.True(IsCalledBack(game));
    }

    /// <summary>Whatever is switched is drawn anew, on each bed of the island.</summary>
    [Fact]
    public void A_crop_stands_still_while_it_grows()
    {
        using var game = new FarmGame();
        var bed = game.ItemOf(0);
        SowCarrots(game);
        // The counter is hung on the plant after sowing, so the one count allowed is its own
        // start. Each time the plant were switched off and on again while growing, `Count` would
        // rise to 2 and more.
        var crop = bed.GetMapItemBehaviour<FarmItemBehaviour>()!.GetFarmItemRoot(Carrot)!.Object.Add<Switches>();
        game.Whole.Seconds(3);
        Assert.Equal(1, crop.Count);
    }

    private sealed class Switches : Component
    {
        public int Count { get; private set; }

        protected override void OnEnable() => Count++;
    }

    /// <summary>No paper lies over the beds that it speaks about.</summary>
    private static void AssertSeen(FarmGame game)
    {
        var slips = Scenes.All<HangingSlip>().Where(slip => slip.Object.ActiveInHierarchy).Select(slip => UIUtils.GetWorldRect(slip.Rect()))
            .ToList();
        // Without any slip the check below would pass over an empty list and say nothing.
        Assert.NotEmpty(slips);
        Assert.All(AllBeds.Select(bed => Camera.Main!.WorldToScreen(game.ItemOf(bed).GetRectCenterWorldPosition())),
            bed => Assert.DoesNotContain(slips, slip => slip.Contains(bed)));
    }

    private static void AssertWhole(Component content)
    {
        // Collects the graphics of the content and of everything below it, and asks that each lies
        // wholly inside the screen. One piece that sticks out by its edge is enough to fail, and
        // its rectangle is given as the message.
        var pieces = new List<Graphic>();
        content.Object.GetAll(pieces, below: true);
        Assert.NotEmpty(pieces);
        Assert.All(pieces.Select(piece => UIUtils.GetWorldRect(piece.RectTransform)), place => Assert.True(
            place.X >= 0 && place.Y >= 0 && place.XMax <= Screen.Size.X && place.YMax <= Screen.Size.Y, $"{place}"));
    }

    /// <summary>
    /// Clears the ripe wheat out of bed 0 first, since a bed must be empty to be sown, then starts
    /// the carrot through the manager. No window is opened, so the caller can go on as a player who
    /// is just looking at the map.
    /// </summary>
    private static MapItemDefinition SowCarrots(FarmGame game)
    {
        var bed = game.ItemOf(0).Definition;
        game.Farms.ClaimCompletedFarm(bed);
        game.Farms.StartFarm(bed, game.Get<IBuildingInfoManager>()
            .GetFarmBuildingInfo("Farmbed").Recipes.Single(recipe => recipe.Product == Carrot));
        return bed;
    }

    /// <summary>
    /// Takes the focus from the window, lets one frame pass so that the game can plan its
    /// reminders, and looks for the title of the farm. The focus is given back before returning, so
    /// that a test can ask again later and get the answer for the new state.
    /// </summary>
    private static bool IsCalledBack(FarmGame game)
    {
        var window = game.Whole.Loop.Window;
        window.Report(new PlatformEvent.Focused(false));
        game.Whole.Frames(1);
        var title = game.Get<LocalizationManager>().GetLocalizedString("localnotification.ingame.farmcompleted.title");
        var isPlanned = window.PlannedReminders.Any(reminder => reminder.Title == title);
        window.Report(new PlatformEvent.Focused(true));
        game.Whole.Frames(1);
        return isPlanned;
    }

    [Fact]
    public void Compost_that_misses_the_beds_goes_back_to_its_place()
    {
        using var game = new FarmGame();
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        // Only bed 0 is sown and the others stay empty, so a complete bed in the checks below can
        // only be this one.
        game.Sweep("Crop_100", [0]);
        game.Give(ExchangeType.ResourceItem, Compost, 1);
        game.Open(0);
        // Released 60 pixels from its place, the compost is over no bed. It must not be used up,
        // and the sweep afterwards shows that it can be taken again from the same window.
        game.Whole.Drag("FarmPopupProducingArea", new(0, -60));
        game.Whole.Seconds(1);
        Assert.Equal((false, 1), (game.States.Contains(FarmState.Complete), game.Whole.Count(Compost)));
        game.Sweep("FarmPopupProducingArea", [0]);
        Assert.Equal((true, 0), (game.States.Contains(FarmState.Complete), game.Whole.Count(Compost)));
        Assert.Empty(game.Whole.Errors);
    }
}
