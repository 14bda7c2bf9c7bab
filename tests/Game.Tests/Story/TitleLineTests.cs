/*
 * Checks the card that names an island: its line of text, when it comes or stays away, and what it
 * does to buttons and clicks around it. The tests reach it by a jump to a quest, by starting on an
 * island or by an expedition from "Base" to "BramsDen". They tell two states of
 * MapDescriptorCinematic apart: IsPlaying while it runs, and IsSeen, which may still be false
 * then.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Tests.Story;

public class TitleLineTests
{
    /// <summary>The lamp shines a little after quest 2007, and wholly after 2041.</summary>
    [Theory]
    [InlineData(2003, "a harbour waiting for its light")]
    [InlineData(35, "a harbour with a first glimmer")]
    [InlineData(2061, "a harbour that every boat can find")]
    public void What_stands_under_the_name_of_an_island_follows_the_story(int quest, string line)
    {
        // Quest numbers don't follow the order of the story: 35 already gets the glimmer that
        // begins after 2007.
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        var card = game.Get<MapDescriptorCinematic>();
        game.RunUntil(() => card.IsPlaying);
        Assert.Equal(line, card.InfoText.Text);
    }

    /// <summary>A lesson has taken the place of the card when they came.</summary>
    [Fact]
    public void Whoever_is_at_work_already_isnt_told_where_they_are()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(1139);
        var (card, prices) = (game.Get<MapDescriptorCinematic>(), game.Get<IBasicMapItemInteractionHandler>());
        game.RunUntil(() => prices.GetFocusedInteractionUI() != null);
        game.Seconds(1);
        game.Loop.Finger.Tap(UIUtils.GetWorldRect(prices.GetFocusedInteractionUI()!.Face).Center);
        // Whichever comes first ends the wait, card or cutscene; the check below then demands that
        // it wasn't the card.
        game.RunUntil(() => card.IsPlaying || game.Get<CutscenePlayer>().IsPlaying(), maxSeconds: 40);
        Assert.False(card.IsPlaying);
    }

    [Fact]
    public void Buttons_come_after_the_name_of_an_island_and_not_before_it_too()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        // Both islands are entered as named already, so the card isn't introducing a new one here.
        game.Get<PlayerPreferences>().SetWords("Brc.NamedIslands", ["Base", "BramsDen"]);
        var (card, buttons, highest) = (game.Get<MapDescriptorCinematic>(), game.Get<HudController>().CanvasGroup, 0f);
        var isInSight = false;
        game.Get<SignalBus>().Subscribe<ExpeditionVisibleSignal>(_ => isInSight = true);
        game.Get<IExpeditionManager>().StartChangeExpedition("BramsDen");
        game.RunUntil(() =>
        {
            // Keeps the highest alpha of all frames between the sight of the island and the end of
            // the card. A single frame at 0.2 would leave 0.2 and fail the test, though the
            // buttons were hidden again later. Frames before the signal don't count, for the
            // buttons may still show on the old island.
            if (isInSight) highest = Math.Max(highest, buttons.Alpha);
            return card.IsSeen;
        }, maxSeconds: 40);
        Assert.Equal(0, highest);
        game.RunUntil(() => buttons.Alpha == 1, maxSeconds: 10);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_quits_before_the_name_of_a_new_island_comes_still_has_it_to_read()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<IExpeditionManager>().StartChangeExpedition("BramsDen");
        game.RunUntil(() => game.Get<MapDescriptorCinematic>().IsPlaying, maxSeconds: 40);
        // This is the moment to quit: the card has begun but doesn't count as seen.
        Assert.False(game.Get<MapDescriptorCinematic>().IsSeen);
        // The same question twice, with different answers: the first call waits until the card has
        // been seen, and that uses up the novelty for the second.
        Assert.True(IsNewAfterRestart());
        Assert.False(IsNewAfterRestart());

        bool IsNewAfterRestart()
        {
            game.CloseFor(60);
            // The card is fetched from the game each time, since one kept from before the restart
            // would belong to the closed game.
            game.RunUntil(() => game.Get<MapDescriptorCinematic>().IsSeen);
            return game.Get<MapDescriptorCinematic>().IsNamingNewIsland;
        }
    }

    /// <summary>Below the corner of the screen lies fog, which would answer that nobody has found a way there.</summary>
    [Theory]
    [InlineData(1.5f)] // too early: the name stays
    [InlineData(4.5f)] // the name goes, and a double click comes too late for it
    public void A_click_on_the_name_of_an_island_asks_nothing_of_the_fog_below(float seconds)
    {
        using var game = TestGame.Start(options => options.Island = "BramsDen");
        var card = game.Get<MapDescriptorCinematic>();
        game.RunUntil(() => card.IsPlaying);
        game.Seconds(seconds);
        // Nothing the finger would otherwise do before a press may come between the chosen second
        // and the taps.
        game.Loop.Finger.BeforePress = null;
        for (var i = 0; i < 2; i++) game.Loop.Finger.Tap(new(30, 30));
        Assert.False(game.Get<TooltipComponent>().IsShowing);
    }
}
