/*
 * Checks when the bubbles over wells and similar givers appear, hide, overlap and answer a press.
 * Most tests take a behaviour from WellIn or from the scene, click it or the button of its
 * InteractionUI, and let game time run before they look. A claim starts a timer in the claimable
 * manager, so the presence of that timer tells whether something was taken. InteractionUI is
 * replaced when a behaviour is disposed and initialised again, so a bubble kept from before must
 * then be fetched anew.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Claimables.OnMap;
using BrindleCove.Game.Buildings.Claimables.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Start;
using BrindleCove.Game.Story.Guides;
using static BrindleCove.Game.Tests.Buildings.WellTests;

namespace BrindleCove.Game.Tests.Buildings;

/// <summary>What hangs over wells and other givers, and who answers a click there.</summary>
public sealed class WellBubbleTests
{
    [Fact]
    public void No_bubble_stays_over_a_well_whose_window_is_open()
    {
        using var trade = new TradeGame();
        var behaviour = WellIn(trade);
        Assert.True(behaviour.MapItemOnClickHandler()); // takes the water
        trade.Whole.Seconds(1);
        Assert.True(behaviour.MapItemOnClickHandler()); // asks for more
        trade.Whole.Seconds(1);
        Assert.True(trade.Whole.IsShown(nameof(BoostClaimablePopup)));
        // The gem button belongs to the bubble over the resting well, so it must be gone while the
        // window asks the same question.
        Assert.False(trade.Whole.IsShown("SkipGemButton"));
    }

    /// <summary>What more of it costs comes up where the bubble was.</summary>
    [Fact]
    public void A_double_click_on_the_bubble_spends_no_gems()
    {
        using var trade = new TradeGame();
        // With confirmation on, a stray click would only open a window and the timer would survive
        // anyway. Turning it off makes any accepted click spend at once.
        trade.Get<GemButtonManager>().GemConfirmationEnabled = false;
        var (well, wells) = (WellIn(trade), trade.Get<IClaimableManager>());
        Assert.True(well.MapItemOnClickHandler());
        // Short enough for the next press to count as the second half of a double click, though
        // the gem button has already taken the bubble's place.
        trade.Whole.Seconds(0.2f);
        well.InteractionUI!.SkipGemButton.OnSubmit();
        // Building is evaluated before the timer is read and lets two seconds pass. The timer must
        // still run after them, which shows that the early press ended nothing.
        Assert.True(wells.IsTimerExistForMapItem(trade.Building(TradeGame.Well)));
        trade.Whole.Seconds(1);
        // The counterpart: the same button, pressed after a pause, does end the rest. Without it
        // the test would also pass with a button that never works.
        well.InteractionUI!.SkipGemButton.OnSubmit();
        Assert.False(wells.IsTimerExistForMapItem(trade.Building(TradeGame.Well)));
    }

    /// <summary>Whoever clicks then only asks when there is more.</summary>
    [Fact]
    public void A_double_click_at_the_end_of_a_rest_pays_nothing()
    {
        using var trade = new TradeGame();
        var (organ, givers) = (trade.Building("ClaimableBuilding_BarrelOrgan_1_1"), trade.Get<IClaimableManager>());
        var behaviour = Scenes.All<ClaimableMapItemBehaviour>().Single(giver => giver.MapItem.Definition == organ);
        Assert.True(givers.ClaimFromMapItem(organ));
        // Jumps to three seconds before the end; with 100 seconds left it skips 97. The rest is
        // played frame by frame, so that the click below lands in the last tenth of a second.
        trade.Whole.Loop.Clock.Skip(givers.GetRemainingTime(organ) - 3);
        trade.Whole.RunUntil(() => givers.GetRemainingTime(organ) < 0.1f);
        // The rest still runs here, so this click only asks for more.
        Assert.True(behaviour.MapItemOnClickHandler());
        trade.Whole.RunUntil(behaviour.InteractionUI!.IsAnyClaimStateEnabled);
        // The second half of the double click comes as soon as the bubble offers something. A
        // claim would start a new timer, so the missing timer below proves that it took nothing.
        behaviour.MapItemOnClickHandler();
        Assert.False(givers.IsTimerExistForMapItem(organ));
        trade.Whole.Seconds(1);
        // A second later the click is one of its own and takes what is there.
        behaviour.MapItemOnClickHandler();
        Assert.True(givers.IsTimerExistForMapItem(organ));
    }

    [Fact]
    public void The_bubble_makes_way_for_windows_and_arrows_and_comes_back_after_them()
    {
        using var trade = new TradeGame();
        var behaviour = WellIn(trade);
        var (popups, bubble) = (trade.Get<PopupManager>(), behaviour.InteractionUI!);
        // Each window is paired with whether the bubble stays visible behind it: the storage
        // window hides it, the gem confirmation does not.
        foreach (var (window, staysBehind) in ((PopupData, bool)[])
            [(new InventoryPopupData(ResourceItemCategory.Farm), false), (new GemSpendConfirmationPopupData(), true)])
        {
            popups.Show(window);
            trade.Whole.Seconds(1);
            Assert.Equal(staysBehind, bubble.ClaimState.Object.ActiveInHierarchy);
            // Builds the bubble anew while the window is open. The new one has heard no signal of
            // the window opening, yet must show or hide just like the old one.
            behaviour.Dispose();
            behaviour.Init(); // as for a well that comes out of the fog meanwhile
            // The earlier reference belongs to the disposed bubble, so the checks from here on
            // need the new one.
            bubble = behaviour.InteractionUI!;
            trade.Whole.Seconds(1);
            Assert.Equal(staysBehind, bubble.ClaimState.Object.ActiveInHierarchy);
            popups.HideActivePopups();
            trade.Whole.Seconds(1);
            Assert.True(bubble.ClaimState.Object.ActiveInHierarchy);
        }

        // An arrow that points at the well takes the bubble's place until the guide is reset.
        trade.Get<IGuideManager>().AddMapItemGuide(behaviour.MapItem);
        trade.Whole.Seconds(1);
        Assert.False(bubble.IsAnyClaimStateEnabled());
        trade.Get<IGuideManager>().ResetGuide(); // the player does something else
        trade.Whole.Seconds(1);
        Assert.True(bubble.IsAnyClaimStateEnabled());
        Assert.Empty(trade.Whole.Errors);
    }

    [Fact]
    public void Who_has_taken_the_water_reads_only_in_passing_when_there_is_more()
    {
        using var trade = new TradeGame();
        var behaviour = WellIn(trade);
        Assert.True(behaviour.MapItemOnClickHandler());
        trade.Whole.Seconds(1);
        Assert.True(behaviour.InteractionUI!.CooldownState.Object.ActiveSelf);
        // Together with the second before, four seconds have passed since the click, and the
        // notice must have gone by itself.
        trade.Whole.Seconds(3);
        Assert.False(behaviour.InteractionUI.CooldownState.Object.ActiveSelf);
    }

    [Fact]
    public void A_bubble_gives_nothing_to_whoever_cannot_get_to_its_well()
    {
        // TradeGame would clear the land and so open a way to the well. Here only the fog is
        // lifted, so the well is visible but out of reach.
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level) = ("Base", OpenIsland.HighLevel);
            options.Content = content => content.LiftFog("Base");
        });
        var well = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.Id == TradeGame.Well)!;
        // The well is restored by hand, since otherwise its bubble would have nothing to offer and
        // the test would prove nothing.
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", well.Definition);
        game.Seconds(2);
        var bubble = well.GetMapItemBehaviour<ClaimableMapItemBehaviour>()!.InteractionUI!;
        // Both conditions are checked first: no way leads to the well, and its bubble still offers
        // something. Only then does the missing timer after the press mean a refusal.
        Assert.False(game.Get<INavigationManager>().CanReach(well.Definition));
        Assert.True(bubble.IsAnyClaimStateEnabled());
        bubble.Button.OnSubmit();
        Assert.False(game.Get<IClaimableManager>().IsTimerExistForMapItem(well.Definition));
    }

    [Fact]
    public void The_bubble_goes_even_if_the_player_touches_one_thing_after_the_other()
    {
        using var trade = new TradeGame();
        var behaviour = WellIn(trade);
        Assert.True(behaviour.MapItemOnClickHandler());
        trade.Whole.Seconds(1);
        // Five touches follow each other at a tenth of a second, half a second in all. If each one
        // started the hiding over again, the notice could still be there at the end.
        for (var touches = 0; touches < 5; touches++)
        {
            behaviour.InteractionUI!.OnGroundTouchSuccess();
            trade.Whole.Seconds(0.1f);
        }

        Assert.False(behaviour.InteractionUI!.CooldownState.Object.ActiveSelf);
    }

    [Fact]
    public void A_well_that_the_story_hides_leaves_no_bubble_behind()
    {
        using var trade = new TradeGame();
        var well = WellIn(trade);
        Assert.True(well.InteractionUI!.IsAnyClaimStateEnabled());
        // Hides the well's own object, not its bubble, which has to follow at once without a frame
        // in between.
        well.Object.SetActive(false);
        Assert.False(well.InteractionUI.IsAnyClaimStateEnabled());
        // Clearing the map must take the bubbles along. One frame passes before the scene is
        // searched for leftovers.
        trade.Get<MapLoadManager>().GetActiveMap()!.Clear();
        trade.Whole.Frames(1);
        Assert.Empty(Scenes.All<ClaimableMapItemInteractionUI>());
    }

    [Fact]
    public void Of_all_bubbles_the_lowest_hangs_in_front_whenever_it_came()
    {
        using var trade = new TradeGame();
        var places = trade.Get<IBuildingInteractionHandler>();
        // Sorted from the highest on the screen to the lowest, which is the order the sibling
        // indices must have, as later siblings are drawn in front.
        var givers = Scenes.All<ClaimableMapItemBehaviour>().OrderByDescending(HeightOf).ToList();
        // A single giver would be in order whatever happened.
        Assert.True(givers.Count > 1);
        // The highest giver gets a new bubble, which is now the latest to come. If bubbles were
        // simply appended, it would hang in front of all the others and the order below would
        // break.
        givers[0].Dispose();
        givers[0].Init();
        Assert.Equal(givers, givers.OrderBy(giver => giver.InteractionUI!.Transform.SiblingIndex));

        // Measured at the anchor in the space of the interface, where the bubbles hang, not by the
        // position on the map.
        float HeightOf(ClaimableMapItemBehaviour giver) => places.GetUISpacePosition(giver.MapItem.GetUIAnchorPosition()).Y;
    }

    [Fact]
    public void No_bubble_comes_back_with_the_windows_of_what_is_played_over_the_island()
    {
        using var trade = new TradeGame();
        var (bubble, popups, handler) = (WellIn(trade).InteractionUI!, trade.Get<PopupManager>(), trade.Get<BuildingInteractionHandler>());
        // Holds the bubbles back for as long as the lock lasts, on top of whatever the windows do.
        handler.LockInterrupt();
        popups.Show(new InventoryPopupData(ResourceItemCategory.Farm));
        trade.Whole.Seconds(1);
        popups.HideActivePopups();
        trade.Whole.Seconds(1);
        // The window has closed, which would bring the bubble back, but the lock still holds.
        Assert.False(bubble.Object.ActiveInHierarchy);
        handler.UnlockInterrupt();
        // No time passes after unlocking, so the bubble has to return within the call itself.
        Assert.True(bubble.Object.ActiveInHierarchy);
    }

    /// <summary>Nothing is seen over it, and taps there mean what lies behind.</summary>
    [Fact]
    public void What_has_nothing_to_give_yet_takes_no_taps_above_it()
    {
        // Starts the plain island, because TradeGame would lift all fog and bring more givers into
        // view.
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Reveal("ClaimableBuilding_BarrelOrgan_1_1");
        game.Seconds(1);
        var bubbles = Scenes.All<ClaimableMapItemInteractionUI>().ToList();
        // Both givers have a bubble object, but only one has a button that can be hit. Counting
        // them first shows that the other bubble exists and is merely inactive.
        Assert.Equal(2, bubbles.Count);
        Assert.Single(bubbles, bubble => bubble.Button.Object.ActiveInHierarchy); // Octavia's peppermint
    }

    [Fact]
    public void No_button_lies_over_what_a_well_gives()
    {
        using var trade = new TradeGame();
        var bubble = WellIn(trade).InteractionUI!;
        trade.LookAt(trade.Building(TradeGame.Well));
        trade.Whole.Seconds(1);
        var button = trade.Get<SettingsArea>().Button;
        // Puts the settings button 50 to the side of the paper's centre, so that the two start out
        // in each other's way and have to be parted within the next second.
        button.Transform.Position = new(Paper().Center + new Vector2(50, 0), 0); // as if the island had been moved
        trade.Whole.Seconds(1);
        Assert.False(UIUtils.GetWorldRect(button.Rect()).Overlaps(Paper()));

        // Worked out anew at each call, because the bubble may have moved meanwhile. One unit is
        // taken off every side, so a paper of 100 by 80 counts as 98 by 78 and edges that merely
        // touch are no overlap.
        Rect Paper()
        {
            var paper = UIUtils.GetWorldRect(bubble.ClaimState);
            return new(paper.X + 1, paper.Y + 1, paper.Width - 2, paper.Height - 2);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // there is nothing to take, so they are the ones who are meant
    public void Nobody_who_stands_before_a_well_takes_the_click_for_its_water(bool hasWater)
    {
        using var trade = new TradeGame();
        var (well, wells) = (trade.Building(TradeGame.Well), trade.Get<IClaimableManager>());
        // Claiming beforehand starts the rest, so the well has nothing to give when the tap comes.
        if (!hasWater) Assert.True(wells.ClaimFromMapItem(well));
        trade.LookAt(well);
        trade.Whole.Seconds(4);
        var tobo = trade.Get<ICharacterManager>().GetCharacterController("Tobo")!;
        // Otherwise Tobo could walk on and be out of the way by the time of the tap.
        tobo.MoveController.StopMoveSequence();
        var (place, camera) = (trade.Whole.PlaceOnMap(TradeGame.Well), trade.Get<ICameraController>().GetCamera());
        // Adding the difference between the target and his own position puts Tobo on the ground
        // under a screen point 40 away from the tap, so that he covers the spot.
        tobo.Transform.Position += camera.OnGround(place - new Vector2(0, 40)) - tobo.Transform.Position;
        trade.Whole.Frames(2);
        // Listening begins only now, so nothing from the preparation counts. The |= keeps a true
        // once the well was touched, even if a signal for something else follows.
        var touched = false;
        trade.Get<SignalBus>().Subscribe<MapItemTouchSuccessSignal>(signal => touched |= signal.MapItem.Definition == well);
        trade.Whole.Loop.Finger.Tap(place);
        trade.Whole.Seconds(1);
        // With water the tap must reach the well through Tobo; without it the well must hear
        // nothing.
        Assert.Equal(hasWater, touched);
    }

    [Fact]
    public void A_bubble_gives_nothing_while_its_well_is_locked()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", OpenIsland.HighLevel));
        // TradeGame does this in its constructor; a game started directly needs it here.
        game.TapTitleAway();
        var post = Scenes.All<ClaimableMapItemBehaviour>().Single(giver => giver.MapItem.Definition.ItemSubType == "OctaviasPost");
        var (items, givers) = (game.Get<IMapInteractionManager>().GetMapItemInteractionsLockBin(), game.Get<IClaimableManager>());
        // An item in this bin is locked until it is removed again.
        items.Add(post.MapItem);
        post.InteractionUI!.Button.OnSubmit();
        Assert.False(givers.IsTimerExistForMapItem(post.MapItem.Definition));
        items.Remove(post.MapItem);
        // The same press now succeeds, so the earlier refusal came from the lock and not from a
        // post with nothing to give.
        post.InteractionUI.Button.OnSubmit();
        Assert.True(givers.IsTimerExistForMapItem(post.MapItem.Definition));
    }
}
