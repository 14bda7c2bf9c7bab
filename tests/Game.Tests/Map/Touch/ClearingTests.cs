using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Animations;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Navigation.Reachability;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Tasks.Clearing;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Queue;

namespace BrindleCove.Game.Tests.Map.Touch;

public sealed class ClearingTests
{
    private const int CoinsAtFirst = 150;

    [Fact]
    public void The_second_tap_on_a_tree_clears_it()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6), energy: 25);

        game.Tap(6, 6);
        Assert.Equal("10", game.Bubbles.FocusedBubble?.EnergyAmountText.Text);
        Assert.Equal(25, game.Energy);

        var tree = game.ItemAt(6, 6)!;
        game.Tap(6, 6);
        Assert.Null(game.Bubbles.FocusedBubble);
        Assert.Equal(MapItemViewState.Removing, tree.ViewState);
        game.UntilCleared();
        Assert.Null(game.ItemAt(6, 6));
        Assert.Equal((15, CoinsAtFirst + 7, 3), (game.Energy, game.Coins, game.Count(TouchGame.Wood)));
        AssertQuiet(game);
    }

    /// <summary>What comes next is marked, stands in front, and must not be paid for by accident.</summary>
    [Fact]
    public void One_click_too_many_orders_nothing_else()
    {
        using var game =
            new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 7, 7), energy: 25);
        var place = game.PlaceOf(6, 6);
        for (var i = 0; i < 5; i++) game.Loop.Finger.Tap(place);
        game.UntilCleared();
        Assert.Equal((null, 15), (game.ItemAt(6, 6), game.Energy));
        Assert.NotNull(game.ItemAt(7, 7));
    }

    /// <summary>Whoever has asked for it may read slowly.</summary>
    [Fact]
    public void A_price_that_nobody_pays_goes_after_a_while_unless_a_guide_shows_it()
    {
        using var game = new TouchGame(
            TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 10, 6)
                .With(MapItemType.Chest, "Sea-Chest", 10, 10));
        game.Tap(6, 6);
        game.Loop.Seconds(45);
        game.Tap(6, 6);
        game.UntilCleared();
        Assert.Equal((null, game.ItemAt(10, 6)), (game.ItemAt(6, 6), game.Bubbles.FocusedMapItem));
        game.Loop.Seconds(10);
        Assert.False(game.Bubbles.IsAny);

        game.Handler.ShowFocusedBasicMapItemUI(game.ItemAt(10, 6));
        game.Loop.Seconds(65);
        game.Tap(10, 10); // a chest on the way changes nothing
        game.Loop.Seconds(65);
        Assert.Equal((null, game.ItemAt(10, 6)), (game.ItemAt(10, 10), game.Bubbles.FocusedMapItem));
    }

    /// <summary>They are meant for what lies there.</summary>
    [Fact]
    public void What_nobody_has_asked_for_draws_no_clicks_whatever_else_is_touched()
    {
        using var game = new TouchGame(
            TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 10, 6)
                .With(MapItemType.Rock, "Granite", 10, 10));
        game.Tap(6, 6);
        game.Tap(6, 6);
        game.UntilCleared();
        game.Tap(10, 10); // the player hasn't the level for it
        var marked = new List<MapItem>();
        game.Handler.AddMarkedItems(marked);
        Assert.Equal(game.ItemAt(10, 6), game.Bubbles.FocusedMapItem);
        Assert.Empty(marked);
    }

    [Theory]
    [InlineData(0.5f, true)]
    [InlineData(2, false)]
    public void Whoever_pays_a_price_just_as_it_goes_has_paid(float late, bool isOrdered)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Tap(6, 6);
        Assert.Equal(game.ItemAt(6, 6), game.Bubbles.FocusedMapItem);
        game.Loop.RunUntil(() => !game.Bubbles.IsAny, maxSeconds: 70);
        game.Loop.Seconds(late);
        game.Tap(6, 6);
        Assert.Equal(isOrdered, !game.Removals.IsQueueEmpty());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void Many_things_wait_for_few_people(int people)
    {
        var island = TouchGame.Island();
        for (var i = 0; i < 6; i++) island.With(MapItemType.Tree, "Pine", 3 + (i * 2), 6);
        using var game = new TouchGame(island, energy: 50, people: [.. new[] { "Maren", "Arlen", "Tobo" }.Take(people)]);
        foreach (var tree in game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems())
            Assert.True(game.Removals.TryRemoveMapItem(tree, isApplicationQuiting: false, partialRemovable: true));

        // The sixth tree finds no energy left. It doesn't wait for ever.
        game.UntilCleared(maxSeconds: 120);
        Assert.Single(game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems());
        Assert.Equal((0, 15), (game.Energy, game.Count(TouchGame.Wood)));
        AssertQuiet(game);
    }

    /// <summary>People run about between the things, and from far away those stand close together.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Quick_clicks_leave_nothing_out(float zoom)
    {
        using var game = TestGame.Start(options => options.Island = "GardensOfGold");
        game.TapTitleAway();
        game.Seconds(5);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 500);
        game.Get<ICameraController>().SetPositionAndZoom(new(7, 28), zoom); // no trunk is hidden there
        game.Frames(2);
        var ordered = new List<MapItem>();
        game.Get<SignalBus>().Subscribe<MapItemRemoveProcessStartedSignal>(signal => ordered.Add(signal.MapItem));
        var garden =
            game.Get<ClearableItems>().FindAll().Where(item => !game.Get<Ornaments>().Contains(item)).OrderBy(item => Vector2.Distance(PlaceOf(item), Screen.Size / 2)).Take(10).ToList();
        foreach (var item in garden)
        {
            game.Loop.Finger.Tap(PlaceOf(item));
            game.Seconds(0.3f);
            game.Loop.Finger.Tap(PlaceOf(item));
            game.Seconds(0.5f);
        }

        game.RunUntil(game.Get<IMapItemRemoveManager>().IsQueueEmpty, maxSeconds: 60);
        Assert.Empty(garden.Except(ordered).Select(item => item.Definition.Id));

        Vector2 PlaceOf(MapItem item) => game.PlaceOnMap(item.Definition.Id!);
    }

    /// <summary>The next price comes up by itself, and here just where the mouse still is.</summary>
    [Fact]
    public void A_second_click_in_the_same_place_pays_for_nothing_else()
    {
        using var game =
            new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 9, 5), prices: 3);
        var (there, energy, camera) = (game.PlaceOf(6, 6), game.Energy, game.Camera.CameraPositionController);
        game.Loop.Finger.Tap(there);
        game.Loop.Finger.Tap(there);
        var way = game.Camera.GetCamera().OnGround(game.PlaceOf(9, 5)) - game.Camera.GetCamera().OnGround(there);
        camera.MoveToPosition(camera.GetWorldPosition() + way, 0.1f, null);
        game.Loop.Seconds(1.5f);
        Assert.Equal(game.ItemAt(9, 5), game.Bubbles.FocusedMapItem);

        game.Loop.Finger.Tap(there);
        game.Loop.Seconds(6);
        Assert.Equal((energy - 10, null), (game.Energy, game.ItemAt(6, 6)));
        game.Loop.Finger.Tap(there);
        game.Loop.RunUntil(() => game.Energy == energy - 20);
    }

    [Fact]
    public void Whoever_only_looks_hears_that_a_second_click_clears()
    {
        var pines = new[] { (4, 6), (6, 6), (8, 4), (11, 4) };
        var island = TouchGame.Island();
        foreach (var (x, y) in pines) island.With(MapItemType.Tree, "Pine", x, y);
        using var game = new TouchGame(island);
        var heard = pines.Select(pine => IsTold(pine.Item1, pine.Item2)).ToList();
        Assert.Equal([false, false, true, true], heard);
        game.Loop.Finger.Tap(game.PlaceOf(11, 4));
        game.Loop.Seconds(4);
        Assert.Equal([false, false], pines[..2].Select(pine => IsTold(pine.Item1, pine.Item2)));

        bool IsTold(int x, int y)
        {
            game.Loop.Finger.Tap(game.PlaceOf(x, y));
            var isTold = game.Get<TooltipComponent>().IsShowing;
            game.Loop.Seconds(3);
            return isTold;
        }
    }

    [Fact]
    public void What_somebody_is_sent_to_is_not_paid_for_twice()
    {
        using var game =
            new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 4, 6).With(MapItemType.Tree, "Pine", 8, 6), people: ["Arlen"]);
        var (first, second) = (game.ItemAt(4, 6)!, game.ItemAt(8, 6)!);
        game.Removals.TryRemoveMapItem(first, false, true);
        game.Removals.TryRemoveMapItem(second, false, true);
        Assert.False(game.Removals.TryRemoveMapItem(first, false, true));

        game.Removals.MakeInteractableAllQueuedItems(); // a window has opened
        game.Tap(8, 6);
        Assert.Equal(second, game.Bubbles.FocusedMapItem);
        game.Loop.RunUntil(() => second.ViewState == MapItemViewState.Removing);
        Assert.Null(game.Bubbles.BubbleOf(second));
        game.UntilCleared();
        Assert.Equal((30, 6), (game.Energy, game.Count(TouchGame.Wood)));
        AssertQuiet(game);
    }

    /// <summary>Their work ends with them, and what still waits must not write them down as somebody who is here.</summary>
    [Theory]
    [InlineData(0)] // before the first blow
    [InlineData(0.5f)]
    public void Whoever_leaves_the_island_is_sent_nowhere_else(float secondsAtWork)
    {
        using var game =
            new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 4, 6).With(MapItemType.Tree, "Pine", 8, 6), people: ["Arlen"]);
        var (island, states) = (game.ItemAt(4, 6)!.Definition.MapIndex, game.Get<ICharacterLastStateManager>());
        game.Removals.TryRemoveMapItem(game.ItemAt(4, 6)!, false, true);
        game.Removals.TryRemoveMapItem(game.ItemAt(8, 6)!, false, true);
        game.Loop.RunUntil(() => game.Energy == 40);
        game.Loop.Seconds(secondsAtWork);

        Assert.NotNull(states.CommitRemoveState(island, "Arlen")); // as a scene does
        game.Get<ICharacterManager>().DespawnCharacter(game.Get<ICharacterManager>().GetCharacterController("Arlen")!.GetModel());
        Assert.Null(states.CommitRemoveState(island, "Arlen"));
        game.Loop.Seconds(3);
        Assert.Equal((3, false), (game.Count(TouchGame.Wood), game.Get<ICutscenePlayQueue>().PlayLockBin.IsLocked()));
        Assert.Empty(game.Loop.Errors);
    }

    /// <summary>Their work goes on, and takes them far away.</summary>
    [Fact]
    public void Nobody_is_seen_at_work_while_a_window_is_open()
    {
        using var game = new TouchGame(
            TouchGame.Island().With(MapItemType.Tree, "Pine", 4, 6).With(MapItemType.Tree, "Pine", 15, 15), people: ["Arlen"]);
        game.Removals.TryRemoveMapItem(game.ItemAt(4, 6)!, false, true);
        game.Removals.TryRemoveMapItem(game.ItemAt(15, 15)!, false, true);
        var (arlen, wasSeen) = (game.Get<ICharacterManager>().GetCharacterController("Arlen")!, false);
        game.Loop.RunUntil(() => arlen.Object.GetBelow<WorkProgressBar>() is { Object.ActiveInHierarchy: true });
        var bar = arlen.Object.GetBelow<WorkProgressBar>()!;

        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Loop.Seconds(0.5f);
        game.Loop.RunUntil(() =>
        {
            wasSeen |= arlen.View.IsVisible || bar.Object.ActiveInHierarchy;
            return game.Removals.IsQueueEmpty();
        });
        Assert.Equal((30, false), (game.Energy, wasSeen));
        game.Whole.Press(Key.Escape);
        game.Loop.Seconds(1);
        Assert.True(arlen.View.IsVisible);
        AssertQuiet(game);
    }

    [Fact]
    public void Too_little_energy_clears_a_part()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Bush, "Bramble", 6, 6));
        foreach (var (energy, owed, wood) in new[] { (25, 75, 2), (25, 50, 4), (75, 0, 10) })
        {
            game.Give(ExchangeType.Score, ScoreType.Energy, energy);
            if (game.Bubbles.FocusedBubble == null) game.Tap(6, 6);
            game.Tap(6, 6);
            game.UntilCleared();
            Assert.Equal(wood, game.Count(TouchGame.Wood));
            Assert.Equal(owed, game.ItemAt(6, 6) is { } bush ? game.Removals.GetRequiredEnergy(bush.Definition) : 0);
            if (owed > 0) Assert.Equal($"{owed}", game.Bubbles.FocusedBubble?.EnergyAmountText.Text);
        }

        Assert.Equal(25, game.Energy);
        AssertQuiet(game);
    }

    [Theory]
    [InlineData("blast")]
    [InlineData("path")] // it stands in the way of something that the game opens
    [InlineData("quest")] // one that ends by itself
    public void What_goes_at_once_gives_only_what_it_still_owes(string reason)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Bush, "Bramble", 6, 6), energy: 25);
        game.Tap(6, 6);
        game.Tap(6, 6);
        game.UntilCleared();
        Assert.Equal(2, game.Count(TouchGame.Wood));

        var bush = game.ItemAt(6, 6)!;
        bush.Definition.IsEssential = true; // others in the way give nothing
        if (reason == "blast") game.Removals.RemoveMapItemsWithPowerUp([bush]);
        else if (reason == "path") game.Get<ObstacleRemoval>().Remove(bush.Definition);
        else game.Get<AutomaticClearing>().ClearObstacle(bush.Definition);
        game.Loop.Seconds(5);
        Assert.Equal(10, game.Count(TouchGame.Wood));
        AssertQuiet(game);
    }

    /// <summary>Who was sent pays the old price, and the rest costs what clearing costs by then.</summary>
    [Fact]
    public void What_is_still_owed_follows_the_price_of_today()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Bush, "Bramble", 6, 6), energy: 25);
        game.Tap(6, 6);
        game.Tap(6, 6);
        game.Get<IBuffManager>().AddBuff("DecreaseEnergyRequirement", new(), 0.5f);
        game.UntilCleared();
        Assert.Equal((0, 2, "25"), (game.Energy, game.Count(TouchGame.Wood), game.Bubbles.FocusedBubble?.EnergyAmountText.Text));
    }

    [Fact]
    public void Whoever_is_called_away_comes_back_at_the_price_that_was_agreed()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 15, 15), energy: 25, people: ["Arlen"]);
        var (buffs, wind) = (game.Get<IBuffManager>(), new KeyValueParameters());
        buffs.AddBuff("DecreaseEnergyRequirement", wind, 0.5f);
        game.Removals.TryRemoveMapItem(game.ItemAt(15, 15)!, false, true);
        game.Loop.Seconds(0.3f);
        buffs.RemoveBuff("DecreaseEnergyRequirement", wind, 0.5f);
        game.Get<ICharacterMoveManager>()
            .MoveCharacter(game.Get<ICharacterManager>().GetCharacterController("Arlen")!, new(1, 8), false, false, true, true, null);
        game.UntilCleared();
        Assert.Equal((null, 20), (game.ItemAt(15, 15), game.Energy));
        AssertQuiet(game);
    }

    /// <summary>Half of the price was paid, and then all of it is only half as much.</summary>
    [Fact]
    public void What_a_wind_has_made_free_needs_no_energy()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Bush, "Bramble", 6, 6), energy: 50);
        game.Tap(6, 6);
        game.Tap(6, 6);
        game.UntilCleared();
        var (buffs, wind, bubble) = (game.Get<IBuffManager>(), new KeyValueParameters(), game.Bubbles.FocusedBubble!);
        Assert.Equal((0, "50", true), (game.Energy, bubble.EnergyAmountText.Text, bubble.EnergyArea.ActiveSelf));
        buffs.AddBuff("DecreaseEnergyRequirement", wind, 0.5f);
        Assert.True(bubble.HandArea.ActiveSelf);
        buffs.RemoveBuff("DecreaseEnergyRequirement", wind, 0.5f);
        Assert.Equal(("50", true), (bubble.EnergyAmountText.Text, bubble.EnergyArea.ActiveSelf));

        buffs.AddBuff("DecreaseEnergyRequirement", wind, 0.5f);
        game.Tap(6, 6);
        game.UntilCleared();
        Assert.Equal((null, 10), (game.ItemAt(6, 6), game.Count(TouchGame.Wood)));
        AssertQuiet(game);
    }

    [Fact]
    public void Some_things_cost_goods_and_some_nothing()
    {
        var island = TouchGame.Island().With(MapItemType.Tree, "Oak", 6, 6).With(MapItemType.Chest, "Sea-Chest", 9, 6)
            .With(MapItemType.Flower, "Daisies", 6, 9);
        using var game = new TouchGame(island, energy: 0);
        game.Give(ExchangeType.ResourceItem, TouchGame.Key, 2);

        game.Tap(9, 6); // a chest opens at once
        Assert.Null(game.ItemAt(9, 6));
        game.Loop.Seconds(2);
        Assert.Equal(CoinsAtFirst + 20, game.Coins);
        game.Handler.ClearAll();

        foreach (var (x, y) in new[] { (6, 6), (6, 9) })
        {
            game.Tap(x, y);
            game.Tap(x, y);
            game.UntilCleared();
            Assert.Null(game.ItemAt(x, y));
            game.Handler.ClearAll();
        }

        Assert.Equal((1, 6), (game.Count(TouchGame.Key), game.Count(TouchGame.Wood)));
        AssertQuiet(game);
    }

    [Fact]
    public void Nobody_goes_where_goods_are_missing_by_now()
    {
        using var game = new TouchGame(
            TouchGame.Island().With(MapItemType.Tree, "Oak", 4, 6).With(MapItemType.Tree, "Oak", 8, 6), people: ["Arlen"]);
        game.Give(ExchangeType.ResourceItem, TouchGame.Key, 1);
        var orders = 0;
        game.Signals.Subscribe<MapItemRemoveProcessStartedSignal>(() => orders++);
        foreach (var x in new[] { 4, 8 }) Assert.True(game.Removals.TryRemoveMapItem(game.ItemAt(x, 6)!, false, true));
        game.UntilCleared();
        Assert.Equal((1, null, 0), (orders, game.ItemAt(4, 6), game.Count(TouchGame.Key)));
        Assert.Equal(MapItemViewState.Normal, game.ItemAt(8, 6)!.ViewState);
        AssertQuiet(game);
    }

    [Theory]
    [InlineData("walks")]
    [InlineData("works")]
    public void An_explosion_frees_whoever_was_busy_with_what_it_clears(string what)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6), energy: 25);
        var tree = game.ItemAt(6, 6)!;
        game.Removals.TryRemoveMapItem(tree, false, true);
        if (what == "works") game.Loop.RunUntil(() => game.Energy == 15);
        game.Removals.RemoveMapItemsWithPowerUp([tree]);
        game.UntilCleared();

        // Paid once, whoever cleared it.
        Assert.Null(game.ItemAt(6, 6));
        Assert.Equal((what == "works" ? 15 : 25, 3), (game.Energy, game.Count(TouchGame.Wood)));
        AssertQuiet(game);
        game.Loop.RunUntil(() => game.Get<ICharacterManager>().Present.All(HasTime));
    }

    /// <summary>Or they would leave a creek in the middle of their work.</summary>
    [Fact]
    public void Whoever_has_more_to_clear_has_no_time_to_stroll()
    {
        using var game =
            new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 4, 6).With(MapItemType.Tree, "Pine", 8, 6), people: ["Arlen"]);
        var (first, second) = (game.ItemAt(4, 6)!, game.ItemAt(8, 6)!);
        game.Removals.TryRemoveMapItem(first, false, true);
        game.Removals.TryRemoveMapItem(second, false, true);
        game.Loop.RunUntil(() => !first.Object.ActiveInHierarchy);
        while (!game.Removals.IsQueueEmpty())
        {
            Assert.False(HasTime(game.Get<ICharacterManager>().Present[0]));
            game.Loop.Frames(1);
        }
    }

    [Theory]
    [InlineData("walks")]
    [InlineData("works")]
    public void Whoever_is_sent_elsewhere_gets_there_though_more_is_to_be_cleared(string what)
    {
        var island = TouchGame.Island().With(MapItemType.Tree, "Pine", 15, 15).With(MapItemType.Tree, "Pine", 3, 15);
        using var game = new TouchGame(island, energy: 25, people: ["Arlen"]);
        foreach (var (x, y) in new[] { (15, 15), (3, 15) }) game.Removals.TryRemoveMapItem(game.ItemAt(x, y)!, false, true);
        if (what == "works") game.Loop.RunUntil(() => game.Energy == 15);
        else game.Loop.Seconds(0.3f);
        var hasArrived = false;
        game.Get<ICharacterMoveManager>().MoveCharacter(
            game.Get<ICharacterManager>().Present[0], new(1, 8), false, false, true, true, () => hasArrived = true);
        game.Loop.RunUntil(() => hasArrived);
        game.UntilCleared();
        Assert.Equal(5, game.Energy); // and then he goes on with the rest
        AssertQuiet(game);
    }

    [Theory]
    [InlineData(0)] // before they have set out
    [InlineData(0.3f)]
    public void What_somebody_had_to_leave_waits_for_them(float seconds)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 15, 15), energy: 25, people: ["Arlen"]);
        var tree = game.ItemAt(15, 15)!;
        game.Removals.TryRemoveMapItem(tree, false, true);
        game.Loop.Seconds(seconds);
        game.Get<ICharacterMoveManager>()
            .StopCharacter(game.Get<ICharacterManager>().GetCharacterController("Arlen")!);
        game.Loop.Seconds(0.3f);
        Assert.Equal((25, true), (game.Energy, game.Removals.IsMapItemInQueue(tree)));
        game.UntilCleared();
        Assert.Equal((15, null), (game.Energy, game.ItemAt(15, 15)));
        AssertQuiet(game);
    }

    /// <summary>Or it would wait for them for ever.</summary>
    [Fact]
    public void Nobody_is_taken_out_of_a_scene_to_clear_something()
    {
        using var game =
            new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 15, 15), energy: 25, people: ["Arlen", "Maren"]);
        game.Whole.TapTitleAway();
        var (queue, people, tree) = (game.Get<CutscenePlayQueue>(), game.Get<ICharacterManager>(), game.ItemAt(15, 15)!);
        game.Removals.TryRemoveMapItem(tree, false, true);
        var scene = SmallStory.Scene(Walk("Arlen", "4"), Walk("Maren", "8"), ["Wait", "Duration", "1"]);
        var (start, arlen, maren, wait) = (scene.Data[0], scene.Data[1], scene.Data[2], scene.Data[3]);
        (start.NextCommands, arlen.NextCommands) = ([arlen.Id, maren.Id], [wait.Id]); // both at once
        (maren.Requirements, wait.Requirements) = ([start.Id], [arlen.Id, maren.Id]);
        queue.EnqueueCutsceneByMap(new(scene.Name, [], IsPreCutscene: true) { Rest = scene }, tree.Definition.MapIndex);
        game.Loop.Seconds(0.2f);
        game.Get<ICharacterMoveManager>().StopCharacter(people.Present.Single(game.Removals.IsAtWork));

        game.Loop.RunUntil(queue.IsPlaying);
        game.Loop.RunUntil(() => !queue.IsPlaying(), maxSeconds: 20);
        game.UntilCleared();
        Assert.Equal((15, null), (game.Energy, game.ItemAt(15, 15)));
        AssertQuiet(game);

        static string[] Walk(string who, string y) => ["MoveCharacter", "Character", who, "CellX", "1", "CellY", y, "Facing", "Right"];
    }

    [Fact]
    public void Whoever_is_sent_elsewhere_comes_back()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 15, 15), energy: 25, people: ["Arlen"]);
        var tree = game.ItemAt(15, 15)!;
        game.Removals.TryRemoveMapItem(tree, false, true);
        game.Loop.Seconds(0.3f);
        var arlen = game.Get<ICharacterManager>().GetCharacterController("Arlen")!;
        game.Get<ICharacterMoveManager>().MoveCharacter(arlen, new(1, 8), false, false, true, true, null);
        game.UntilCleared();
        Assert.Equal((15, null), (game.Energy, game.ItemAt(15, 15)));
        AssertQuiet(game);
    }

    [Fact]
    public void What_may_not_be_cleared_in_part_is_refused()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6), energy: 9);
        string? reason = null;
        game.Signals.Subscribe<MapItemEnergyInsufficientSignal>(signal => reason = signal.Reason);
        Assert.False(game.Removals.TryRemoveMapItem(game.ItemAt(6, 6)!, false, partialRemovable: false));
        Assert.Equal("MapItem.NonPartial.Remove", reason);
    }

    private static bool HasTime(CharacterController person) => !person.Object.Get<DefaultIdleBehaviour>()!.LockBin.IsLocked();

    private static void AssertQuiet(TouchGame game)
    {
        Assert.True(game.Removals.IsQueueEmpty());
        Assert.False(game.Get<IMapInteractionManager>().GetMapItemInteractionsLockBin().IsLocked());
        Assert.Empty(game.Loop.Errors);
    }
}
