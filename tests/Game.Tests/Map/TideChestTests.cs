/*
 * Follows chests that leave the map after a while, together with the bubble that hangs over each
 * and shows the time left. The tests start a game on an island, bring the chest into view and let
 * time pass with the game running, minimised or closed. Then they compare the chest, its bubble
 * and its clock. Many end by checking that the game has collected no errors, since a bubble or
 * clock that outlives its chest may fail without changing what is seen.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Expeditions.Hud;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.TimerItems;
using BrindleCove.Game.Merge.Hosting;

namespace BrindleCove.Game.Tests.Map;

/// <summary>Chests that stay for a while only, as the story has them.</summary>
public sealed class TideChestTests
{
    private const string TideChest = "TimerMapItem_TideChest_4_1";

    [Fact]
    public void The_time_of_a_chest_that_the_story_hides_begins_when_it_is_shown()
    {
        // The chest gets a quest visibility entry on its own cell. The cell is looked up from the
        // chest's definition, so the entry still meets it if the map is rearranged.
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("BramsDen", content =>
            content.ChangeMap("BramsDen", map => map.MetaDefinitionItems.Add(new()
            {
                CellPosition = map.MapItemDefinitions.Single(item => item.Id == TideChest).Rect.Position,
                MetaList = [new(MetaType.QuestVisibility) { Data = ["1"] }],
            }))));
        game.TapTitleAway();
        game.Reveal(TideChest);
        // As long as the absence further down that makes the chest vanish. Here it is hidden, so
        // the time must not count, and it can still be shown afterwards.
        game.CloseFor(1000);
        var chest = game.Reveal(TideChest);
        Assert.Equal((false, false), (chest.IsThere, HasBubble()));

        // The bubble has to follow at once, without a frame in between. When the chest is hidden
        // again, two frames are allowed.
        chest.Object.SetActive(true);
        Assert.True(HasBubble());
        chest.Object.SetActive(false);
        game.Frames(2);
        Assert.False(HasBubble());
        chest.Object.SetActive(true);
        game.Seconds(5);
        Assert.Equal((true, true), (chest.IsThere, HasBubble()));

        // Now that the chest has been shown its time runs, also while the game is minimised, and
        // 1000 seconds are more than it has.
        game.Minimize(1000);
        game.Seconds(5);
        Assert.Equal((false, false), (game.IsOnMap(TideChest), HasBubble()));
        Assert.Empty(game.Errors);

        bool HasBubble() => Scenes.All<TimerMapItemInteractionUI>().Any(bubble => bubble.MapItem.Definition.Id == TideChest);
    }

    /// <summary>The island may come again, and its chests with it.</summary>
    [Fact]
    public void Clocks_over_the_chests_of_an_island_end_when_it_leaves()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // Two clocks in the same group that differ in their key alone: the first has the manager's
        // prefix before the chest's name, the second has the bare name.
        var (there, here) = (ClockOf(TimerMapItemManager.TIMER_MAP_ITEM_TIMER_CLIENT_KEY_PREFIX + TideChest), ClockOf(TideChest));
        foreach (var clock in new[] { there, here })
        {
            game.Get<TimerManager>().StartTimer(new Owner(), clock, durationSeconds: 1000, isRepeating: false);
            game.Get<TimerMapItemManager>().TryAddTimerMapItemTimer(clock.KeyName);
        }

        // Of the 1000 seconds 60 have passed, so neither clock has run out by itself when the
        // signal comes. The prefixed one must be gone after it and the other must still run.
        game.CloseFor(60);
        game.Get<SignalBus>().Fire(new EventEndSignal());
        Assert.Equal((false, true), (game.Get<TimerManager>().IsTimerExist(there), game.Get<TimerManager>().IsTimerExist(here)));
        Assert.Empty(game.Errors);

        static TimerIdentifier ClockOf(string key) => new(TimerMapItemManager.TIMER_MAP_ITEM_TIMER_GROUP_KEY, key);
    }

    [Fact]
    public void A_chest_that_is_chosen_says_at_once_how_long_it_stays()
    {
        using var game = TestGame.Start(options => options.Island = "BramsDen");
        game.TapTitleAway();
        game.Reveal(TideChest);
        game.Seconds(1);
        var bubble = Scenes.All<TimerMapItemInteractionUI>().Single(bubble => bubble.MapItem.Definition.Id == TideChest);
        // Taken before the bubble is clicked, and the base for all later comparisons: each one
        // subtracts the time left now from this value.
        var atFirst = bubble.TimeSpanUI.Time.GetDuration();
        game.Seconds(60);
        bubble.SmallButton.Clicked.Invoke();
        game.Frames(2);
        // 60 seconds and two frames have passed, so a label that was not brought up to date while
        // unchosen would show a difference near zero.
        Assert.InRange((atFirst - bubble.TimeSpanUI.Time.GetDuration()).TotalSeconds, 60, 62);

        var window = game.Get<PopupManager>().Show(new SettingsPopupData())!;
        game.Seconds(60);
        game.Get<PopupManager>().Hide(window);
        // The bubble may need some frames to return after the window, which is why the upper bound
        // below is 125 and not 122.
        game.RunUntil(() => bubble.Object.ActiveInHierarchy);
        Assert.InRange((atFirst - bubble.TimeSpanUI.Time.GetDuration()).TotalSeconds, 120, 125);

        game.Loop.Clock.Start -= TimeSpan.FromHours(1); // its time begins anew then
        game.Seconds(5);
        // A count that simply went on would give more than 120 here. A small difference shows that
        // the full time is back, less the few seconds since.
        Assert.InRange((atFirst - bubble.TimeSpanUI.Time.GetDuration()).TotalSeconds, 1, 6);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_chest_that_nobody_gets_to_stays_shut_and_says_why()
    {
        // Without fog the chest is on the map from the start, so it need not be revealed, and the
        // way to it remains blocked.
        using var game = TestGame.Start(options =>
            (options.Island, options.Content) = ("BramsDen", content => content.LiftFog("BramsDen")));
        game.TapTitleAway();
        game.RunUntil(() => game.IsOnMap(TideChest));
        game.Seconds(1);
        var bubble = Scenes.All<TimerMapItemInteractionUI>().Single(bubble => bubble.MapItem.Definition.Id == TideChest);
        bubble.SmallButton.Clicked.Invoke();
        game.Frames(2);
        bubble.UseButton.Clicked.Invoke();
        Assert.Equal("First clear a path to it.", game.Get<TooltipComponent>().Text.Text.TrimEnd());
        // Long enough for an opening that was wrongly begun to end and take the chest away.
        game.Seconds(20);
        Assert.True(bubble.MapItem.IsThere);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nothing_hangs_over_a_chest_while_something_else_is_played_over_the_island()
    {
        using var game = TestGame.Start(options => options.Island = "BramsDen");
        game.TapTitleAway();
        game.Reveal(TideChest);
        game.Seconds(1);
        var (bubble, popups) = (Scenes.All<TimerMapItemInteractionUI>().First(), game.Get<PopupManager>());
        // The lock must hide the bubble within the call, as no frame runs before the check.
        game.Get<SceneInterruptManager>().LockAll();
        Assert.False(bubble.Object.ActiveInHierarchy);
        popups.Show(new InventoryPopupData(ResourceItemCategory.Farm));
        game.Seconds(1);
        // Closing a popup could bring the bubbles back, so the lock has to outlast a popup that
        // opens and closes under it.
        popups.HideActivePopups();
        game.Seconds(1);
        Assert.False(bubble.Object.ActiveInHierarchy);
        game.Get<SceneInterruptManager>().UnlockAll();
        Assert.True(bubble.Object.ActiveInHierarchy);
        Assert.Empty(game.Errors);
    }

    /// <summary>Of an island without any it says that all stays as it is.</summary>
    [Fact]
    public void Whoever_wants_to_sail_home_reads_that_the_tide_takes_what_they_leave_in_its_chests()
    {
        using var game = TestGame.Start(options => options.Island = "BramsDen");
        game.TapTitleAway();
        // Read before the chest is revealed, and compared at the end with what the sign says once
        // the chest is gone.
        var nothingSeen = ReadSign();
        game.Reveal(TideChest);
        game.Seconds(1);
        Assert.Equal("The tide takes its chests back. All else stays.", ReadSign());
        game.Minimize(1000);
        game.Seconds(5);
        // One comparison for two readings: the first must be the fixed sentence, and the last must
        // equal the first.
        Assert.Equal(("This island stays as you leave it.", nothingSeen), (nothingSeen, ReadSign()));
        Assert.Empty(game.Errors);

        // Opens the sign for each reading and closes it again, so that no reading gets words left
        // from an earlier opening.
        string ReadSign()
        {
            var sign = game.Get<HomeArea>().Sign;
            sign.Open();
            game.Seconds(0.5f);
            var words = sign.IslandText.Object.Get<Label>()!.Text;
            sign.Close();
            return words;
        }
    }

    [Fact]
    public void Nothing_over_a_chest_answers_while_dynamite_burns()
    {
        using var game = TestGame.Start(options => options.Island = "BramsDen");
        game.TapTitleAway();
        var chest = game.Reveal(TideChest);
        game.Get<ICameraController>().SetPositionAndZoom(chest.Definition.Rect.Position, 0);
        game.Seconds(2);
        // The same pixel is asked three times, before, during and after the burning. That works
        // because the camera was placed first and is not moved again by the test.
        var place = UIUtils.GetWorldRectCenter(Scenes.All<TimerMapItemInteractionUI>()
            .Single(bubble => bubble.MapItem == chest).SmallButton.Rect());
        Assert.NotNull(EventSystem.TopUiAt(place));
        // Six cells to the side, so the dynamite does not lie on the chest itself. The cell's Y
        // becomes Z in the world.
        var cell = chest.Definition.Rect.Position + new Vector2I(6, 0);
        game.Get<IPowerUpManager>().CreatePowerUp(new(cell.X, 0, cell.Y), Quaternion.Identity, PowerUpType.DynamiteSmall, cell);
        game.Seconds(1);
        Assert.Null(EventSystem.TopUiAt(place));
        game.Seconds(6);
        Assert.NotNull(EventSystem.TopUiAt(place));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// A timer needs a subscriber to start, and nothing here depends on being told of its end.
    /// </summary>
    private sealed class Owner : ITimerSubscriber
    {
        public void TimerFinished(TimerIdentifier identifier, int callTimes) { }
    }
}
