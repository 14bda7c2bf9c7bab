/*
 * Checks what is marked or in sight on the island when the player opens a quest's panel in the
 * list. Each test jumps to a quest as staff, taps the title away and lets the Beachcomber listen
 * to the story, so that no scene is in the way. It then closes the panel that is open, submits the
 * quest's button and waits, before it reads the marked items from GuidePictures or compares a
 * place with the camera or the panel.
 */
using System.Text.Json.Nodes;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Quests;

public sealed class MarkedGoalTests
{
    /// <summary>One quest wants a fallen pine sawn up, the other one goats, which are bought where they live.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)] // nothing on this island has to do with it
    public void Only_what_the_open_panel_is_about_stays_marked(bool isJourney)
    {
        const int Bay = 2010;
        const int Goats = 2008;
        // Only the journey case changes the content. With null the quest keeps its own tasks.
        using var game = TestGame.Start(options => (options.IsStaff, options.Content) = (true, isJourney ? LeadAway : null));
        game.JumpTo(Goats);
        game.TapTitleAway();
        var (list, bubbles) = (game.Get<StoryQuestsArea>(), game.Get<IBasicMapItemInteractionHandler>());
        new Beachcomber(game).ListenToStory();
        game.Seconds(5);
        list.HideDetails();
        Input.Pretend(new PlatformEvent.MouseMoved(new(1000, 400)));
        game.Seconds(1);
        list.GetQuestAreaItem(Bay)!.Button.OnSubmit();
        game.Seconds(2);
        // The first quest must really have opened something at its place, or finding nothing there
        // later would prove nothing.
        Assert.NotNull(bubbles.GetFocusedInteractionUI());
        list.GetQuestAreaItem(Goats)!.Button.OnSubmit();
        game.Seconds(2);
        var marked = new List<MapItem>();
        game.Get<GuidePictures>().AddMarkedItems(marked);
        // SingleOrDefault gives null for an empty list and throws for two items, so a mark left
        // over from the first quest fails the test as well.
        Assert.Equal((null, isJourney ? null : "Cowshed"),
            (bubbles.GetFocusedInteractionUI(), marked.SingleOrDefault()?.Definition.ItemSubType));
        Assert.Empty(game.Errors);

        static void LeadAway(TestContent content) => content.ChangeTable("StoryQuests", table =>
        {
            // Single breaks off unless exactly one quest has this number. All its tasks are then
            // replaced by one journey to another island.
            var quest = table["StoryQuests"]!.AsArray().Single(quest => (int)quest!["QuestId"]! == Goats)!;
            quest["Tasks"] = JsonNode.Parse(
                """[{"TaskId":1,"Type":"GoToExpedition","Target":1,"TaskParameters":{"KeyList":["MapIndex"],"ValueList":["BramsDen"]}}]""");
        });
    }

    /// <summary>Their tasks name no kind of things on the island, only what is done there.</summary>
    [Theory]
    [InlineData(37, "FishingCabin")]
    [InlineData(2035, "Flower")]
    [InlineData(2252, "NetLoft")]
    [InlineData(2020, "Lighthouse", true)]
    [InlineData(2033, "WishingWell", true)]
    public void The_panel_of_a_quest_shows_the_house_where_it_is_done(int quest, string house, bool isMended = false)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        // Here the house is a ruin at first. It is repaired and the first task moved on by 1, so
        // that the panel is about what is done in the house afterwards.
        if (isMended)
        {
            var ruin = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
                .Single(item => item.Definition.ItemSubType == house).Definition;
            game.Get<IRestorationManager>().AutoCompleteRestoration(ruin.MapIndex, ruin);
            game.Get<IStoryQuestManager>().GetStoryQuestModel(quest)!.TaskModels[0].AddProgress(1);
            game.Seconds(5);
        }

        var list = game.Get<StoryQuestsArea>();
        list.HideDetails();
        // Marks left from the story or the jump are cleared, so what is found below comes from the
        // button.
        game.Get<IGuideManager>().ResetGuide();
        Input.Pretend(new PlatformEvent.MouseMoved(new(1000, 400)));
        game.Seconds(1);
        list.GetQuestAreaItem(quest)!.Button.OnSubmit();
        game.Seconds(2);
        var marked = new List<MapItem>();
        game.Get<GuidePictures>().AddMarkedItems(marked);
        Assert.Equal(house, marked.SingleOrDefault()?.Definition.ItemSubType);
        // A mark alone isn't enough: the camera must also have the house in view. The check above
        // ensures that there is a first item.
        Assert.True(game.Get<GoalView>().IsInSight(marked[0].GetRectCenterWorldPosition()));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_panel_of_a_quest_in_the_fog_leaves_free_what_is_to_be_cleared_first()
    {
        const int Cough = 3306;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(Cough);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        var list = game.Get<StoryQuestsArea>();
        // The way to the quest isn't known at once. Its first item is what has to be cleared
        // before the rest.
        game.RunUntil(() => game.Get<GuidePath>().GetPathFirstItem() != null);
        list.HideDetails();
        var first = game.Get<GuidePath>().GetPathFirstItem()!;
        // The camera is put on that item before the panel opens, so the panel has to deal with an
        // item that was in the middle of the view.
        game.Get<ICameraController>().SetPositionAndZoom(first.Definition.Rect.Position, 0.5f);
        game.Seconds(1);
        list.GetQuestAreaItem(Cough)!.Button.OnSubmit();
        game.Seconds(2);
        var place = Camera.Main!.WorldToScreen(first.GetRectCenterWorldPosition());
        // The panel covers the screen from the left up to EndOfPanel. If it reaches to 600, an
        // item at 640 is free and one at 590 is hidden.
        Assert.True(place.X > list.EndOfPanel, $"{first.Definition.Id} lies at {place}, and the panel reaches to {list.EndOfPanel}");
        Assert.Empty(game.Errors);
    }
}
