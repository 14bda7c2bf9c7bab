/*
 * Plays the lessons about mending ruins on a running game, most often with quests that the tests
 * add to the StoryQuests table. Content has to be changed in the start options, since the game
 * reads it from there; then the title is tapped away, ruins are revealed, goods are set, and Open
 * lets the quest begin. Where the tutorial manager starts the lesson, Learn or a loop around
 * Pupil.TryFollow plays it; where the test makes the lesson object itself, Take injects and runs
 * it. StartBeforeJetty prepares the shared scene of a jetty behind rubble.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tests.Buildings;
using BrindleCove.Game.Tutorial.Lessons.Home;
using BrindleCove.Game.Tutorial.Lessons.Later;
using BrindleCove.Support.LongPlay;
using static BrindleCove.Game.Tests.Tutorial.StoryLesson;

namespace BrindleCove.Game.Tests.Tutorial;

public class RestorationLessonTests
{
    /// <summary>
    /// The rows play the same two tasks at the same jetty. Only the quest id differs, and with it
    /// the lesson that Learn expects to begin.
    /// </summary>
    [Theory]
    [InlineData(3, "CrocodileRestorationTutorial")]
    [InlineData(7, "MonkeyStatueRestorationTutorial")]
    [InlineData(8, "LeverRestorationTutorial")]
    public void Whoever_follows_the_hand_clears_what_is_asked_for_and_mends_a_ruin(int quest, string lesson)
    {
        using var game = StartBeforeJetty(quest, LastLevelOfHands);
        Learn(game, quest, lesson);
    }

    [Fact]
    public void Whoever_has_played_for_some_levels_finds_a_ruin_without_a_lesson()
    {
        // Level 8 with quest 3, which at level 7 brings the crocodile's lesson in the first row
        // above. The level is thus the one thing that can keep the lesson away.
        using var game = StartBeforeJetty(quest: 3, LastLevelOfHands + 1);
        Open(game, 3);
        // That something doesn't come can only be shown by waiting. Sixty seconds is twice what
        // Learn allows for a lesson to begin.
        game.Seconds(60);
        Assert.Null(Current(game));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_has_a_mouse_is_helped_with_the_rubble_and_finds_the_ruin_behind_it_themselves()
    {
        using var game = StartBeforeJetty(quest: 3, LastLevelOfHands, secondsToHesitate: 10);
        // The move is reported before the quest opens, so that the game knows of the mouse by the
        // time the lesson is due.
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(new(600, 300)));
        Open(game, 3);
        // The limit is 90 seconds instead of the usual 30, because the ten seconds of hesitation
        // have to pass first.
        game.RunUntil(() => Current(game) == nameof(CrocodileRestorationTutorial), maxSeconds: 90, "the lesson begins");
        // Task 0 is the rubble and task 1 the jetty, in the order in which StartBeforeJetty writes
        // them.
        var (rubble, pupil) = (game.Get<IStoryQuestManager>().GetStoryQuestModel(3)!.TaskModels[0], new Pupil(game));
        // Ten looks of 1.5 seconds give the pupil at most 15 seconds. The loop stops as soon as
        // the rubble is gone, so that the pupil doesn't go on to the jetty.
        for (var looks = 0; looks < 10 && !rubble.IsProgressComplete(); looks++)
        {
            game.Seconds(1.5f);
            pupil.TryFollow();
        }

        // The loop also ends when its looks run out, so success has to be checked here.
        Assert.True(rubble.IsProgressComplete());
        game.Seconds(10);
        // The jetty is still a ruin now, so a lesson that went on to the second task would be
        // found here.
        Assert.Null(Current(game));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// These quests come from the game's own table, as the test changes no content but the fog.
    /// Neither row names anything for the last parameter, so it arrives as an empty array.
    /// </summary>
    [Theory]
    [InlineData(2002, "CrocodileRestorationTutorial", "RestorableBuilding_StoneStairs_1_1")]
    [InlineData(2005, "LeverRestorationTutorial", "RestorableBuilding_Jetty_1_1")]
    public void Whoever_holds_all_that_a_ruin_needs_and_does_nothing_is_led_to_it(int quest, string lesson, string ruin,
        params string[] before)
    {
        using var game = TestGame.Start(
            options => (options.Island, options.Level, options.Content) = ("Base", LastLevelOfHands, content => content.LiftFog("Base")));
        game.TapTitleAway();
        game.Reveal(ruin, before);
        var bag = game.Get<InventoryManager>();
        // The goods are taken away before the quest opens. Otherwise the lesson could begin at
        // once, and the check for its absence would mean nothing.
        foreach (var goods in (int[])[10, 30, 60, 1100, 1110, 1120]) bag.SetValue(ExchangeType.ResourceItem, goods, 0);
        Open(game, quest);
        var listener = new Beachcomber(game);
        // The story is listened to once a second for 20 seconds, so that its talk doesn't stand in
        // the way of a lesson and hide the reason why none begins.
        for (var looks = 0; looks < 20; looks++)
        {
            game.Seconds(1);
            listener.ListenToStory();
        }

        // Another lesson may well be running here, so the test asks only that it isn't this one.
        Assert.NotEqual(lesson, Current(game));

        // The same six goods go from 0 to 50. Nothing is tapped between this and the start of the
        // lesson, so the goods and coins alone must bring it on.
        foreach (var goods in (int[])[10, 30, 60, 1100, 1110, 1120]) bag.SetValue(ExchangeType.ResourceItem, goods, 50);
        bag.SetValue(ExchangeType.Score, ScoreType.Coin, 500);
        game.RunUntil(() => Current(game) == lesson, maxSeconds: 30, "the lesson begins");
        var (map, pupil) = (game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController, new Pupil(game));
        // The restoration manager is asked by definition, not by id, so the ruin is looked up
        // among the items of the active map.
        var place = map.GetAllMapItems().First(item => item.Definition.Id == ruin).Definition;
        // Forty looks of 1.5 seconds make a minute at most. The ruin's own state ends the loop,
        // not that of the lesson.
        for (var looks = 0; looks < 40 && !game.Get<IRestorationManager>().IsRestorationFinished(place); looks++)
        {
            game.Seconds(1.5f);
            pupil.TryFollow();
        }

        Assert.True(game.Get<IRestorationManager>().IsRestorationFinished(place));
        // The ruin can be finished while the lesson is still on its last step, so its end is
        // awaited separately.
        game.RunUntil(() => Current(game) != lesson, maxSeconds: 30, "the lesson lets go");
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_market_in_ruins_can_be_mended_without_any_goods()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", content =>
        {
            content.LiftFog("Base");
            // Gives the market two stages, the first of them in ruins, so that there is something
            // to mend.
            content.AddRow("generated-map-items", new("MerchantBuilding-Merchant", BundleRowKind.Template)
            {
                Use = "MapItem.Restorable",
                Arguments = new() { ["stages"] = JsonSerializer.SerializeToElement((string[])["jetty-0", "jetty"]) },
            });
            // The price is 7 of item 30, and the player's stock of item 30 is set to 0 below.
            // Mending can therefore succeed only if the lesson helps out.
            content.ChangeTable("MerchantBuildings", table => table["MerchantBuildings"]![0]!["RestorationRequirements"] =
                JsonNode.Parse("""[{"Ingredients":[{"t":3,"st":30,"v":7}],"RestoreButtonTranslationKey":"restore.mend"}]"""));
            // Adds quest 16 with one task, the mending of this very market. Its three values stand
            // in the order of the three keys, so a change to one list needs the same change to the
            // other.
            content.ChangeTable("StoryQuests", table => table["StoryQuests"]!.AsArray().Add(JsonNode.Parse("""
                {"QuestId":16,"MapIndex":"Base","TranslationKey":"quest.15","ThumbnailName":"Quest_Merchant","Rewards":[{"t":2,"st":1,"v":5}],"Tasks":[{"TaskId":1,
                "Type":"RestoreMapItem","Target":1,"ThumbnailName":"Task_Merchant","TaskParameters":{"KeyList":["MapIndex","MapItemType","MapItemSubType"],"ValueList":["Base","MerchantBuilding","Merchant"]}}]}
                """)));
        }
        ));
        game.TapTitleAway();
        game.Reveal("MerchantBuilding_Merchant_1_1");
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, 30, 0);
        Open(game, 16);
        game.Seconds(3);
        // No installed lesson belongs to quest 16, so none can get in the way of the one that is
        // made by hand below.
        Assert.False(game.Get<ITutorialManager>().IsAnyTutorialStepRelatedToQuestId(16));
        game.Get<ICameraController>().CameraZoomController.SetNormalizedZoom(0); // from afar a gift beside it covers the market

        var lesson = new MerchantRestoreTutorial();
        Take(game, lesson);
        Assert.True(game.Get<IStoryQuestManager>().IsFinished(16));
        // Take waited until CanActivate was true, so a false now shows that finishing the quest
        // has put an end to the lesson.
        Assert.False(lesson.CanActivate());
    }

    /// <summary>Our story asks for neither yet.</summary>
    [Fact]
    public void A_story_with_an_altar_and_goats_finds_its_lessons()
    {
        // The four quests form a chain through RequiredQuestIds: 9 follows 12, 32 follows 9, 63
        // follows 32, and 40 follows 63.
        using var game = new TradeGame(content => content.ChangeTable("StoryQuests", table =>
        {
            AddQuest(9, 12, "RestoreMapItem", ("MapIndex", "Base"), ("MapItemType", "AnimalBuilding"), ("MapItemSubType", "Cowshed"));
            AddQuest(32, 9, "BuyAnimal", ("AnimalType", "Goat"));
            AddQuest(63, 32, "FeedAnimal", ("ResourceItemType", "160"));
            AddQuest(40, 63, "CollectResourceItem", ("ResourceItemType", "150"));

            // Writes a quest with one task into the table that the lambda was given. Both lists
            // are made from the same pairs and so stay in step: for quest 32 the keys are
            // [AnimalType] and the values [Goat].
            void AddQuest(int id, int after, string task, params (string Key, string Value)[] parameters) =>
                table["StoryQuests"]!.AsArray().Add(new JsonObject
                {
                    ["QuestId"] = id,
                    ["MapIndex"] = "Base",
                    ["TranslationKey"] = "quest.21",
                    ["ThumbnailName"] = "Quest_Poultry",
                    ["RequiredQuestIds"] = new JsonArray(after),
                    ["Tasks"] = new JsonArray(new JsonObject
                    {
                        ["TaskId"] = 1,
                        ["Type"] = task,
                        ["Target"] = 1,
                        ["ThumbnailName"] = "Task_Poultry",
                        ["TaskParameters"] = new JsonObject
                        {
                            ["KeyList"] = new JsonArray([.. parameters.Select(parameter => (JsonNode)parameter.Key)]),
                            ["ValueList"] = new JsonArray([.. parameters.Select(parameter => (JsonNode)parameter.Value)]),
                        },
                    }),
                });
        }), level: LastLevelOfHands);
        foreach (var goods in game.Get<ResourceItemManager>().GetAllResourceItemInfos()) game.Set(ExchangeType.ResourceItem, goods.Type, 2);
        // Has to come after the loop above, which would bring these goods back down to 2.
        foreach (var goods in (int[])[10, 80, 160]) game.Set(ExchangeType.ResourceItem, goods, 8);
        var story = game.Get<IStoryQuestManager>();
        Open(game.Whole, 9);
        Take(game.Whole, new AltarRestorationTutorial());
        Assert.True(story.IsFinished(9));
        Open(game.Whole, 32);
        // Quests 32, 63 and 40 are still to be done, and four rounds leave one to spare. Each
        // round takes a new lesson object, since one run of Take plays a lesson from its start to
        // its end.
        for (var lessons = 0; lessons < 4 && !story.IsFinished(40); lessons++)
        {
            Take(game.Whole, new SpecialFeedTutorial());
            game.Get<PopupManager>().HideActivePopups(); // there is more to do at the shed, so it stays open
        }

        // Quest 40 stands at the end of the chain, so its end speaks for 63 and 32 as well.
        Assert.True(story.IsFinished(40));
    }

    /// <summary>The quest asks for rubble to be cleared, and then for the jetty. The player holds all that it needs.</summary>
    private static TestGame StartBeforeJetty(int quest, int level, int secondsToHesitate = 0)
    {
        // Returns the running game, which the caller has to dispose of. The quest is in the table
        // but not yet opened; that is left to Open.
        var game = TestGame.Start(options =>
        {
            (options.Island, options.Level) = ("Base", level);
            // Settings are text, so 10 is stored as "10". Without the argument it is "0", and the
            // hand needn't wait for the player to hesitate.
            options.Settings[RestingPlayer.SecondsToHesitateKey] = $"{secondsToHesitate}";
            options.Content = content =>
            {
                content.LiftFog("Base");
                // With two dollar signs only doubled braces insert a value, so JSON can keep its
                // single ones. Closing braces that meet are kept apart by a space, because two in
                // a row would be read as the end of an insertion and not compile.
                content.ChangeTable("StoryQuests", table => table["StoryQuests"]!.AsArray().Add(JsonNode.Parse($$"""
                    {"QuestId":{{quest}},"MapIndex":"Base","TranslationKey":"quest.2005","ThumbnailName":"Quest_Jetty","Tasks":[
                    {"TaskId":1,"Type":"ClearMapItem","Target":1,"ThumbnailName":"Task_Rubble","TaskParameters":{"KeyList":["MapItemType","MapItemSubType"],"ValueList":["Rock","Rubble"]} },
                    {"TaskId":2,"Type":"RestoreMapItem","Target":1,"ThumbnailName":"Task_Jetty","TaskParameters":{"KeyList":["MapIndex","MapItemType","MapItemSubType"],"ValueList":["Base","RestorableBuilding","Jetty"]} }]}
                    """)));
            };
        });
        game.TapTitleAway();
        // The first name is the place to reveal, the second the rubble that lies before it and is
        // the quest's first task.
        game.Reveal("RestorableBuilding_Jetty_1_1", "Rock_Rubble_1_1");
        foreach (var goods in (int[])[10, 30]) game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, goods, 50);
        return game;
    }
}
