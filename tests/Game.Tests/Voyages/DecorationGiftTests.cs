/*
 * Follows the gift of one decoration, the letter box, from the claim through its rest to the next
 * charge. The tests own a letter box from the start, and most put it on the plinth, as it gives
 * its gift from there. They claim either through IDecorationManager, by firing touch signals, or
 * by tapping the bubble on the screen, and then compare the model's RemainClaimLimit with what is
 * shown. PlaceLetterBox does the placing where a test has no need to spell it out.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Items;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using static BrindleCove.Game.Tests.Voyages.DecorationGame;

namespace BrindleCove.Game.Tests.Voyages;

public class DecorationGiftTests
{
    private const int LetterBox = 2023;

    [Fact]
    public void A_letter_box_gives_gifts_rests_and_is_charged_by_another_one()
    {
        using var game = DecorationGame.Start(LetterBox);
        var decorations = game.Get<IDecorationManager>();
        var info = decorations.GetDecorationItemInfoByType(LetterBox)!;
        var box = decorations.GetDecorationItemModelByType(LetterBox)!;
        decorations.ReplaceDecorationItemInSlot(game.Reveal(Plinth), box.DecorationItemDefinitionId);
        // Counted before the claim, as the reward is later checked as a difference.
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);

        decorations.ClaimDecorationItemReward(box.DecorationItemDefinitionId, LetterBox, default);
        game.RunUntil(() => Scenes.First<DecorationClaimInteractionUI>()!.CooldownState.ActiveInHierarchy);
        // The text is read two frames after the rest has appeared, so that it has been filled in
        // with the time left.
        game.Frames(2);
        Assert.NotEqual("00:00:00", Scenes.First<DecorationClaimInteractionUI>()!.TimeText.DisplayLabel.GetText());
        game.Seconds(5);
        // One gift has been used up, and the next can't be claimed while the box rests.
        Assert.Equal((info.Limit - 1, false),
            (box.RemainClaimLimit, decorations.CanClaimDecorationItemReward(box.DecorationItemDefinitionId)));
        Assert.Equal(coins + info.Rewards.Single(reward => reward.SubType == ScoreType.Coin).Value,
            game.Count(ExchangeType.Score, ScoreType.Coin));
        var window = (DecorationPopup)game.Get<PopupManager>().Show(new DecorationPopupData(game.Reveal(Plinth)))!;
        game.Seconds(1);
        Assert.Equal($"{info.Limit - 1} times over", window.DecorationInfoArea.ClaimLimitText.Text);
        // The window may keep more rows than there are rewards, so only visible ones are compared.
        // Their order counts too.
        Assert.Equal(info.Rewards.Select(reward => $"+{reward.Value}"),
            window.DecorationInfoArea.ClaimRewards.Where(gift => gift.Root.Object.ActiveInHierarchy)
                .Select(gift => gift.ClaimAmountText.Text));

        game.Get<InventoryManager>().SetValue(ExchangeType.DecorationItem, LetterBox, 2);
        // A second box adds a full charge to the first and isn't kept as another one. With a limit
        // of 5, the 4 gifts left become 4 + 5 = 9, which is 2 * 5 - 1, and the total count stays
        // at 1.
        Assert.Equal((2 * info.Limit - 1, 1), (box.RemainClaimLimit, box.TotalCount));

        // Ten seconds longer than the whole rest, so it is over by the time the game starts again.
        game.CloseFor(info.CooldownTime + 10);
        Assert.True(game.Get<IDecorationManager>().CanClaimDecorationItemReward(box.DecorationItemDefinitionId));
    }

    /// <summary>Else whoever puts it away and back again would have the next gift at once.</summary>
    [Fact]
    public void A_letter_box_in_the_store_neither_rests_nor_forgets_that_it_must()
    {
        using var game = DecorationGame.Start(LetterBox);
        var (plinth, box) = PlaceLetterBox(game);
        var (decorations, id) = (game.Get<IDecorationManager>(), box.DecorationItemDefinitionId);
        decorations.ClaimDecorationItemReward(id, LetterBox, default);
        game.Seconds(10);
        // Taken right before the box goes into the store, as this is the time that must still be
        // left when it comes back.
        var left = decorations.GetRemainingCooldownTimeOfDecorationItem(id);
        decorations.RemoveDecorationItemToSlot(plinth.Definition.Id!, id);
        // A minute longer than the rest had left. If the rest went on in the store, it would be
        // over by now.
        game.CloseFor(left + 60);
        decorations = game.Get<IDecorationManager>();
        decorations.ReplaceDecorationItemInSlot(game.Reveal(Plinth), id);
        // With 500 seconds left before, 499 to 500 pass. The one second of room is for time that
        // goes by around the taking away and putting back.
        Assert.InRange(decorations.GetRemainingCooldownTimeOfDecorationItem(id), left - 1, left);
        Assert.False(decorations.CanClaimDecorationItemReward(id));
    }

    [Fact]
    public void Two_clicks_put_the_charge_of_another_letter_box_into_the_first()
    {
        using var game = DecorationGame.Start(LetterBox);
        game.TapTitleAway();
        // Owning a second box is what brings up the charge popup.
        game.Get<InventoryManager>().SetValue(ExchangeType.DecorationItem, LetterBox, 2);
        game.RunUntil(() => game.IsShown(nameof(DecorationChargePopup)));
        game.Press(Key.Escape); // too early: nobody has seen it yet
        game.Seconds(1);
        var popup = Scenes.First<DecorationChargePopup>()!;
        // The charge is still there, so the early Escape has skipped nothing.
        Assert.True(popup.Charge.Object.ActiveSelf);
        game.Loop.Finger.Tap(Screen.Size / 2);
        game.Seconds(1);
        // The first tap only puts the charge in; the popup stays open until the second.
        Assert.Equal((false, false), (popup.Charge.Object.ActiveSelf, popup.IsClosing));
        game.Loop.Finger.Tap(Screen.Size / 2);
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_bubble_over_what_rests_closes_in_real_time()
    {
        using var game = DecorationGame.Start(LetterBox);
        var decorations = game.Get<IDecorationManager>();
        var box = decorations.GetDecorationItemModelByType(LetterBox)!;
        decorations.ReplaceDecorationItemInSlot(game.Reveal(Plinth), box.DecorationItemDefinitionId);
        decorations.ClaimDecorationItemReward(box.DecorationItemDefinitionId, LetterBox, default);
        var bubble = Scenes.First<DecorationClaimInteractionUI>()!;
        Assert.True(bubble.CooldownState.ActiveSelf);
        // A timer that followed this scale would have counted only 4.5 of the nine seconds below.
        // The bubble has to be gone by then all the same.
        Time.Scale = 0.5f;
        game.Seconds(9);
        Assert.False(bubble.CooldownState.ActiveSelf);
    }

    [Fact]
    public void Whoever_goes_on_at_once_has_taken_the_gift()
    {
        using var game = DecorationGame.Start(LetterBox);
        game.TapTitleAway();
        var decorations = game.Get<IDecorationManager>();
        var box = decorations.GetDecorationItemModelByType(LetterBox)!;
        // Each of the two places is revealed with the other one named along with it, as both are
        // needed at once.
        var (plinth, other) = (game.Reveal(Plinth, LampStand), game.Reveal(LampStand, Plinth));
        decorations.ReplaceDecorationItemInSlot(plinth, box.DecorationItemDefinitionId);
        game.Seconds(1);
        var gifts = box.RemainClaimLimit;
        game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(plinth));
        game.Seconds(0.2f);
        // The touch on another place comes 0.2 seconds after the first, while the game could still
        // be waiting for a second click on the box.
        game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(other));
        game.Seconds(2);
        // Both touches have had their effect: the gift is taken, and the window of the other place
        // is open.
        Assert.Equal((gifts - 1, true), (box.RemainClaimLimit, game.IsShown(nameof(DecorationPopup))));
        Assert.Empty(game.Errors);
    }

    /// <summary>On any other decoration it opens the window for its place.</summary>
    [Fact]
    public void A_double_click_on_a_decoration_with_a_gift_takes_it_and_does_no_more()
    {
        using var game = DecorationGame.Start(LetterBox);
        game.TapTitleAway();
        var (plinth, box) = PlaceLetterBox(game);
        var gifts = box.RemainClaimLimit;
        DoubleClick();
        // The second click neither takes another gift nor opens the window.
        Assert.Equal((gifts - 1, false), (box.RemainClaimLimit, game.IsShown(nameof(DecorationPopup))));
        DoubleClick(); // it rests now
        Assert.Equal((gifts - 1, true), (box.RemainClaimLimit, game.IsShown(nameof(DecorationPopup))));
        Assert.Empty(game.Errors);

        // Two touches 0.2 seconds apart count as a double click. The two seconds after them give a
        // window time to appear, so that its absence means something.
        void DoubleClick()
        {
            game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(plinth));
            game.Seconds(0.2f);
            game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(plinth));
            game.Seconds(2);
        }
    }

    /// <summary>After the last gift nothing hangs there any more, after others a paper says when there is more.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_double_click_on_a_gift_reaches_nothing_behind_it(bool isLast)
    {
        using var game = DecorationGame.Start(LetterBox);
        game.TapTitleAway();
        var (plinth, box) = PlaceLetterBox(game);
        game.Get<ICameraController>().SetPositionAndZoom(plinth.Definition.Rect.Position, 0.4f);
        // With one gift left, the next claim is the last. This is set before the wait, so the
        // bubble is already up to date when it is tapped.
        if (isLast) box.RemainClaimLimit = 1;
        game.Seconds(1);
        var (gifts, touches) = (box.RemainClaimLimit, 0);
        // Touches on items and on the ground share one counter, so it tells whether a tap got
        // through the bubble, whatever lay behind.
        game.Get<SignalBus>().Subscribe<MapItemTouchSuccessSignal>(() => touches++);
        game.Get<SignalBus>().Subscribe<GroundTouchSuccessSignal>(() => touches++);
        // The spot is worked out once, before the first tap, because the button may be gone after
        // it. The three taps all land there.
        var gift = UIUtils.GetWorldRectCenter(Scenes.First<DecorationClaimInteractionUI>()!.Button.Rect());
        game.Loop.Finger.Tap(gift);
        game.Seconds(0.2f);
        game.Loop.Finger.Tap(gift);
        Assert.Equal((gifts - 1, 0), (box.RemainClaimLimit, touches));
        game.Seconds(1);
        game.Loop.Finger.Tap(gift);
        // After the last gift nothing is left to catch the third tap, so the map gets it and
        // counts 1. Otherwise the paper with the waiting time catches it and the count stays 0.
        Assert.Equal(isLast ? 1 : 0, touches);
    }

    [Fact]
    public void The_call_of_a_decoration_near_the_upper_edge_hangs_below_the_counters()
    {
        const int BelowEdge = 100;
        using var game = DecorationGame.Start(LetterBox);
        game.TapTitleAway();
        var (plinth, _) = PlaceLetterBox(game);
        game.Get<ICameraController>().SetPositionAndZoom(plinth.Definition.Rect.Position, 0.4f);
        game.Seconds(1);
        var camera = game.Get<ICameraController>().GetCamera();
        var box = Scenes.All<DecorationItem>().Single(item => item.Type == LetterBox);
        // A quarter of the way in from the corner, so the finger takes hold of the map and not of
        // the box in the middle.
        var beside = Screen.Size / 4;
        game.Loop.Finger.Press(beside);
        // Drags the map up by just what the box lacks to end 100 below the upper edge. On a screen
        // 1000 high with the box's top at 600, that is 1000 - 100 - 600 = 300.
        game.Loop.Finger.SlideTo(beside + new Vector2(0, Screen.Size.Y - BelowEdge - TopOfBox()), 0.4f);
        game.Frames(2);
        var call = UIUtils.GetWorldRect(Scenes.First<DecorationClaimInteractionUI>()!.Button.Rect());
        // Checks that the drag has brought the box there, within 40 either way. If it had stayed
        // lower, the next check would pass without proving anything.
        Assert.InRange(TopOfBox(), Screen.Size.Y - BelowEdge - 40, Screen.Size.Y - BelowEdge + 40);
        Assert.True(call.YMax <= UIUtils.GetWorldRect(game.Get<EnergyArea>().Rect()).Y, $"{call}");

        // Worked out anew at each call, because the drag moves the camera between them.
        float TopOfBox() => camera.WorldToScreen(box.GetUIAnchorPosition()).Y;
    }

    /// <summary>
    /// Needs a game that was started with a letter box, as its model is used without a check for
    /// null. The second at the end lets the claim bubble appear before a test looks for it.
    /// </summary>
    private static (MapItem Plinth, DecorationItemModel Box) PlaceLetterBox(TestGame game)
    {
        var box = game.Get<IDecorationManager>().GetDecorationItemModelByType(LetterBox)!;
        var plinth = game.Reveal(Plinth);
        game.Get<IDecorationManager>().ReplaceDecorationItemInSlot(plinth, box.DecorationItemDefinitionId);
        game.Seconds(1);
        return (plinth, box);
    }
}
