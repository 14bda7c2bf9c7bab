/*
 * Checks what the game tells a player who has come to the end of the story, mostly through the
 * signpost and its TeaserPopup: a quest still open, an island with something left to do, or only
 * that more comes soon. The signpost tests jump to a late quest and end quests from there; those
 * that read the popup use Finish to move the story on and Open to get a fresh popup for the new
 * state. One test watches when the signpost calls for attention, and another taps fog that no
 * story opens.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Teasers;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Buildings;

public sealed class TeaserTests
{
    private const int WayToLibrary = 2043;
    private const int QuestBefore = 2063;
    private const int LastQuest = 2064;
    private const int LastLevel = 26;

    [Theory]
    [InlineData("en", "\"A pot for every window\"", "What a story!", "Hidden Library")]
    [InlineData("de", "„Ein Topf pro Fenster“", "Was für eine Geschichte!", "Versteckte Bibliothek")]
    public void The_signpost_names_what_there_is_to_do_and_no_way_to_what_nobody_has_drawn(
        string language, string quest, string title, string island)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(LastQuest);
        game.Seconds(5);
        game.Get<LocalizationManager>().ChangeLanguage(language);
        while (game.Get<StoryAhead>().Open.FirstOrDefault(open => open.QuestId != LastQuest) is { } other) Finish(game, other.QuestId);
        // Finishing one quest can open another, so the loop above asks StoryAhead afresh each time
        // until only the last quest is left.
        Assert.Equal([LastQuest], game.Get<StoryAhead>().Open.Select(open => open.QuestId));
        game.Get<IExpeditionManager>().SetPlayingState("HiddenLibrary");

        var popup = Open(game);
        Assert.DoesNotContain(quest, popup.InfoText.Text);
        Assert.Contains(quest, popup.MeanwhileText.Text);
        popup.OnEscapePressed();
        game.Seconds(2);

        Finish(game, LastQuest);
        popup = Open(game);
        Assert.Equal(title, popup.Frame().Title.Text);
        Assert.Contains(island, popup.MeanwhileText.Text);
        popup.OnEscapePressed();
        game.Seconds(2);
        Assert.True(game.Get<IGuideManager>().IsAnyGuideActive());

        // Clears the guide found active after the popup was closed; otherwise the last check could
        // still find it instead of showing that no new one comes.
        game.Get<IGuideManager>().ResetGuide();
        game.Get<IMapSideQuestManager>().GetMapSideQuestsModel("HiddenLibrary")!.IsCompleted = true;
        popup = Open(game);
        Assert.DoesNotContain(island, popup.MeanwhileText.Text);
        popup.OnEscapePressed();
        game.Seconds(2);
        Assert.False(game.Get<IGuideManager>().IsAnyGuideActive());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_signpost_names_the_quest_to_which_the_player_is_led_whatever_else_ends()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(LastQuest);
        game.Seconds(5);
        var ahead = game.Get<StoryAhead>();
        // The second pass looks again after a quest of the HiddenLibrary has ended: Next must
        // still be the last quest, though another one was finished in between.
        for (var ended = 0; ended < 2; ended++)
        {
            Assert.Equal(LastQuest, ahead.Next?.QuestId);
            Assert.Contains("\"A pot for every window\"", Open(game).MeanwhileText.Text);
            Finish(game, ahead.Open.First(open => open.MapIndex == "HiddenLibrary").QuestId);
        }
    }

    [Fact]
    public void The_signpost_does_not_call_a_story_told_whose_next_quest_waits_for_a_level()
    {
        // Puts one quest out of reach at level 99, so that StoryAhead runs out of open quests
        // while part of the story is still untold. The popup then has to say "Soon" and not
        // congratulate.
        using var game = TestGame.Start(options => (options.IsStaff, options.Content) = (true, content =>
            content.ChangeTable("StoryQuests", table => table["StoryQuests"]!.AsArray()
                .Single(quest => (int)quest!["QuestId"]! == WayToLibrary)!["RequiredLevel"] = 99)));
        game.JumpTo(LastQuest);
        game.Seconds(5);
        while (game.Get<StoryAhead>().Open.FirstOrDefault() is { } open) Finish(game, open.QuestId);
        var popup = Open(game);
        Assert.Equal("Soon", popup.Frame().Title.Text);
        Assert.False(popup.MeanwhileText.Object.ActiveSelf);
    }

    [Fact]
    public void The_signpost_calls_once_the_player_may_look_and_until_they_have()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(QuestBefore);
        game.Get<LevelManager>().SetLevel(LastLevel);
        game.Seconds(5);
        var signpost = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Single(item => item.Definition.ItemType.IsTeaserInfoItem());
        Assert.False(Calls());

        var story = game.Get<StoryQuestManager>();
        story.FinishQuest(story.GetStoryQuestModel(QuestBefore)!);
        story.CheckNewQuests();
        game.Seconds(2);
        Assert.True(Calls());

        signpost.Behavivours.OfType<TeaserItemBehaviour>().Single().MapItemOnClickHandler();
        game.Seconds(2);
        // Gives the signpost a fresh occasion to call, now that it has been looked at, and it has
        // to stay silent.
        game.Get<SignalBus>().Fire(new StoryQuestActivatedSignal(story.GetStoryQuestModel(LastQuest)!));
        game.Seconds(2);
        Assert.False(Calls());

        bool Calls() => game.Get<IStationaryGuideManager>().HasStationaryGuide(signpost);
    }

    [Fact]
    public void Fog_that_no_story_opens_any_more_is_only_weather()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var camera = game.Get<ICameraController>();
        camera.SetPositionAndZoom(new(48, 62), 0.3f);
        game.Seconds(1);
        // The camera was placed over the fog before, so a tap in the middle of the screen hits it.
        game.Loop.Finger.Tap(Screen.Size / 2);
        game.Seconds(0.6f);
        Assert.Equal("Only weather. It likes it here. Nothing waits behind it.", game.Get<TooltipComponent>().Text.Text.Replace('\n', ' ').Trim());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Ends a quest without its rewards and then has the manager look for new ones, so that callers
    /// find the following quests open. The quest must exist, since its model is used without a null
    /// check.
    /// </summary>
    private static void Finish(TestGame game, int quest)
    {
        var story = game.Get<StoryQuestManager>();
        story.AutoFinishQuest(story.GetStoryQuestModel(quest)!, giveRewards: false);
        story.CheckNewQuests();
        game.Seconds(1);
    }

    /// <summary>
    /// Hides open popups first, so that the one fetched at the end is the one just shown, with
    /// texts for the current state. It stays open: a caller who wants to see what follows its
    /// closing must close it.
    /// </summary>
    private static TeaserPopup Open(TestGame game)
    {
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(2);
        game.Get<PopupManager>().Show<TeaserPopup>();
        game.Seconds(2);
        return game.Get<PopupManager>().GetActivePopup<TeaserPopup>()!;
    }
}
