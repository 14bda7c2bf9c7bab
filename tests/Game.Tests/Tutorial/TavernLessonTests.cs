/*
 * Plays the tavern's lesson around quest 356 on a TradeGame whose buildings are mended. The tests
 * bring the kitchen into a given state through ITavernManager, show its popup, and let time pass
 * by playing on, minimising or closing the game. They then compare the tavern's model with what
 * the player sees. CheckInitial comes before a test reads the tavern's model or cooks in it
 * directly.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Buildings.Taverns.Popup;
using BrindleCove.Game.Tests.Buildings;
using BrindleCove.Game.Tutorial.Lessons.Later;
using BrindleCove.Support.LongPlay;
using static BrindleCove.Game.Tests.Tutorial.StoryLesson;

namespace BrindleCove.Game.Tests.Tutorial;

public sealed class TavernLessonTests
{
    [Fact]
    public void The_first_guest_leaves_the_player_what_they_had()
    {
        using var game = new TradeGame();
        game.MendAll();
        Open(game.Whole, 356);
        var (kitchen, taverns) = (game.Building(TradeGame.Tavern), game.Get<ITavernManager>());
        taverns.CheckInitial(kitchen.MapIndex, kitchen.Id!, kitchen.ItemSubType);
        // Each slot gets the same recipe, so it doesn't matter which order the window selects
        // first.
        foreach (var guest in taverns.GetTavernModel(kitchen.MapIndex, kitchen.Id!)!.Slots)
            guest.SetRecipe([new(ExchangeType.ResourceItem, TradeGame.Wheat, 3)]);
        game.Set(ExchangeType.ResourceItem, TradeGame.Wheat, 1);
        game.Whole.RunUntil(() => Current(game.Whole) == nameof(TavernTutorial), maxSeconds: 30, "the lesson begins");
        var window = (TavernPopup)game.Get<PopupManager>().Show(new TavernPopupData(kitchen))!;
        game.Whole.Seconds(1);
        var first = window.OpenStateView.OrdersArea.CurrentSelectedOrderItem!.SlotModel;
        // The player had 1 wheat and the guest wanted 3. Now the guest wants 2 and the player has
        // 3, so 3 - 2 = 1 is left after cooking, just what they had before.
        Assert.Equal((2, 3), (first.Recipe.Single().Value, game.Whole.Count(TradeGame.Wheat)));
    }

    /// <summary>The kitchen has closed and opened again since the first pot.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)] // the game was only minimised, and shows the kitchen
    public void Whoever_cooks_the_second_pot_on_another_day_gets_the_gift_of_the_lesson_for_it(bool hasEnded)
    {
        using var game = new TradeGame();
        game.MendAll();
        Open(game.Whole, 356);
        var (kitchen, taverns) = (game.Building(TradeGame.Tavern), game.Get<ITavernManager>());
        taverns.CheckInitial(kitchen.MapIndex, kitchen.Id!, kitchen.ItemSubType);
        // The first pot is cooked by a direct call, before the lesson has begun, so the lesson
        // meets a tavern that already has one pot behind it.
        Assert.True(taverns.CookFood(kitchen, 0, null, game.Anywhere));
        if (hasEnded)
        {
            // 86,400 seconds are one day. Here the game ends and starts again, so its title has to
            // be tapped away once more; in the other case the same game goes on with the popup
            // open.
            game.Whole.CloseFor(seconds: 86_400);
            game.Whole.TapTitleAway();
        }
        else
        {
            game.Whole.RunUntil(() => Current(game.Whole) == nameof(TavernTutorial), maxSeconds: 30, "the lesson begins");
            game.Get<PopupManager>().Show(new TavernPopupData(kitchen));
            game.Whole.Seconds(1);
            game.Whole.Minimize(86_400);
            game.Whole.Seconds(2);
        }

        // After CloseFor the manager from before belongs to a game that has ended, so it is
        // fetched again, and the model with it.
        taverns = game.Get<ITavernManager>();
        var tavern = taverns.GetTavernModel(kitchen.MapIndex, kitchen.Id!)!;
        // The new day has emptied the reward track but kept the total of 1 pot. The loop below
        // relies on that total.
        Assert.Equal((TavernState.Opened, 0, 1), (tavern.State, tavern.RewardTrackProgress, tavern.TotalCompleteCount));
        game.Whole.RunUntil(() => Current(game.Whole) == nameof(TavernTutorial), maxSeconds: 30, "the lesson begins");
        var pupil = new Pupil(game.Whole);
        // Goes on until the second pot raises the total above 1, for at most 60 looks of 1.5
        // seconds.
        for (var looks = 0; looks < 60 && tavern.TotalCompleteCount == 1; looks++)
        {
            game.Whole.Seconds(1.5f);
            if (game.Get<PopupManager>().GetActivePopup<TavernPopup>()?.OpenStateView.OrdersArea.CurrentSelectedOrderItem is { } chosen)
                Assert.Same(Pictures.Ui("card-chosen"), chosen.Ground.Sprite); // nobody asks them to choose once more
            pupil.TryFollow();
        }

        // The second pot has closed the kitchen, and opening it again costs no gems.
        Assert.Equal((TavernState.Closed, 0),
            (tavern.State, taverns.GetTavernDownTimeSkipGemAmount(kitchen.MapIndex, kitchen.Id!)));
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>Nobody is asked to open the kitchen sooner then, and the lesson isn't there when it opens.</summary>
    [Fact]
    public void Without_gem_offers_the_second_pot_brings_the_gift_of_the_lesson_too()
    {
        using var game = new TradeGame(wantsGemOffers: false);
        game.MendAll();
        Open(game.Whole, 356);
        var (kitchen, taverns) = (game.Building(TradeGame.Tavern), game.Get<ITavernManager>());
        taverns.CheckInitial(kitchen.MapIndex, kitchen.Id!, kitchen.ItemSubType);
        // The model can be kept for the whole test, because the game is only minimised and never
        // restarted.
        var tavern = taverns.GetTavernModel(kitchen.MapIndex, kitchen.Id!)!;
        Assert.True(taverns.CookFood(kitchen, 0, null, game.Anywhere));
        game.Get<PopupManager>().Show(new TavernPopupData(kitchen));
        game.Whole.Seconds(1);
        // A minute more than the time left, so that the kitchen is surely past its closing. The
        // same is done below for its rest.
        game.Whole.Minimize(taverns.GetTavernRemainingUpTime(kitchen.MapIndex, kitchen.Id!) + 60);
        Assert.Equal(TavernState.Closed, tavern.State);
        game.Whole.Minimize(taverns.GetTavernRemainingDownTime(kitchen.MapIndex, kitchen.Id!) + 60);
        Assert.Equal(TavernState.Opened, tavern.State);
        // The kitchen had just opened and its time can't have run out, so only the pot itself can
        // close it.
        Assert.True(taverns.CookFood(kitchen, 0, null, game.Anywhere));
        Assert.Equal(TavernState.Closed, tavern.State); // after its last gift
    }

    [Fact]
    public void The_chef_who_offers_to_open_again_isnt_seen_twice()
    {
        using var game = new TradeGame();
        game.MendAll();
        Open(game.Whole, 356);
        var pupil = new Pupil(game.Whole);
        // Waits for the button that offers to open sooner. While there is no closed view the
        // comparison is with null, which also counts as not yet there.
        for (var looks = 0; looks < 60
            && Scenes.First<TavernClosedStateView>()?.DownTimeSkipButton.Object.ActiveInHierarchy != true; looks++)
        {
            game.Whole.Seconds(1.5f);
            // Where no hand shows the way, Enter moves on whatever is waiting for the player.
            if (!pupil.TryFollow()) game.Whole.Press(Key.Enter);
        }

        game.Whole.Seconds(2);
        AssertChefIsSeenOnce();
    }

    [Fact]
    public void The_chef_whose_kitchen_closed_before_the_lesson_isnt_seen_twice_either()
    {
        using var game = new TradeGame();
        game.MendAll();
        Open(game.Whole, 356);
        var (kitchen, taverns) = (game.Building(TradeGame.Tavern), game.Get<ITavernManager>());
        taverns.CheckInitial(kitchen.MapIndex, kitchen.Id!, kitchen.ItemSubType);
        // One milestone with a target of 1 replaces the reward track, so the first pot already
        // fills it and the kitchen closes before the lesson begins.
        taverns.GetTavernModel(kitchen.MapIndex, kitchen.Id!)!.RewardTrackMilestones =
            [new(new TavernRewardTrackMilestoneInfo { Target = 1 }, [])];
        Assert.True(taverns.CookFood(kitchen, 0, null, game.Anywhere));
        game.Whole.RunUntil(() => Current(game.Whole) == nameof(TavernTutorial), maxSeconds: 30, "the lesson begins");
        game.Get<PopupManager>().Show(new TavernPopupData(kitchen));
        game.Whole.Seconds(2);
        // Makes sure that the closed view with its offer is really up; otherwise one chef would
        // prove little.
        Assert.True(Scenes.First<TavernClosedStateView>()!.DownTimeSkipButton.Object.ActiveInHierarchy);
        AssertChefIsSeenOnce();
    }

    /// <summary>
    /// Counts the images whose sprite has a name beginning with "chef-"; an image without a sprite
    /// is passed over. It fails when there is no chef just as it does when there are two.
    /// </summary>
    private static void AssertChefIsSeenOnce() =>
        Assert.Single(Scenes.All<Image>(), image => image.Sprite?.Name.StartsWith("chef-", StringComparison.Ordinal) == true);
}
