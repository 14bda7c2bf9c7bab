/*
 * Checks when a player who asks for a quest is led to it by an arrow, and when that arrow must
 * stay away. Ask sends the request through HintPreviousQuest, and IsLedTo tells whether a guide to
 * the quest is active. A request can wait until its quest enters the list, or come back after a
 * scene, but it lapses once it has been followed or the player has asked for something else. The
 * last test covers the words given when there is no earlier quest to point to.
 */
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Quests;

/// <summary>The arrow beside a quest, for whoever has asked what comes first.</summary>
public sealed class QuestLeadTests
{
    private const string Island = "TreasureIsland";
    /// <summary>
    /// Long enough that the guide for players who hesitate doesn't mix with the one asked for. The
    /// same text also names the lock on the scene queue.
    /// </summary>
    private const string Patient = "60";

    [Fact]
    public void Whoever_asks_twice_for_a_quest_that_is_yet_to_come_is_led_there_once()
    {
        using var game = new QuestGame(secondsToHesitate: Patient);
        game.TapTitleAway();
        // Meets the first quest's whole target, so the bridge comes next but isn't in the list
        // yet.
        game.ReportPine(2);
        AskTwice(game, QuestGame.Bridge);
        Assert.Null(game.List.GetQuestAreaItem(QuestGame.Bridge));
        game.RunUntil(() => IsLedTo(game, QuestGame.Bridge));
        game.Seconds(1);
        FollowArrow(game);
        Assert.False(IsLedTo(game, QuestGame.Bridge));
        Assert.Empty(game.Errors);
    }

    /// <summary>The scene takes the arrow away.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_asks_before_a_scene_is_led_there_after_it_unless_they_have_been_there(bool hasFollowed)
    {
        var scene = SmallStory.Scene(["Wait", "Duration", "2"]);
        using var game = new QuestGame(scene: scene, secondsToHesitate: Patient);
        game.TapTitleAway();
        game.RunUntil(() => game.Get<QuestLists>().Shows(QuestGame.Pines));
        var queue = game.Get<CutscenePlayQueue>();
        // Locked before the scene is queued, so the scene waits while the player asks and, in one
        // case, follows the arrow.
        queue.PlayLockBin.Add(Patient);
        queue.EnqueueWanted(scene.Name, Island);
        AskTwice(game, QuestGame.Pines);
        game.Seconds(1);
        Assert.True(IsLedTo(game, QuestGame.Pines));
        if (hasFollowed) FollowArrow(game);
        Assert.Equal(!hasFollowed, IsLedTo(game, QuestGame.Pines));

        queue.PlayLockBin.Remove(Patient);
        // Waits for the start first, so that the next check falls within the scene.
        game.RunUntil(queue.IsPlaying);
        Assert.False(IsLedTo(game, QuestGame.Pines));
        game.RunUntil(() => queue.IsIdle);
        game.Seconds(1);
        Assert.Equal(!hasFollowed, IsLedTo(game, QuestGame.Pines));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_has_asked_for_something_else_by_then_is_not_led_away()
    {
        using var game = new QuestGame(secondsToHesitate: Patient);
        game.TapTitleAway();
        game.ReportPine(2);
        Ask(game, QuestGame.Bridge);
        game.Seconds(0.7f);
        Assert.Null(game.List.GetQuestAreaItem(QuestGame.Bridge));
        // Starts another guide while the bridge's quest is still on its way. The earlier request
        // must not return, even after the ruin has been touched.
        game.Get<IGuideManager>().AddMapItemGuide(game.Ruin);
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Bridge) != null);
        game.Seconds(2);
        game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(game.RuinOnMap));
        game.Seconds(1);
        Assert.False(IsLedTo(game, QuestGame.Bridge));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_quest_that_was_read_at_the_arrow_is_no_longer_new()
    {
        using var game = new QuestGame(secondsToHesitate: Patient);
        game.TapTitleAway();
        game.RunUntil(() => game.Get<QuestLists>().Shows(QuestGame.Pines));
        game.Seconds(2);
        var star = game.List.GetQuestAreaItem(QuestGame.Pines)!.Parts.NewQuestBadge.Object;
        Assert.True(star.ActiveSelf);
        game.Get<IGuideManager>().AddStoryQuestGuide(QuestGame.Pines);
        game.Seconds(1);
        FollowArrow(game);
        Assert.Equal((true, false), (game.List.Details.Panel.IsShown(), star.ActiveSelf));
        Assert.Empty(game.Errors);
    }

    private static void AskTwice(QuestGame game, int quest)
    {
        Ask(game, quest);
        game.Seconds(0.7f);
        Ask(game, quest);
    }

    private static void Ask(QuestGame game, int quest) => game.Get<IQuestRequirementSearcher>().HintPreviousQuest(quest, Island);

    private static void FollowArrow(QuestGame game)
    {
        // Invokes the button's event directly: an arrow must exist, but its place on the screen
        // doesn't matter.
        Scenes.First<UIArrowComponent>()!.Button.Clicked.Invoke();
        game.Seconds(1);
    }

    private static bool IsLedTo(QuestGame game, int quest) => game.Get<IGuideManager>().IsQuestGuideActive(quest);

    [Theory]
    [InlineData(4, "You can do that from level 5 on.")]
    [InlineData(5, "That comes later in the story.")]
    public void Whoever_asks_for_a_quest_that_waits_only_for_their_level_hears_which(int level, string expected)
    {
        using var game = new QuestGame(level: level);
        game.TapTitleAway();
        ((ISet<int>)game.Quests.GetFinishedQuestsIds()).UnionWith([QuestGame.Pines, QuestGame.Bridge]);
        // The quests before it already count as finished, so the level alone decides. Level 4 is
        // below the 5 required, and the hint says so; at level 5 no condition is left to name.
        // Null means that there is no quest to send the player to.
        Assert.Null(game.Get<IQuestRequirementSearcher>().SearchQuestRequirement(QuestGame.Later, isMapEvent: false));
        game.Seconds(0.5f);
        Assert.Equal(expected, game.Get<TooltipComponent>().Text.Text.Trim());
    }
}
