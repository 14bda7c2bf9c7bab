/*
 * Checks where a player who lacks some goods is led: to a workshop, a rewarding quest, a ruin, a
 * building out of view or another island. Some tests jump to a point of the full story and watch
 * guides, popups and the camera. Others build a small island or change the tables, then ask the
 * searchers directly. In those the answer is mostly asked twice, before and after the event that
 * should change it.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Quests;

public sealed class GoodsHintTests
{
    private const int Wood = 30, Rope = 1110;
    /// <summary>
    /// Names both the island that is built for the test and the answer expected when its own pine
    /// can be reached.
    /// </summary>
    private const string Index = "TreasureIsland";

    [Fact]
    public void Whoever_is_busy_elsewhere_is_shown_that_a_workshop_has_made_what_a_quest_wants()
    {
        const int basket = 4520;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2022);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        var (production, guides) = (game.Get<IProductionManager>(), game.Get<IGuideManager>());
        // Single throws unless there is exactly one sawmill on the map, so a changed map fails
        // here and not in a later check.
        var workshop = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Single(item => item.GetTypeTuple() == new MapItemTypeTuple(MapItemType.ProductionBuilding, "Sawmill")).Definition;
        game.Get<ICameraController>().SetPositionAndZoom(new(9, 88), 0.2f);
        production.InitializeProductionModel(workshop);
        var slot = production.GetSlots(workshop)[0];
        slot.Begin(basket, 3, 0, isMultiplied: false);
        Work(seconds: 3);
        // Takes away any guide left from the start of the story. One that shows three seconds
        // later would then have been called while the work still runs, and there must be none.
        guides.ResetGuide();
        Work(seconds: 3);
        Assert.False(guides.IsAnyGuideActive());

        game.Get<HintChain>().IsFollowed = true; // they have asked for the way to something else
        // The state is set and the signal fired by hand, so the test needn't wait for the
        // production time. Both are needed: the slot holds the result, the signal announces it.
        slot.State = ProductionSlotState.Complete;
        game.Get<SignalBus>().Fire(new ProductionCompletedSignal(workshop, slot));
        Work(seconds: 3);
        Assert.False(guides.IsAnyGuideActive());
        game.Get<HintChain>().IsFollowed = false;
        // The second product comes when nothing else is followed any more. The guide must appear
        // although this one is unwanted, so the news of the first was put off and not lost.
        var next = new ProductionSlotModel(1);
        next.Begin(basket + 1, 1, 1, isMultiplied: false);
        game.Get<SignalBus>().Fire(new ProductionCompletedSignal(workshop, next)); // no quest waits for that
        Work(seconds: 3);
        Assert.True(guides.IsAnyGuideActive());

        void Work(int seconds)
        {
            for (var i = 0; i < seconds; i++)
            {
                // Noted every second, so that the player counts as busy and no hint meant for a
                // resting one is mistaken for the workshop's. Popups are closed for the same
                // reason: they could stand in the way of a guide.
                game.Get<RestingPlayer>().NoteProgress();
                game.Get<PopupManager>().HideActivePopups();
                game.Seconds(1);
            }
        }
    }

    /// <summary>Wood, and not the score that happens to have the same number.</summary>
    [Fact]
    public void Goods_that_only_a_quest_gives_are_looked_for_there_until_it_is_done()
    {
        using var game = new QuestGame();
        var (quest, searcher) = (game.Quests.GetStoryQuestInfo(QuestGame.Pines)!, game.Get<QuestRequirementSearcher>());
        // The table has only the number 30 as its key, without the kind of goods. The searcher
        // must therefore compare the kind itself: score 30 finds nothing, resource item 30 finds
        // the quest.
        game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions.RewardTypesOfQuests[Wood] = [quest];
        Assert.False(searcher.TryHintRewardingQuest(ExchangeType.Score, Wood));
        Assert.True(searcher.TryHintRewardingQuest(ExchangeType.ResourceItem, Wood));
        // Finishes the quest. Its reward is then spent, and the same question must be answered
        // with no.
        game.ReportPine(2);
        Assert.False(searcher.TryHintRewardingQuest(ExchangeType.ResourceItem, Wood));
    }

    /// <summary>The window of a building takes the view back when it closes, and with it whatever could be seen beside it.</summary>
    [Fact]
    public void Whoever_looks_for_feed_in_a_window_beside_the_mill_is_led_to_the_mill()
    {
        const int feed = 160;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2020);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        var camera = game.Get<ICameraController>();
        var mill = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Single(item => item.GetTypeTuple() == new MapItemTypeTuple(MapItemType.ProductionBuilding, "Watermill"));
        camera.SetPositionAndZoom(new(9, 88), 0.2f);
        game.Seconds(1);
        // Noted while the mill is out of sight, as the next line proves. Going back to this view
        // later takes the mill out of the picture again.
        var before = camera.NoteView();
        Assert.False(IsSeen());

        camera.SetPositionAndZoom(mill.Definition.Rect.Position, 0.2f);
        game.Seconds(1);
        Assert.True(IsSeen());
        // No time passes between the return and the request, so the mill may still be in sight
        // when the hint is asked for. A hint that trusted this and left the camera alone would end
        // at the old view, and the last check would fail.
        camera.ReturnTo(before);
        game.Get<ITaskHintHelper>().ShowResourceItem(feed);
        game.Seconds(3);
        Assert.True(IsSeen());

        bool IsSeen() => game.Get<GoalView>().IsInSight(mill.GetRectCenterWorldPosition());
    }

    /// <summary>Of all that lies about, grows, or is made: the player is led there, or to the quest that opens it.</summary>
    [Theory]
    [InlineData(25)]
    [InlineData(2020)]
    [InlineData(2047)]
    public void Whoever_looks_for_goods_is_led_to_where_they_come_from(int quest)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        // Goods without a hint are collected in lost, so one run names them all and doesn't stop
        // at the first.
        var (popups, bubbles, lost) = (game.Get<PopupManager>(), game.Get<IBasicMapItemInteractionHandler>(), new List<int>());
        foreach (var goods in game.Get<ResourceItemManager>().GetAllResourceItemInfos().Where(info =>
            info.Category is ResourceItemCategory.Raw or ResourceItemCategory.Farm or ResourceItemCategory.Crafted).Select(row => row.Type))
        {
            // The guide and bubbles of the previous goods are cleared first, or they would pass
            // for the hint of these. The stock is set to 0 so that the goods are really lacking.
            game.Get<IGuideManager>().ResetGuide();
            bubbles.ClearAll();
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, goods, 0);
            game.Get<ITaskHintHelper>().ShowResourceItem(goods);
            // Waits up to two seconds, 20 steps of 0.1, and stops as soon as something shows.
            for (var i = 0; i < 20 && !IsLed(); i++) game.Seconds(0.1f);
            if (!IsLed()) lost.Add(goods);
            // The queue is emptied before the open popup is closed, or the next one waiting would
            // open in its place.
            popups.ClearQueue();
            if (!popups.IsAnyPopupOpen()) continue;
            popups.HideActivePopups();
            game.RunUntil(() => !popups.IsAnyPopupOpen());
        }

        Assert.Empty(lost);
        Assert.Empty(game.Errors);

        bool IsLed() => game.Get<GuidePictures>().IsAnyShown || bubbles.GetFocusedInteractionUI() != null || popups.IsAnyPopupOpen();
    }

    /// <summary>Trunks bar the way to the only pine of this island.</summary>
    [Theory]
    [InlineData(Wood, "Base")]
    [InlineData(Rope, Index)]
    public void Whoever_would_need_wood_to_get_to_the_wood_is_led_to_other_wood(int neededForTrunks, string wayTo)
    {
        var island = new SmallIsland(Index, 2).Square(20).With(MapItemType.Tree, "Pine", 10, 18);
        // A trunk on each x from 0 to 19 closes the whole width of the island at y 13. The pine at
        // y 18 lies behind that row.
        for (var x = 0; x < 20; x++) island.With(MapItemType.Other, "PalmTrunk", x, 13);
        using var game = TestGame.Start(options => (options.Island, options.Content) = (Index, content =>
        {
            island.AddTo(content);
            // The pine gives one wood, and each trunk costs one of neededForTrunks. If that is
            // wood too, the only pine needs what it should give, and the answer must be "Base". If
            // it is rope, the pine counts as reachable and the answer is this island.
            content.Add("collections", new()
            {
                ["MapItems"] = $$"""
                    {"MapItemInfos":[{"Type":50,"SubType":"Pine","EnergyRequirement":1,"BaseRewards":[{"t":3,"st":{{Wood}},"v":1}]},
                    {"Type":90,"SubType":"PalmTrunk","EnergyRequirement":1,"InventoryRequirement":{"t":3,"st":{{neededForTrunks}},"v":1} }]}
                    """,
            });
        }
        ));
        Assert.Equal(wayTo, game.Get<ResourceItemSearcher>().FindMapItem(Wood).MapIndex);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_ruin_gives_goods_only_until_the_step_that_brings_them_is_done()
    {
        const int stone = 170;
        using var game = new QuestGame();
        // The reward is added to the first step only, so finishing that step is enough to dry up
        // the source.
        game.Get<IBuildingInfoManager>().GetRestorableBuildingInfo("TestBridge")!.RestorationRequirements[0].Rewards
            .Add(new(ExchangeType.ResourceItem, stone, 1));
        var sources = game.Get<GoodsSources>();
        Assert.True(sources.Yields(game.Ruin, stone));
        // Four wood and two ropes are handed over first, as the step is finished with goods and
        // not for nothing.
        game.Give(Wood, 4);
        game.Give(Rope, 2);
        game.FinishStep();
        Assert.False(sources.Yields(game.Ruin, stone));
    }

    [Fact]
    public void Neither_does_one_on_whose_place_something_else_stands_later()
    {
        const int stone = 170;
        const string island = "BramsDen", barricade = "MultipleItems_Barricade_4_1";
        using var game = TestGame.Start(options => (options.Island, options.Content) = (island, content =>
        {
            // The place holds two things one after the other, first the altar and then the rock.
            // The goods come from the altar's first step alone.
            content.ChangeMap(island, map => map.MultipleItemDefinitionById[barricade].SubItemTypeTuples =
                [new(MapItemType.RestorableBuilding, "SunAltar"), new(MapItemType.Rock, "Cobbles")]);
            content.ChangeTable("RestorableBuildings", table => table["RestorableBuildings"]!.AsArray()
                .Single(ruin => (string?)ruin!["Type"] == "SunAltar")!["RestorationRequirements"]![0]!["Rewards"] =
                    JsonNode.Parse($$"""[{ "t": 3, "st": {{stone}}, "v": 1 }]"""));
        }
        ));
        var map = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!;
        var (sources, place) = (game.Get<GoodsSources>(), map.MapDefinitionsRawData.MapItemDefinitionsById[barricade]);
        Assert.True(sources.TryFindInMultiStateItem(place, stone));
        // A copy is turned into the altar, so the place in the map data keeps its own type and can
        // be asked again below. Completing the first stage of the copy must be enough for the
        // searcher to see that the place yields no more stone.
        var ruin = place.Clone();
        (ruin.ItemType, ruin.ItemSubType) = (MapItemType.RestorableBuilding, "SunAltar");
        game.Get<IRestorationManager>().AutoCompleteStages(ruin, 1);
        Assert.False(sources.TryFindInMultiStateItem(place, stone));
    }
}
