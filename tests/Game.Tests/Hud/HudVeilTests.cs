/*
 * Checks what a player sees of the HUD, of flying rewards and of the still picture of the island
 * while windows open and close. Each test starts its own game on the "Base" island, taps the title
 * away and moves time on with Seconds, Frames or RunUntil, so the results depend on those waits.
 * Where a thing is drawn is mostly read from its parent: hud.Transform is a counter's home,
 * InFrontOfPopupsLayer holds counters that were brought forward, and BehindWindows holds what
 * flies over the island. SeeBoth and IsBehindWindows are the checks that several tests share.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Hud.Tweens.Targets;

namespace BrindleCove.Game.Tests.Hud;

public class HudVeilTests
{
    [Theory]
    [InlineData(ScoreType.Gem)]
    [InlineData(ScoreType.Energy)] // also if its counter only speaks up when it runs short
    public void Through_a_window_one_sees_only_the_counter_to_which_something_flies(int score)
    {
        // The window must not open before the home position has been read below, because the last
        // comparison needs the place of a counter that nothing has moved yet.
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var hud = game.Get<HudController>();
        HudAreaBaseComponent counter = score == ScoreType.Gem ? game.Get<GemArea>() : game.Get<EnergyArea>();
        var home = counter.Rect().AnchoredPosition;
        game.Get<PopupManager>().Show(new SettingsPopupData());
        // A second is enough for the HUD to fade out fully behind the window, so exactly 0 is
        // expected and not a value on the way there.
        game.Seconds(1);
        Assert.Equal(0, game.Get<HudVeil>().Layer.Alpha);

        var gift = new RewardTweenData(new ExchangeData(ExchangeType.Score, score, 2));
        game.Get<ITweenManager>().CreateRewardTweenToTarget<UIRewardTween>(Vector3.Zero, gift, maxTweenCount: 2);
        // No frame has run since the flight was created, so the counter has to change its parent
        // within that very call.
        Assert.Equal(hud.InFrontOfPopupsLayer, counter.Transform.Parent);
        game.Seconds(0.5f);
        // The counter has moved to another layer, so a target fixed at its old place would miss.
        // The flight's target and the icon may differ by less than 2 units.
        var (target, icon) = (Scenes.First<UIRewardTween>()!.TargetPosition, counter.TweenTarget.Position);
        Assert.True(Vector3.Distance(target, icon) < 2, $"{target} instead of {icon}");
        game.Seconds(2.5f);
        // Three seconds after the start (0.5 + 2.5) the counter must be back under the HUD and at
        // its old anchored position, since a change of parent alone could leave it shifted.
        Assert.Equal((hud.Transform, home), (counter.Transform.Parent, counter.Rect().AnchoredPosition));

        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.Equal(1, game.Get<HudVeil>().Layer.Alpha);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_counter_stays_behind_a_window_with_what_flies_there_from_the_island()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        var fibre = new RewardTweenData(new ExchangeData(ExchangeType.ResourceItem, 1, 1));
        // In contrast to CreateRewardTweenToTarget above, a flight that starts at a place in the
        // world doesn't call its counter forward. The parent is checked in the same frame, as the
        // other call would have changed it by then.
        game.Get<ITweenManager>().CreateRewardTweenFromWorldPosition<MapItemRewardTween>(Vector3.Zero, fibre, maxTweenCount: 1);
        Assert.Equal(game.Get<HudController>().Transform, game.Get<InventoryArea>().Transform.Parent);
    }

    [Fact]
    public void A_counter_that_a_window_borrows_meanwhile_stays_there()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var (hud, coins) = (game.Get<HudController>(), game.Get<CoinArea>());
        var window = game.Get<PopupManager>().Show(new SettingsPopupData())!;
        game.Seconds(1);
        // Expect brings a counter forward without any flight, which lets the test choose the
        // moment itself.
        game.Get<HudVeil>().Expect(coins);
        Assert.Equal(hud.InFrontOfPopupsLayer, coins.Transform.Parent);

        // The window takes the counter while it is still in front. The three seconds that follow
        // are as long as a counter needs to go home in the first test, so a return that was
        // already due would show here as a wrong parent.
        hud.SetHudAreasParent(window.Rect(), coins.HudAreaType);
        game.Seconds(3);
        Assert.Equal(window.Transform, coins.Transform.Parent);
        game.Get<HudVeil>().Expect(coins); // it can be seen where it is
        Assert.Equal(window.Transform, coins.Transform.Parent);

        // Giving the counter back is up to whoever borrowed it: this call, and not the passing of
        // time, puts it under the HUD again.
        hud.ResetHudAreasParent(coins.HudAreaType);
        Assert.Equal(hud.Transform, coins.Transform.Parent);
    }

    [Fact]
    public void A_counter_that_comes_forward_when_another_has_left_lies_over_none()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var (hud, veil, storage, energy) =
            (game.Get<HudController>(), game.Get<HudVeil>(), game.Get<InventoryArea>(), game.Get<EnergyArea>());
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        veil.Expect(game.Get<CoinArea>());
        // The times matter: coins come at 0 s and storage at 1.5 s. At 2.5 s the coins have gone
        // home while storage is still in front, so energy arrives beside a counter that was the
        // second to come.
        game.Seconds(1.5f);
        veil.Expect(storage);
        game.Seconds(1);
        Assert.Equal(hud.Transform, game.Get<CoinArea>().Transform.Parent);

        veil.Expect(energy);
        game.Frames(2);
        Assert.Equal((hud.InFrontOfPopupsLayer, hud.InFrontOfPopupsLayer), (storage.Transform.Parent, energy.Transform.Parent));
        SeeBoth(storage, energy);
    }

    [Fact]
    public void A_counter_that_comes_forward_lies_over_none_that_a_window_has_borrowed()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var (hud, energy, coins) = (game.Get<HudController>(), game.Get<EnergyArea>(), game.Get<CoinArea>());
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        // Energy gets into the front layer by way of the HUD and not through Expect, so the place
        // for the coins must take account of a counter that the veil wasn't asked to bring.
        hud.SetHudAreasParent(hud.InFrontOfPopupsLayer, energy.HudAreaType);
        game.Get<HudVeil>().Expect(coins);
        game.Frames(2);
        Assert.Equal(hud.InFrontOfPopupsLayer, coins.Transform.Parent);
        SeeBoth(energy, coins);
    }

    /// <summary>In a low window they are larger than all else.</summary>
    [Fact]
    public void Two_counters_that_come_forward_leave_the_title_between_them_in_sight()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Loop.Window.Resize(new(1280, 720));
        game.TapTitleAway();
        var (coins, energy) = (game.Get<CoinArea>(), game.Get<EnergyArea>());
        var window = game.Get<PopupManager>().Show(new SettingsPopupData())!;
        game.Seconds(1);
        game.Get<HudVeil>().Expect(coins);
        game.Get<HudVeil>().Expect(energy);
        game.Frames(2);
        // The gap is measured from the middle of the title. With the title at 640, the coins must
        // end at 540 or before and energy must begin at 740 or after, which leaves 200 units free.
        var title = UIUtils.GetWorldRectCenter(window.Frame().Title.RectTransform).X;
        Assert.InRange(UIUtils.GetWorldRect(coins.Rect()).XMax, 0, title - 100);
        Assert.InRange(UIUtils.GetWorldRect(energy.Rect()).X, title + 100, Screen.Size.X);
    }

    /// <summary>
    /// Compares left and right edges alone, so the order of the two doesn't matter and height is
    /// ignored. Spans of 100 to 200 and 200 to 300 pass because they may touch, 100 to 201 and 200
    /// to 300 fail, and so would two counters one above the other.
    /// </summary>
    private static void SeeBoth(Component counter, Component beside)
    {
        var (one, other) = (UIUtils.GetWorldRect(counter.Rect()), UIUtils.GetWorldRect(beside.Rect()));
        Assert.True(one.XMax <= other.X || other.XMax <= one.X, $"{one} and {other}");
    }

    [Fact]
    public void A_number_that_rises_on_the_island_stays_behind_a_window()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        game.Get<ITweenManager>().CreateNonOverlappingSpendTweenFromWorldPosition<BonusRewardFloatingExchangeTween>(
            Vector3.Zero, new(new ExchangeData(ExchangeType.Score, ScoreType.SlotToken, 10)), playSound: false);
        var number = Scenes.First<BonusRewardFloatingExchangeTween>()!;
        Assert.True(IsBehindWindows(game, number));
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(3840, 2160)]
    public void Numbers_that_rise_at_one_place_stand_apart_on_every_screen(int width, int height)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Loop.Window.Resize(new(width, height));
        game.TapTitleAway();
        // Both numbers have the same text and place and are created without a frame between them,
        // so it is their creation that has to set them apart, not their movement.
        for (var i = 0; i < 2; i++)
            game.Get<ITweenManager>().CreateNonOverlappingSpendTweenFromWorldPosition<BonusRewardFloatingExchangeTween>(
                Vector3.Zero, new(new ExchangeData(ExchangeType.Score, ScoreType.SlotToken, 10)), playSound: false, null, null);
        var places = Scenes.All<BonusRewardFloatingExchangeTween>().Select(number => UIUtils.GetWorldRect(number.Rect())).ToList();
        var (apart, size) = (places[0].Center - places[1].Center, places[0].Size);
        // Rectangles of one size are clear of each other once they are a full width or a full
        // height apart. With a size of 100 by 40, an offset of (0, 40) passes and (99, 39) fails.
        // The next check keeps them close, at most 48 apart in height.
        Assert.True(Math.Abs(apart.X) >= size.X || Math.Abs(apart.Y) >= size.Y, $"{places[0]} and {places[1]}");
        Assert.InRange(Math.Abs(apart.Y), 0, size.Y * 1.2f);
    }

    /// <summary>The later ones haven't even set off when the window opens.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Goods_on_their_way_from_the_island_step_behind_a_window_that_opens(bool isHarvest)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var (place, arrived) = (new Vector3(10, 10, 0), false);
        var fibre = new RewardTweenData(new ExchangeData(ExchangeType.ResourceItem, 1, 5)) { IsInPassing = true };
        if (isHarvest) Fly<UIRewardTween>();
        else Fly<MapItemRewardTween>();
        // After two frames just one of up to five pieces is on its way, so the others set off when
        // the window is already there. Assert.Single fails if this timing changes.
        game.Frames(2);
        Assert.False(IsBehindWindows(game, Assert.Single(Scenes.All<BaseRewardTween>())));

        game.Get<PopupManager>().Show(new SettingsPopupData());
        var seen = 0;
        // The condition also does the checking: whenever RunUntil asks, the pieces then in flight
        // must be behind the windows. It ends once allComplete has set arrived, or fails to get
        // there within 5 seconds.
        game.RunUntil(() =>
        {
            var flights = Scenes.All<BaseRewardTween>();
            Assert.All(flights, flight => Assert.True(IsBehindWindows(game, flight)));
            seen = Math.Max(seen, flights.Count);
            return arrived;
        }, maxSeconds: 5);
        // Assert.All is content with an empty list, so this makes sure that at least two pieces
        // were in flight together at some time.
        Assert.InRange(seen, 2, 5);
        Assert.Empty(game.Errors);

        void Fly<TTween>() where TTween : ScreenBaseTween => game.Get<ITweenManager>().CreateRewardTweenFromWorldPosition<TTween>(
            place, fibre, allComplete: () => arrived = true, maxTweenCount: 5);
    }

    [Theory]
    [InlineData("ClanGeneralInfoPopup")]
    [InlineData("TipsPopup")] // one more of the same kind
    public void The_island_does_not_flash_up_between_two_windows(string next)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var (popups, still) = (game.Get<PopupManager>(), game.Get<GameBackgroundUI>());
        popups.Queue(new PopupData("TipsPopup"));
        // With two windows queued, hiding the first lets the second follow, and the still picture
        // has to bridge the time between them.
        popups.Queue(new PopupData(next));
        game.Seconds(1);
        var first = popups.CurrentPopup;
        popups.HideActivePopup();
        // The frames are checked one by one, because a flash of a single frame would go unnoticed
        // after a wait of a whole second.
        for (var frame = 0; frame < 60; frame++)
        {
            game.Frames(1);
            Assert.Equal(1, still.GetCurrentAlpha());
        }

        // Compares the objects and not their kind, since in one of the cases both windows are a
        // "TipsPopup".
        Assert.NotSame(first, popups.CurrentPopup);
        popups.HideActivePopup();
        game.Seconds(1);
        // With no window left the picture must go, which rules out that it stayed opaque above
        // just because it can't fade.
        Assert.Equal(0, still.GetCurrentAlpha());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_still_island_keeps_its_shape_when_the_window_changes_its_own()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<PopupManager>().Show(new PopupData("TipsPopup"));
        game.Seconds(1);
        game.Loop.Window.Resize(new(700, 900));
        game.Frames(3);
        // The picture has half the window's size in each direction: 700 by 900 gives 350 by 450.
        // One that was kept from before the resize would have the old proportions.
        Assert.Equal(new(350, 450), game.Get<GameBackgroundUI>().RawImage.Sprite!.Size);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_still_island_fades_back_from_where_it_is_when_a_window_closes_as_it_opens()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var (popups, still) = (game.Get<PopupManager>(), game.Get<GameBackgroundUI>());
        popups.Show(new PopupData("TipsPopup"));
        // Four frames stop the fade midway. The range below guards this: at nearly 0 or 1 the rest
        // of the test would prove nothing about turning back.
        game.Frames(4);
        var reached = still.GetCurrentAlpha();
        Assert.InRange(reached, 0.01f, 0.9f);
        popups.HideActivePopup();
        // The first look comes before any frame has run, so a jump at the moment of hiding is
        // caught too. The 0.01 leaves room for rounding, and after 20 frames the fade must be
        // over.
        for (var frame = 0; frame < 20; frame++)
        {
            Assert.InRange(still.GetCurrentAlpha(), 0, reached + 0.01f);
            game.Frames(1);
        }

        Assert.Equal(0, still.GetCurrentAlpha());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Goes by the CanvasGroup found above the flight. Without such a group the left side is null,
    /// and the answer is false as long as BehindWindows is set.
    /// </summary>
    private static bool IsBehindWindows(TestGame game, Component flight) =>
        flight.Object.GetAbove<CanvasGroup>()?.Transform == game.Get<TweenRootComponent>().BehindWindows;
}
