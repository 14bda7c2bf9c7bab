/*
 * Opens islands at the design desk or the scenes desk and checks that the game leaves a designer
 * undisturbed: no quests or refusals, rewards that arrive without a flight, and prices that no
 * event lowers. The tests start a game, give it some seconds to settle, and then act by named
 * buttons, by keys, or by firing the signals for touching and holding on the SignalBus. They read
 * the outcome from the game's services and from the objects in the scene.
 */
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Wildlife;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Tools.Designer.Island;
using BrindleCove.Tools.Designer.StoryScenes;
using static BrindleCove.Tools.Tests.Designer.DesignerDesk;

namespace BrindleCove.Tools.Tests.Designer;

public sealed class IdleTests
{
    /// <summary>In the cove stands every kind of building.</summary>
    [Theory]
    [InlineData(DesignerTool.Design)]
    [InlineData(DesignerTool.Scenes)]
    public void Nothing_in_the_cove_asks_anything_of_a_designer(string tool)
    {
        using var game = TestGame.Start(start =>
        {
            start.Island = "Base";
            start.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = tool, ToolIsland = "Base" };
        });
        game.Seconds(5);
        var map = game.Get<MapLoadManager>().GetActiveMap()!;
        for (var i = 0; i < 5 && tool != DesignerTool.Scenes; i++) // there a touch chooses a cell, and no item hears of it
        {
            foreach (var item in map.MapItemsController.GetAllMapItems()) game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(item));
            game.Seconds(1);
        }

        // Whoever waits for something to fly to its counter goes on at once.
        var arrived = new List<object>();
        ExchangeData[] rewards = [new(ExchangeType.Score, ScoreType.Coin, 5), new(ExchangeType.Score, ScoreType.Gem, 1)];
        game.Get<ITweenManager>().CreateRewardTweenToTarget<UIRewardTween>(
            rewards, default, new(new()), arrived.Add, () => arrived.Add("all"));
        // Nothing has advanced the game since the call, so both callbacks must have run inside it.
        // Each reward is reported and then followed by its own "all", which therefore comes twice
        // for two rewards.
        Assert.Equal([rewards[0], "all", rewards[1], "all"], arrived);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Empty(game.Get<IStoryQuestManager>().GetActiveQuests());
        if (tool == DesignerTool.Scenes) Assert.DoesNotContain(Scenes.All<WorldArrowComponent>(), arrow => arrow.Object.ActiveInHierarchy);
        Assert.Empty(game.Errors);
    }

    /// <summary>The story would bring half of it only later.</summary>
    [Theory]
    [InlineData(DesignerTool.Design)]
    [InlineData(DesignerTool.Scenes)]
    public void All_of_the_cove_is_seen_before_any_quest(string tool)
    {
        using var game = SitAtDesk(tool: tool, island: "Base");
        // The scenes desk has to show the items without this button.
        if (tool == DesignerTool.Design) game.Tap("AllVisibleToggleButton");
        game.Seconds(2);
        var items = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems();
        // Proves that the list holds something worth checking, as the next check would pass over
        // an empty one. That one gathers ids, so a failure names what is missing.
        Assert.Contains(items, item => item.Definition.ItemType.IsDecorationSlot());
        Assert.Empty(items.Where(item => !item.IsThere).Select(item => item.Definition.Id));
        Assert.Empty(game.Errors);
    }

    /// <summary>By what the layers and tables of the desk say, islands are balanced.</summary>
    [Fact]
    public void While_a_wind_blows_clearing_costs_a_designer_as_much_as_ever()
    {
        using var game = SitAtDesk(tool: DesignerTool.Design);
        var now = Timestamp.GetServerTimeInSeconds();
        var weekend = LiveCalendar.Ours.RunningOrNext(LiveRows.LongWeekend, now);
        // Two turns in a row hold one of each sort: behind number 7 these are 8 and 9. Starting
        // after the running or next turn keeps the jump below going forward.
        for (var turn = weekend.Number + 1; turn < weekend.Number + 3; turn++) // only every other one spares energy
        {
            // The span leads from now to one hour into the turn. The time is read anew for each
            // jump, since it has moved on.
            game.CloseFor(LiveCalendar.Ours.Turn(LiveRows.LongWeekend, turn).Start + 3600 - Timestamp.GetServerTimeInSeconds());
            game.Seconds(2);
            var prices = game.Get<ClearingPrices>();
            var items = game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions.MapItemDefinitions;
            // Prices of zero would be equal with or without a saving, so at least one item must
            // cost more than 2.
            Assert.Contains(items, item => prices.GetRequiredEnergy(item) > 2);
            Assert.All(items, item => Assert.Equal(prices.GetRequiredEnergyNonBuffed(item), prices.GetRequiredEnergy(item)));
        }
    }

    [Fact]
    public void A_stand_does_not_refuse_a_designer()
    {
        using var game = SitAtDesk(tool: DesignerTool.Design, island: "Base");
        game.Tap("AllVisibleToggleButton");
        game.Seconds(2);
        var stands = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Where(item => item.Definition.ItemType.IsDecorationSlot()).ToList();
        Assert.NotEmpty(stands);
        foreach (var stand in stands)
        {
            // Touch and hold follow each other on the same stand, and a window or tooltip that
            // either one leaves open shows in the checks after them.
            game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(stand));
            game.Seconds(1); // it waits for a second tap
            game.Get<SignalBus>().Fire(new MapItemHoldSuccessSignal(stand));
            game.Frames(2);
            Assert.False(game.Get<PopupManager>().IsAnyPopupOpen(), $"{stand} opens a window");
            Assert.False(game.Get<TooltipComponent>().IsShowing, $"{stand} says something");
        }

        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_an_animal_gives_has_arrived_at_once()
    {
        using var game = TestGame.Start(start =>
        {
            start.Island = "BramsDen";
            start.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = DesignerTool.Design, ToolIsland = "BramsDen" };
        });
        game.Seconds(2);
        var gems = game.Count(ExchangeType.Score, ScoreType.Gem);
        // Single requires exactly one animal on this island. The gem must be in the count a second
        // after the touch.
        game.Get<SignalBus>().Fire(new WildLifeTouchSuccessSignal(game.Get<WildLifeManager>().Animals.Single()));
        game.Seconds(1);
        Assert.Equal(gems + 1, game.Count(ExchangeType.Score, ScoreType.Gem));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_moves_the_view_during_a_scene_does_not_keep_it_from_its_end()
    {
        using var game = TestGame.Start(start =>
        {
            start.Island = "TreasureIsland";
            start.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = DesignerTool.Scenes, ToolIsland = "TreasureIsland" };
        });
        game.Seconds(2);
        var (draft, player, camera) = (game.Get<SceneDraft>(), game.Get<CutscenePlayer>(), game.Get<CameraPositionController>());
        var middle = camera.GetCellPosition();
        draft.Begin("cs_way", new(middle, 0, middle));
        draft.AddBehindChosen("MoveCamera");
        // The camera gets a goal six cells to the side of where it stands, so that the move takes
        // a while and the key can fall into it.
        draft.Place(middle + new Vector2I(6, 0), SceneTables.KeysOf("MoveCamera"));
        game.Tap("PlaySceneButton");
        // The key has to be pressed while the scene moves the camera, so the test waits for that
        // moment instead of counting frames.
        game.RunUntil(() => camera.IsMovedByOthers);
        game.Press(Key.Left);
        game.RunUntil(() => !player.IsPlaying(), maxSeconds: 5);

        var before = camera.GetWorldPosition();
        game.Press(Key.Left);
        game.Seconds(1);
        Assert.NotEqual(before, camera.GetWorldPosition()); // now it is its author's again
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_bed_that_is_held_can_be_moved()
    {
        using var game = TestGame.Start(start =>
        {
            start.Island = "Base";
            start.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = DesignerTool.Design, ToolIsland = "Base" };
        });
        game.Seconds(2);
        game.Tap("AllVisibleToggleButton"); // the beds lie in the fog
        game.Seconds(2);
        var bed = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemType.IsFarmBuilding());
        game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(bed));
        // Touching a bed opens no window; the edit window fetched below comes with the hold.
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());

        var (start, post) = (bed.Definition.Rect.Position, game.Get<IBuildingInfoManager>().GetFarmPostInfo("Main"));
        var next = game.Get<FarmPlacement>().FindPlaceNear(post, start, moved: null)!.Value;
        // The bed goes to the new place and then back, so the second round also shows that its old
        // cell can be used again.
        foreach (var cell in (Vector2I[])[next, start])
        {
            game.Get<SignalBus>().Fire(new MapItemHoldSuccessSignal(bed));
            game.Seconds(1);
            game.Get<PopupManager>().GetActivePopup<FarmEditModePopup>()!.DragItem!.SetPosition(cell);
            game.Tap("PlaceButton");
            game.Seconds(1);
            // The bed is looked up again by its cell, so the next hold goes to the item that
            // stands there now and not to one remembered from before the move.
            bed = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(cell)!;
            // The definition's own position and the map data's index by position must agree after
            // the move.
            Assert.Equal((cell, bed.Definition), (bed.Definition.Rect.Position,
                game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByRectPositions[cell]));
        }

        Assert.Empty(game.Errors);
    }

    /// <summary>Else a tap on the arrow counts as one on the ruin, which waits until one gets there.</summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void An_arrow_mends_a_ruin_from_afar_only_where_content_says_so(bool isInstant, int stages)
    {
        using var game = TestGame.Start(start =>
        {
            start.Island = "Base";
            start.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = DesignerTool.Design, ToolIsland = "Base" };
        });
        game.Seconds(2);
        var (ruins, arrows) = (game.Get<IRestorationManager>(), game.Get<IStationaryGuideManager>());
        // The ruin has to be out of reach of the DesignerWalk, as one within reach could not show
        // what the setting changes.
        var ruin = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => ruins.IsRestorableMapItem(item.Definition) && !game.Get<DesignerWalk>().Reaches(item.Definition));
        // A guide that this ruin may already have goes first, else the call below might keep it
        // and add no new arrow.
        arrows.RemoveStationaryGuide(ruin);
        // Inactive arrows are included, since the new one may not be switched on yet; that is done
        // by hand further down.
        var before = Scenes.All<WorldArrowComponent>(inactive: true).ToHashSet();
        arrows.AddStationaryGuide(ruin);
        arrows.AddStationaryGuide(ruin, ArrowTemplates.Signpost); // the first one stays
        // Single proves that the two calls made one arrow, and its name shows that the first
        // template won.
        var arrow = Scenes.All<WorldArrowComponent>(inactive: true).Single(arrow => !before.Contains(arrow));
        Assert.Equal(ArrowTemplates.WorldArrowPrefab.Name, arrow.Object.Name);

        game.Get<ConfigurationManager>().SetOverrideConfiguration("RestorableItem.Restore.Instant", isInstant ? "true" : "false");
        arrow.Object.SetActive(true); // one calls at a time, and only whoever rests
        game.Frames(1);
        arrow.Button.Clicked.Invoke();
        game.Frames(2);
        // With the setting at true the click brings the ruin to stage 1, with false it stays at 0.
        Assert.Equal(stages, ruins.GetRestorationStage(ruin.Definition));
        Assert.Empty(game.Errors);
    }
}
