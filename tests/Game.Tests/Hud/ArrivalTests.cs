/*
 * Checks, in a running game, what the player is told when a reward arrives: the way to the next
 * level, the storage's counter, the landing places, the callbacks and the words for an amount. A
 * test starts its own game, fetches the areas and managers it needs from it and compares what they
 * show with what is expected. Flights are asked of ITweenManager, and the storage's counter is
 * then read from InventoryArea. What flies or fades needs game time, so the waits between an act
 * and its check belong to the test.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Tests.Hud;

/// <summary>What the counters say of what has just come.</summary>
public sealed class ArrivalTests
{
    /// <summary>
    /// The right edge of the mask is measured against the star's right edge and the face's left
    /// edge. A share of 0 must not pass the star, 0.12 must already show beside it, 0.97 must still
    /// end before the face, and 1 must at least touch it.
    /// </summary>
    [Theory]
    [InlineData(0, false, false)]
    [InlineData(0.12f, true, false)]
    [InlineData(0.97f, true, false)]
    [InlineData(1, true, true)]
    public void The_way_to_the_next_level_is_seen_between_the_star_and_the_face(float share, bool hasBegun, bool isDone)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var area = game.Get<ExperienceArea>();
        area.ExperienceSlider(share);
        game.Frames(2);
        var gone = UIUtils.GetWorldRect(area.Object.GetBelow<RectMask>()!.Rect()).XMax;
        var (star, face) = (UIUtils.GetWorldRect(area.TweenTarget), UIUtils.GetWorldRect(area.Object.GetBelow<OwnFaceButton>()!.Rect()));
        Assert.Equal((hasBegun, isDone), (gone > star.XMax, gone >= face.X));
    }

    /// <summary>The storage is as full as before, and that number alone would say that nothing has come.</summary>
    [Fact]
    public void Wood_that_arrives_is_counted_though_it_takes_no_room()
    {
        const int Wood = 30;
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 10));
        game.TapTitleAway();
        var (storage, inventory) = (game.Get<InventoryArea>(), game.Get<InventoryManager>());
        // The amount is set by hand and the flights below carry no callback that would pay, so the
        // counter has to read the 12 that is owned and not 12 plus the 2 that fly.
        inventory.SetValue(ExchangeType.ResourceItem, Wood, 12);
        Fly(Wood);
        Assert.Equal(("12", true, false), Seen());
        // Wheat gives the text back to the storage's room, which shows that the wood's number is
        // tied to the good that arrives and not to arrivals as such.
        Fly(FarmGame.Wheat);
        Assert.Equal((false, true), (Seen().IsGood, Seen().IsRoom));
        // The second flight of wood covers the way back: two seconds in Fly and four more are
        // enough for the number to give way to the room again.
        Fly(Wood);
        game.Seconds(4);
        Assert.Equal((false, true), (Seen().IsGood, Seen().IsRoom));
        Assert.Empty(game.Errors);

        (string Count, bool IsGood, bool IsRoom) Seen() => (storage.ArrivedGood.Count.Text, storage.ArrivedGood.Count.Enabled,
            storage.LimitSliderController.FilledCapacityText.Enabled);

        void Fly(int good)
        {
            game.Get<ITweenManager>().CreateRewardTweenToTarget<UIRewardTween>(
                Vector3.Zero, new(new ExchangeData(ExchangeType.ResourceItem, good, 2)), maxTweenCount: 2);
            game.Seconds(2);
        }
    }

    /// <summary>The crate of the storage would say that something else has come.</summary>
    [Fact]
    public void A_counter_that_comes_for_wood_shows_nothing_else_until_it_has_gone()
    {
        const int Wood = 30;
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 10));
        game.TapTitleAway();
        // A mouse has to be reported first, since counters stay in view for players who haven't
        // moved one. The middle of the screen is far enough from the row to let them fade.
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(Screen.Size / 2));
        game.Seconds(8);
        var storage = game.Get<InventoryArea>();
        Assert.Equal(0, storage.Quiet!.Alpha);
        game.Get<ITweenManager>().CreateRewardTweenToTarget<UIRewardTween>(
            Vector3.Zero, new(new ExchangeData(ExchangeType.ResourceItem, Wood, 2)), maxTweenCount: 2);
        var hasCome = false;
        // The condition is asked again and again, so the picture is checked for as long as the
        // counter can be seen at all, also while it fades. As the alpha is 0 at the start too,
        // hasCome keeps the loop from ending before the wood has come.
        game.RunUntil(() =>
        {
            if (storage.Quiet.Alpha == 0) return hasCome;
            hasCome = true;
            Assert.Equal((true, false), (storage.ArrivedGood.Picture.Enabled, storage.LimitSliderController.FilledCapacityText.Enabled));
            return false;
        }, maxSeconds: 10);
        // Now the pointer calls the counter and no arrival does, so the picture of the wood must
        // be gone.
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(Screen.Size * new Vector2(0.5f, 0.99f)));
        game.Seconds(1);
        Assert.Equal((1, false), (storage.Quiet.Alpha, storage.ArrivedGood.Picture.Enabled));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Each_landing_place_is_for_one_picture_at_a_time()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        Transform[] places = [new SceneObject("Left").Transform, new SceneObject("Right").Transform];
        var slots = new SceneObject("Slots").Add<RewardTweenSlotHandler>();
        slots.Slots = places;
        // The calls run from left to right and their order matters: Left, Right, Left. After the
        // pause it goes on with Right, so two seconds don't set the turn back to the first place.
        Assert.Equal([places[0], places[1], places[0]], [slots.GetSlot(3), slots.GetSlot(1), slots.GetSlot(1)]);
        game.Seconds(2);
        Assert.Equal([places[1], places[0]], [slots.GetSlot(1), slots.GetSlot(1)]);
    }

    /// <summary>Whoever keeps a promise when the icons land would wait in vain.</summary>
    [Theory]
    [InlineData(ExchangeType.Score, ScoreType.Coin, 0)] // a full storage may leave nothing of a reward
    [InlineData(ExchangeType.DecorationItem, 2011, 1)] // at home no counter is there for it
    public void What_does_not_fly_arrives_at_once(int type, int subType, int amount)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (tweens, gift, told) = (game.Get<ITweenManager>(), new ExchangeData(type, subType, amount), new List<string>());
        tweens.CreateRewardTweenToTarget<UIRewardTween>(Vector3.Zero, new(gift), () => told.Add("first"), () => told.Add("all"));
        tweens.CreateRewardTweenToTarget<UIRewardTween>(
            [gift], Vector3.Zero, new(gift), _ => told.Add("first of many"), () => told.Add("all of many"));
        // No frame runs between the calls and this check, so both overloads must call back before
        // they return, the one for the first picture ahead of the one for all.
        Assert.Equal(["first", "all", "first of many", "all of many"], told);
    }

    /// <summary>Whoever wants to show pictures of a kind can ask whether the game knows how to make them.</summary>
    [Fact]
    public void Pictures_of_a_known_kind_have_a_template()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var tweens = game.Get<ITweenManager>();
        Assert.Equal(nameof(UIRewardTween), tweens.GetTweenTemplate<UIRewardTween>()?.Name);
        // A kind without a template gives null and doesn't throw.
        Assert.Null(tweens.GetTweenTemplate<UnknownTween>());
    }

    [Fact]
    public void Gifts_say_how_many_they_are_but_for_a_single_ornament()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // Each row holds the text beside a picture and then the one in letters. Five coins are "5"
        // and "+5", one wheat is "x1" and "+1". A single ornament has neither, but two are "x2"
        // and "+2".
        foreach (var (type, subType, amount, text, inLetters) in ((int, int, int, string, string)[])
        [
            (ExchangeType.Score, ScoreType.Coin, 5, "5", "+5"),
            (ExchangeType.Score, ScoreType.MaxEnergy, 5, "+5 Max", "+5 Max"),
            (ExchangeType.ResourceItem, FarmGame.Wheat, 1, "x1", "+1"),
            (ExchangeType.DecorationItem, 2041, 1, "", ""),
            (ExchangeType.DecorationItem, 2041, 2, "x2", "+2"),
        ])
        {
            var (gift, tweens) = (new ExchangeData(type, subType, amount), game.Get<ITweenManager>());
            Assert.Equal((text, inLetters), (tweens.GetTweenAmountText(gift), tweens.GetSupportTweenAmountText(gift)));
        }
    }

    /// <summary>
    /// It is private to this class, so the game can't know a template for it.
    /// </summary>
    private sealed class UnknownTween : BaseRewardTween
    {
        protected override void OnInit() { }
    }
}
