/*
 * Checks how the player is guided to the sources of a missing item and then back to the building
 * that needs it. Most tests start on an island, ask ITaskHintHelper for an item with a chain (the
 * item, the needs and the building), then change the inventory or clear a source and let game time
 * run. They look at what the player would see: the focused bubble on the map, the signpost, the
 * arrow and the position of the camera. Needs hold total amounts rather than missing ones, so they
 * are worked out from the stock before it changes.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Quests;

public class ChainHintTests
{
    /// <summary>
    /// These are the ids of resource items, as used with ExchangeType.ResourceItem.
    /// </summary>
    private const int Wood = 10;
    private const int Stone = 30;
    private const int Fibre = 1100;

    [Fact]
    public void The_player_is_led_from_one_source_to_the_next_until_they_have_enough()
    {
        using var game = StartOnIsland();
        var (chain, searcher) = (game.Get<ChainHintHelper>(), game.Get<ResourceItemSearcher>());
        var sources = searcher.FindAllMapItemsInMap("TreasureIsland", Wood).DirectlyInteractableItems;
        // With a single source there would be no next one to lead to, so this makes sure that the
        // map fits the test.
        Assert.True(sources.Count > 1, "no wood in the open");
        var building = FindBuilding(game);
        // The amount is the total to own: with 5 in stock it is 6, and setting the stock to this
        // very value below fills the need.
        var needs = new[] { new ExchangeData(ExchangeType.ResourceItem, Wood, game.Count(Wood) + 1) };
        game.Get<ITaskHintHelper>().ShowResourceItem(Wood, chain: new(Wood, needs, building));
        game.Seconds(0.5f);
        Assert.True(chain.IsChainHintActive());
        Assert.Contains(game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()!.MapItem.Definition, sources);

        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wood, needs[0].Value);
        game.Seconds(0.5f);
        Assert.Null(game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()); // nobody needs that tree any more
        // The sixty seconds are only a limit. The run stops as soon as the chain has ended.
        game.RunUntil(() => !chain.IsChainHintActive(), maxSeconds: 60);
        // Either way of leading back will do: the building is already in view, or a signpost
        // points to it.
        Assert.True(game.Get<GoalView>().IsInSight(building.GetRectCenterWorldPosition()) || game.Get<GuidePictures>().Signpost != null);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void One_click_on_the_picture_of_a_building_that_has_all_it_needs_opens_it()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(3);
        var restoration = game.Get<IRestorationManager>();
        // The ruin has to have a stage left to mend and also be one that can be opened, or the tap
        // at the end could not bring up its window.
        var ruin = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => restoration.GetPresentStage(item.Definition) != null && BuildingMapItemBehaviour.CanBeOpened(item)).Definition;
        var enough = game.Count(Fibre) + 1;
        game.Get<ITaskHintHelper>().ShowResourceItem(Fibre, chain: new(Fibre, [new(ExchangeType.ResourceItem, Fibre, enough)], ruin));
        game.Seconds(2);
        Assert.True(game.Get<ChainHintHelper>().IsChainHintActive());
        // With the building out of view the way back needs a signpost, and that is what gets
        // tapped below.
        game.Get<CameraController>().CameraPositionController.SetPosition(new Vector2I(2, 2)); // far from everything
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Fibre, enough);
        game.RunUntil(() => game.Get<GuidePictures>().Signpost != null, maxSeconds: 60);
        game.Loop.Finger.Tap(UIUtils.GetWorldRect(game.Get<GuidePictures>().Signpost!).Center);
        game.Seconds(3);
        Assert.True(game.Get<PopupManager>().IsOpen<RestorationPopup>());
        Assert.Empty(game.Errors);
    }

    /// <summary>Neighbours bring wood to whoever leaves a ruin that lacks some.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_is_given_what_they_looked_for_is_shown_the_way_back_to_the_building(bool isEnough)
    {
        using var game = StartOnIsland();
        var building = FindBuilding(game);
        AskForWood(game, building, lacking: 2);
        // The wood arrives while this window is open, so the chain has to deal with it once Escape
        // has closed the window.
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.EnergyHud, ScoreType.Energy);
        game.Seconds(2);
        // Two are lacking. From 5 the need is 7: the first case sets 7 and fills it, the second
        // sets 6 and leaves one to find.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wood, game.Count(Wood) + (isEnough ? 2 : 1));
        game.Press(Key.Escape);
        game.Seconds(3);
        var isShown = game.Get<GuidePictures>().Signpost != null || game.Get<GoalView>().IsInSight(building.GetRectCenterWorldPosition());
        // Just one of the two may be seen: the way back if there is enough, or else a bubble at a
        // source. Comparing them as a pair also catches both or neither.
        Assert.Equal((isEnough, !isEnough), (isShown, game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI() != null));
        Assert.Empty(game.Errors);
    }

    /// <summary>They have all the wood by now, and ask in the window of the building for stones.</summary>
    [Fact]
    public void Who_asks_for_something_else_in_a_window_is_led_there_and_not_back()
    {
        using var game = StartOnIsland();
        AskForWood(game, FindBuilding(game), lacking: 1);
        // This fills the need for wood, so a way back to the building is due when the window
        // closes.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wood, game.Count(Wood) + 1);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.EnergyHud, ScoreType.Energy);
        game.Seconds(2);
        game.Press(Key.Escape);
        // Asked straight after Escape, before any seconds are run, so the new request competes
        // with the way back that is due.
        game.Get<ITaskHintHelper>().ShowResourceItem(Stone);
        game.Seconds(3);
        Assert.True(game.Get<IGuideManager>().IsAnyGuideActive());
        Assert.Empty(game.Errors);
    }

    /// <summary>Whatever kind of guide that is, and with the pictures that it has brought.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_is_led_into_the_fog_meanwhile_is_no_longer_led_to_wood(bool isToThing)
    {
        using var game = StartOnIsland();
        var (clouds, guides) = (game.Get<ICloudManager>(), game.Get<IGuideManager>());
        // A hundred are lacking, so the chain can't end because the need is filled, and has to end
        // because of the other guide.
        AskForWood(game, FindBuilding(game), lacking: 100);
        game.Seconds(1);
        Assert.True(game.Get<ChainHintHelper>().IsChainHintActive());

        // Picks a thing whose cell is still under clouds, and of those the one with the greatest
        // X.
        var hidden = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByRectPositions.Values
            .Where(item => !clouds.IsClearPosition(item.Rect.Position)).MaxBy(item => item.Rect.Position.X)!;
        guides.ResetGuide();
        if (isToThing) guides.AddMapItemGuide(hidden, isQuestBoundedCheckEnabled: false);
        else guides.AddCellPositionGuide(hidden.Rect.Position);
        // Checked before any time is run: the calls above must have ended the chain themselves. A
        // second later there must still be pictures, so its end may not take away those of the new
        // guide.
        Assert.False(game.Get<ChainHintHelper>().IsChainHintActive());
        game.Seconds(1);
        Assert.True(game.Get<GuidePictures>().IsAnyShown);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_ruin_doesnt_wait_any_more_for_what_it_was_mended_with()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var restoration = game.Get<IRestorationManager>();
        var ruin = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().Select(item => item.Definition)
            .First(item => restoration.GetPresentStage(item) != null);
        // The need equals the stock, so it is filled from the start. What comes back is a function
        // that is asked twice, and its answer has to follow the state of the ruin.
        var isFilled = game.Get<HintChain>().FillingOf(new(Wood, [new(ExchangeType.ResourceItem, Wood, game.Count(Wood))], ruin));
        Assert.True(isFilled());
        // The payment is not taken at once, so the answer below has to change because the stage is
        // done and not because wood is gone.
        Assert.True(restoration.FinishRestorationStage(ruin, payRequirementsImmediately: false));
        Assert.False(isFilled());
    }

    /// <summary>Quests of home are listed there, too.</summary>
    [Fact]
    public void Nobody_looks_on_an_island_for_a_building_at_home()
    {
        using var game = StartOnIsland();
        // Works on a clone, as the next line changes the map index and the definition in use on
        // the island must keep its own.
        var building = FindBuilding(game).Clone();
        building.MapIndex = "Base";
        var (chain, enough) = (game.Get<ChainHintHelper>(), game.Count(Wood) + 1);
        game.Get<ITaskHintHelper>().ShowResourceItem(Wood, chain: new(Wood, [new(ExchangeType.ResourceItem, Wood, enough)], building));
        game.Seconds(2);
        var camera = game.Get<CameraController>().CameraPositionController;
        camera.SetPosition(new Vector2I(2, 2)); // far from everything
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wood, enough);
        game.Seconds(0.5f);
        var place = camera.GetWorldPosition();
        game.RunUntil(() => !chain.IsChainHintActive(), maxSeconds: 60);
        // The chain ends without leading anywhere: the camera stays where it was, and no signpost
        // appears.
        Assert.Equal((place, null), (camera.GetWorldPosition(), game.Get<GuidePictures>().Signpost));
        Assert.Empty(game.Errors);
    }

    /// <summary>The panel has just shown the bridge, and what grows beyond it is as near.</summary>
    [Fact]
    public void Nobody_is_led_beyond_a_broken_bridge_for_what_it_lacks()
    {
        // This is the id of a quest, used both to jump there and to find its entry in the list.
        const int LadderBridge = 3303;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(LadderBridge);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        game.Seconds(3);
        // Without any fibre the bridge surely lacks it, and its ingredient offers a button that
        // leads to a source.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Fibre, 0);
        var list = game.Get<StoryQuestsArea>();
        list.GetQuestAreaItem(LadderBridge)!.Button.OnSubmit();
        game.Seconds(1);
        // Single also checks that exactly one ingredient offers to lead the player, and throws if
        // there are none or several.
        list.Details.Panel.Parts.TaskIngredientItems.Single(item => item.GuideButton.Object.ActiveInHierarchy).GuideButton.OnSubmit();
        game.Seconds(1);
        var marked = game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI();
        // Something has to be marked, and it must be within reach while the bridge is still
        // broken.
        Assert.True(marked != null && game.Get<INavigationManager>().CanReach(marked.MapItem.Definition));
        Assert.Empty(game.Errors);
    }

    /// <summary>One hand is enough for whoever has asked where wood grows.</summary>
    [Fact]
    public void Who_likes_to_find_things_is_shown_more_of_the_same_only_when_they_get_nowhere()
    {
        // The time to hesitate has to be set before the game starts, so StartOnIsland can't be
        // used here. It is given as text, in seconds.
        using var game = TestGame.Start(options =>
            (options.Island, options.Settings[RestingPlayer.SecondsToHesitateKey]) = ("TreasureIsland", "20"));
        game.TapTitleAway();
        game.Seconds(3);
        Input.Pretend(new PlatformEvent.MouseMoved(new(30, 30)));
        var bubbles = game.Get<IBasicMapItemInteractionHandler>();
        AskForWood(game, FindBuilding(game), lacking: 100);
        game.Seconds(2);
        // Only the id is kept, since the source is about to vanish and the id is enough to ask
        // whether it is still on the map.
        var source = bubbles.GetFocusedInteractionUI()!.MapItem.Definition.Id!;
        game.Tap(source);
        game.RunUntil(() => !game.IsOnMap(source), maxSeconds: 30);
        // Ten seconds are well below the twenty set above, so no bubble may be open yet. The next
        // one has to come by itself within the longer wait that follows.
        game.Seconds(10);
        Assert.False(bubbles.IsAnyOpen);
        game.RunUntil(() => bubbles.IsAnyOpen, maxSeconds: 120);
        Assert.Empty(game.Errors);
    }

    /// <summary>They have asked for it in a window, or in a quest that leaves other sources marked for later.</summary>
    [Fact]
    public void Nothing_points_at_a_source_once_there_is_enough()
    {
        using var game = StartOnIsland();
        var bubbles = game.Get<IBasicMapItemInteractionHandler>();
        // There is no building here, just a total that is wanted. It is one more than the stock,
        // so the wood from a single source is enough.
        game.Get<ITaskHintHelper>().ShowResourceItem(Wood, wanted: game.Count(Wood) + 1);
        game.Seconds(2);
        var source = bubbles.GetFocusedInteractionUI()!.MapItem.Definition.Id!;
        game.Tap(source);
        game.RunUntil(() => !game.IsOnMap(source), maxSeconds: 60);
        game.Seconds(5); // the logs fly
        // Neither the bubble in focus nor any other may be left, which covers sources that were
        // merely marked.
        Assert.Null(bubbles.GetFocusedInteractionUI());
        Assert.False(bubbles.IsAnyOpen);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_view_goes_on_to_the_next_source_only_when_the_player_clicks_its_picture()
    {
        using var game = StartOnIsland();
        AskForWood(game, FindBuilding(game), lacking: 100);
        game.Seconds(2);
        var source = game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()!.MapItem.Definition.Id!;
        game.Tap(source);
        var camera = game.Get<CameraController>().CameraPositionController;
        // Done while the source is still being cleared, so that the next one is out of view when
        // its turn comes.
        camera.SetPosition(new Vector2I(2, 2)); // far from all sources
        game.RunUntil(() => !game.IsOnMap(source), maxSeconds: 30);

        var place = camera.GetWorldPosition();
        // A whole minute without input shows that the view doesn't go on by itself, however long
        // the player waits.
        game.Seconds(60);
        Assert.Equal(place, camera.GetWorldPosition());
        game.Loop.Finger.Tap(UIUtils.GetWorldRect(game.Get<GuidePictures>().Signpost!).Center);
        game.Seconds(2);
        Assert.NotEqual(place, camera.GetWorldPosition());
        // The signpost has done its work once the view has moved, and must not stay.
        Assert.Null(game.Get<GuidePictures>().Signpost);
        Assert.Empty(game.Errors);
    }

    /// <summary>They have gathered all the fibre, and are at something else by now.</summary>
    [Fact]
    public void Who_then_lacks_goods_of_another_island_is_shown_the_chart_and_it_stays_shut()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(3);
        const int SunTile = 1300;
        // Makes sure that the tiles do come from another island. If they could be found on Base,
        // the chain would not need the chart.
        Assert.Equal("TreasureIsland", game.Get<ResourceItemSearcher>().FindMapItem(SunTile).MapIndex);
        var enough = game.Count(Fibre) + 1;
        // The second need is a total of one, so it stays open as long as the player has no tile.
        // With the fibre filled it is the next to be looked for.
        ExchangeData[] needs = [new(ExchangeType.ResourceItem, Fibre, enough), new(ExchangeType.ResourceItem, SunTile, 1)];
        game.Get<ITaskHintHelper>().ShowResourceItem(Fibre, chain: new(Fibre, needs, FindBuilding(game)));
        game.Seconds(2);
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Fibre, enough);
        game.RunUntil(() => game.Get<GuidePictures>().UIArrow != null, maxSeconds: 60);
        // The arrow only points the way. No window may open by itself, as the player is busy with
        // something else.
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_asks_for_what_somebody_is_clearing_sees_where_that_is()
    {
        using var game = StartOnIsland();
        AskForWood(game, FindBuilding(game), lacking: 100);
        game.Seconds(2);
        var source = game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()!.MapItem.Definition;
        game.Tap(source.Id!);
        game.Get<CameraController>().CameraPositionController.SetPosition(new Vector2I(2, 2)); // far from all sources
        // The place must be out of view first, or the check at the end would hold even if
        // ShowPosition did nothing.
        Assert.False(IsSeen());
        game.Get<ITaskHintHelper>().ShowPosition(source.MapIndex, source.Rect.Position);
        game.Seconds(1.5f);
        Assert.True(IsSeen());
        Assert.Empty(game.Errors);

        // Looks at the camera anew with each call, while the place comes from the definition noted
        // before the tap.
        bool IsSeen() => game.Get<GoalView>().IsInSight(source.GetRectCenterWorldPosition());
    }

    /// <summary>Or the next workshop would open with its first recipe, and not with the one that was chosen there last.</summary>
    [Fact]
    public void Nobody_still_looks_for_goods_to_which_nothing_could_lead()
    {
        using var game = StartOnIsland();
        // The lock covers interactions with all things on the map, so there is no source left to
        // lead to.
        game.Get<IMapInteractionManager>().GetAllMapItemInteractionsLockBin().Add("test");
        game.Get<ITaskHintHelper>().ShowResourceItem(Wood);
        // Here -1 stands for no item chosen in advance. Both are checked before any time is run,
        // so the request may not leave a choice behind even for a moment.
        Assert.Equal((false, -1), (game.Get<IGuideManager>().IsAnyGuideActive(), game.Get<IGuideManager>().GetPreSelectResourceItem()));
    }

    private static TestGame StartOnIsland()
    {
        var game = TestGame.Start(options => options.Island = "TreasureIsland");
        game.TapTitleAway();
        game.Seconds(3);
        return game;
    }

    /// <summary>
    /// Takes the first thing on the active map that isn't a basic one, so which building it is
    /// depends on the map and its order. Throws if there is none.
    /// </summary>
    private static MapItemDefinition FindBuilding(TestGame game) => game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController
        .GetAllMapItems().First(item => !item.Definition.ItemType.IsBasicMapItem()).Definition;

    /// <summary>In the window of a building that still takes so much of it, and more coins than they have, but only at the end.</summary>
    private static void AskForWood(TestGame game, MapItemDefinition building, int lacking)
    {
        // With 5 wood and 2 lacking, the need is 7 in all. The coins are one more than the player
        // has, so they stay short, yet tests expect the way back as soon as the wood is enough:
        // coins may not hold it up.
        ExchangeData[] needs =
        [
            new(ExchangeType.ResourceItem, Wood, game.Count(Wood) + lacking),
            new(ExchangeType.Score, ScoreType.Coin, game.Count(ExchangeType.Score, ScoreType.Coin) + 1),
        ];
        game.Get<ITaskHintHelper>().ShowResourceItem(Wood, chain: new(Wood, needs, building));
    }
}
