/*
 * Checks when the arrow that guides a player to the next step starts by itself and when it must
 * hold back. One test runs the small island of QuestGame with two seconds of hesitation, the other
 * jumps into the game's own story. Both act through signals and services, let game time pass and
 * then look at what is shown.
 */
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Quests;

/// <summary>What the player is shown unasked.</summary>
public sealed class NextStepTests
{
    [Fact]
    public void Whoever_has_cleared_one_pine_is_shown_the_next_once()
    {
        using var game = new QuestGame(secondsToHesitate: "2");
        game.TapTitleAway();
        game.RunUntil(() => game.Get<QuestLists>().Shows(QuestGame.Pines));
        var begun = 0;
        // Subscribed once the first quest is on show, so that guides started earlier don't count.
        game.Get<SignalBus>().Subscribe<GuideStartedSignal>(() => begun++);
        var pine = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemType == MapItemType.Tree);
        // Sixty seconds are thirty times the hesitation, so a guide that started again and again
        // would be counted more than once.
        game.Get<SignalBus>().Fire(new MapItemRemoveProcessEndedSignal(pine, null, IsCompletelyRemoved: true));
        game.Seconds(60);
        Assert.Equal(1, begun);
        Assert.Empty(game.Errors);
    }

    /// <summary>A finger that rests tells nothing: they may still be looking for the button to which the arrow points.</summary>
    [Fact]
    public void The_way_that_somebody_has_asked_for_stays_until_they_touch_something()
    {
        const int Wheat = 80;
        const int Pears = 3003;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(Pears);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        game.Get<ITaskHintHelper>().ShowResourceItem(Wheat);
        game.Seconds(20);
        Assert.Equal("Base", game.Get<GuideManager>().GetPreSelectMapIndex());
        Assert.NotNull(game.Get<GuidePictures>().UIArrow);

        // With the asked-for guide gone, the same twenty seconds are enough for the pear to get
        // the focus.
        game.Get<IGuideManager>().ResetGuide();
        game.Seconds(20);
        Assert.Equal("GoldenPear", game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()?.MapItem.Definition.ItemSubType);
        Assert.Empty(game.Errors);
    }
}
