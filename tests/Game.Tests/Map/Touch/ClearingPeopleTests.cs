/*
 * Follows the clearing of map items from the order to the reward, and checks who is sent, what is
 * paid and what becomes of an order when its person is stopped, called elsewhere, despawned or
 * needed in a scene. The tests put trees on a small island and order them through
 * TryRemoveMapItem, which sends somebody or lets the tree wait in the queue, and then run the game
 * loop. Energy is taken on arrival and not with the order, so a drop in energy is the sign that a
 * walk has ended and the work begins. A pine costs 10 energy and gives 3 wood.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Animations;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Queue;

namespace BrindleCove.Game.Tests.Map.Touch;

/// <summary>Who clears what the player has paid for.</summary>
public sealed class ClearingPeopleTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void Many_things_wait_for_few_people(int people)
    {
        var island = TouchGame.Island();
        for (var i = 0; i < 6; i++) island.With(MapItemType.Tree, "Pine", 3 + (i * 2), 6);
        using var game = new TouchGame(island, energy: 50, people: [.. new[] { "Maren", "Arlen", "Tobo" }.Take(people)]);
        // All six orders are accepted although 50 energy covers only five, because nothing is
        // charged until somebody reaches the tree.
        foreach (var tree in game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems())
            Assert.True(game.Removals.TryRemoveMapItem(tree, isApplicationQuiting: false, partialRemovable: true));

        // The sixth tree finds no energy left. It doesn't wait for ever.
        game.UntilCleared(maxSeconds: 120);
        // Five pines at 10 each use up the 50 energy and give 5 * 3 = 15 wood. The sixth stays on
        // the map and its order is dropped, or the queue would not have emptied.
        Assert.Single(game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems());
        Assert.Equal((0, 15), (game.Energy, game.Count(TouchGame.Wood)));
        game.AssertQuiet();
    }

    /// <summary>The island names somebody for it, or he likes such work. He comes last otherwise.</summary>
    [Theory]
    [InlineData("free", true, "Tobo")]
    [InlineData("busy", true, null)]
    [InlineData("away", true, "Maren")]
    [InlineData("free", false, "Tobo")]
    [InlineData("busy", false, null)]
    [InlineData("away", false, "Maren")]
    public void What_is_meant_for_one_of_them_waits_for_him_if_he_is_there(string heIs, bool isNamed, string? sent)
    {
        var island = TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6);
        if (isNamed) island.WithMeta(MetaType.ForceCharacterItemRemove, 6, 6, "Tobo");
        using var game = new TouchGame(island, change: content => content.ChangeTable("CharacterInfos", table =>
        {
            var tobo = table["CharacterInfos"]!.AsArray().Single(info => (string?)info!["TemplateName"] == "Tobo")!;
            // Without the mark on the island, a liking for trees is written into Tobo's row before
            // the game starts, so both ways of choosing him face the same three cases.
            if (!isNamed) tobo["Preferences"]!.AsArray().Add(nameof(MapItemType.Tree));
        }));
        var (people, moves) = (game.Get<ICharacterManager>(), game.Get<ICharacterMoveManager>());
        string? who = null;
        // Stays null for as long as nobody is sent, which is how the test sees that the order
        // waits.
        game.Signals.Subscribe<MapItemRemoveProcessStartedSignal>(signal => who = signal.CharacterController.GetModel().TemplateName);
        // A locked Tobo is still on the island, so the tree waits for him. A despawned one is not
        // waited for, and Maren goes instead.
        if (heIs == "busy") moves.LockCharacterMove("Tobo", "Test");
        if (heIs == "away") people.DespawnCharacter(people.GetCharacterController("Tobo")!.GetModel());
        game.Removals.TryRemoveMapItem(game.ItemAt(6, 6)!, false, true);
        Assert.Equal(sent, who);
        moves.UnlockCharacterMove("Tobo", "Test");
        // Runs the queue by hand now that the lock is gone. Only in the busy case does this send
        // anybody, and it has to be Tobo; in the others the name from the first sending must still
        // stand.
        game.Get<ClearingQueue>().Process();
        Assert.Equal(sent ?? "Tobo", who);
    }

    [Fact]
    public void What_somebody_is_sent_to_is_not_paid_for_twice()
    {
        using var game =
            new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 4, 6).With(MapItemType.Tree, "Pine", 8, 6), people: ["Arlen"]);
        var (first, second) = (game.ItemAt(4, 6)!, game.ItemAt(8, 6)!);
        game.Removals.TryRemoveMapItem(first, false, true);
        game.Removals.TryRemoveMapItem(second, false, true);
        // Arlen is on his way to this tree already, so a further order for it is refused.
        Assert.False(game.Removals.TryRemoveMapItem(first, false, true));

        game.Removals.MakeInteractableAllQueuedItems(); // a window has opened
        // The second tree still waits for Arlen, yet a tap gives it the focus and a bubble. That
        // bubble has to be gone by the time he starts to remove the tree.
        game.Tap(8, 6);
        Assert.Equal(second, game.Bubbles.FocusedMapItem);
        game.Loop.RunUntil(() => second.ViewState == MapItemViewState.Removing);
        Assert.Null(game.Bubbles.BubbleOf(second));
        game.UntilCleared();
        // Two payments of 10 from 50 leave 30, and two pines give 6 wood. A tree paid for twice
        // would leave 20.
        Assert.Equal((30, 6), (game.Energy, game.Count(TouchGame.Wood)));
        game.AssertQuiet();
    }

    [Fact]
    public void What_waits_already_is_ordered_only_once_however_often_it_is_clicked()
    {
        using var game =
            new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 4, 6).With(MapItemType.Tree, "Pine", 8, 6), people: ["Arlen"]);
        var second = game.ItemAt(8, 6)!;
        game.Removals.TryRemoveMapItem(game.ItemAt(4, 6)!, false, true);
        game.Removals.TryRemoveMapItem(second, false, true);
        game.Removals.MakeInteractableAllQueuedItems(); // a window has opened
        // The first tap opens the bubble of the waiting tree and the second orders it again. That
        // must renew the order it has and not add another one: the tree is locked, its bubble is
        // gone, and in the end only two payments have been made.
        for (var click = 0; click < 2; click++)
        {
            game.Tap(8, 6);
            game.Loop.Seconds(0.6f);
        }

        Assert.True(game.Get<IMapInteractionManager>().IsMapItemLocked(second));
        Assert.Null(game.Bubbles.BubbleOf(second));
        game.UntilCleared();
        Assert.Equal((30, 6), (game.Energy, game.Count(TouchGame.Wood)));
        game.AssertQuiet();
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
        // The default 50 has dropped by the price of one pine, so Arlen stands at the first tree
        // and has paid for it.
        game.Loop.RunUntil(() => game.Energy == 40);
        game.Loop.Seconds(secondsAtWork);

        Assert.NotNull(states.CommitRemoveState(island, "Arlen")); // as a scene does
        game.Get<ICharacterManager>().DespawnCharacter(game.Get<ICharacterManager>().GetCharacterController("Arlen")!.GetModel());
        // The call before the despawning took his state away. It must still be missing, which it
        // would not be if the second tree had been given to him on his way out.
        Assert.Null(states.CommitRemoveState(island, "Arlen"));
        game.Loop.Seconds(3);
        // The first tree was paid for, so it gives its 3 wood although its worker is gone, and the
        // second gives nothing. The lock that holds back scenes must have been released as well.
        Assert.Equal((3, false), (game.Count(TouchGame.Wood), game.Get<ICutscenePlayQueue>().PlayLockBin.IsLocked()));
        Assert.Empty(game.Loop.Errors);
    }

    /// <summary>What one of them had to leave is no work for those who still stand ashore.</summary>
    [Fact]
    public void Nobody_sets_out_to_clear_anything_while_the_party_boards()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 18, 18));
        var sent = 0;
        game.Whole.TapTitleAway();
        game.Removals.TryRemoveMapItem(game.ItemAt(18, 18)!, false, true);
        // Subscribed after the order, so the first sending is not counted. The number rises only
        // if somebody is sent once the party has begun to leave.
        game.Signals.Subscribe<MapItemRemoveProcessStartedSignal>(() => sent++);
        game.Get<IExpeditionManager>().StartChangeExpedition("Base");
        game.Loop.RunUntil(() => game.Get<ICharacterManager>().Present.Count == 0, maxSeconds: 30);
        // Full energy shows that whoever had been sent at first didn't get to the tree either.
        Assert.Equal((50, 0), (game.Energy, sent));
        Assert.Empty(game.Loop.Errors);
    }

    /// <summary>The icons of it may never arrive.</summary>
    [Fact]
    public void Whoever_sails_away_from_their_work_has_all_that_it_gives()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Removals.TryRemoveMapItem(game.ItemAt(6, 6)!, false, true);
        game.Loop.RunUntil(() => game.Energy == 40);
        game.Get<IExpeditionManager>().StartChangeExpedition("Base");
        // Coins and wood are compared as soon as the queue is empty, with no extra time for icons
        // to fly. The pine's 7 coins and 3 wood must have been credited by then.
        game.Loop.RunUntil(game.Removals.IsQueueEmpty);
        Assert.Equal((TouchGame.CoinsAtFirst + 7, 3), (game.Coins, game.Count(TouchGame.Wood)));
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
        // The progress bar appears once the work on the near tree has begun. It is looked up here
        // and kept, so that it can be watched later while it is hidden.
        game.Loop.RunUntil(() => arlen.Object.GetBelow<WorkProgressBar>() is { Object.ActiveInHierarchy: true });
        var bar = arlen.Object.GetBelow<WorkProgressBar>()!;

        game.Get<PopupManager>().Show(new SettingsPopupData());
        // Gives the window half a second to open. What can still be seen during that time doesn't
        // count.
        game.Loop.Seconds(0.5f);
        // The condition is a probe as well: at each check it notes whether Arlen or his bar can be
        // seen, and then tells whether the work is done. The second tree stands far off, so the
        // walk to it is watched too.
        game.Loop.RunUntil(() =>
        {
            wasSeen |= arlen.View.IsVisible || bar.Object.ActiveInHierarchy;
            return game.Removals.IsQueueEmpty();
        });
        // An energy of 30 proves that both trees were paid for behind the window; without it, a
        // game that simply stood still would pass.
        Assert.Equal((30, false), (game.Energy, wasSeen));
        game.Whole.Press(Key.Escape);
        game.Loop.Seconds(1);
        Assert.True(arlen.View.IsVisible);
        game.AssertQuiet();
    }

    [Theory]
    [InlineData("walks")]
    [InlineData("works")]
    public void An_explosion_frees_whoever_was_busy_with_what_it_clears(string what)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6), energy: 25);
        var tree = game.ItemAt(6, 6)!;
        game.Removals.TryRemoveMapItem(tree, false, true);
        // Waits for the payment, 25 - 10 = 15. In the other case the explosion comes right after
        // the order, before anything is paid.
        if (what == "works") game.Loop.RunUntil(() => game.Energy == 15);
        game.Removals.RemoveMapItemsWithPowerUp([tree]);
        game.UntilCleared();

        // Paid once, whoever cleared it.
        Assert.Null(game.ItemAt(6, 6));
        Assert.Equal((what == "works" ? 15 : 25, 3), (game.Energy, game.Count(TouchGame.Wood)));
        game.AssertQuiet();
        // Clearing the tree is not enough: the lock on the idle behaviour must go too, or the
        // person would stand there busy with a tree that no longer exists.
        game.Loop.RunUntil(() => game.Get<ICharacterManager>().Present.All(HasTime));
    }

    /// <summary>Or they would leave a creek in the middle of their work.</summary>
    [Fact]
    public void Whoever_loses_two_trees_to_one_explosion_goes_on_with_the_third()
    {
        var island = TouchGame.Island();
        foreach (var x in (int[])[4, 6, 8]) island.With(MapItemType.Tree, "Pine", x, 6);
        using var game = new TouchGame(island, energy: 50, people: ["Arlen"]);
        MapItem[] trees = [game.ItemAt(4, 6)!, game.ItemAt(6, 6)!, game.ItemAt(8, 6)!];
        foreach (var tree in trees) Assert.True(game.Removals.TryRemoveMapItem(tree, isApplicationQuiting: false, partialRemovable: true));
        game.Removals.RemoveMapItemsWithPowerUp([trees[0], trees[1]]);
        // No frame has run since the explosion, so Arlen must have been handed on to the third
        // tree within that call. The second tree, which was next in line, is gone too and has to
        // be skipped.
        Assert.True(game.Get<ClearingQueue>().HasSent(trees[2]));
        game.UntilCleared();
        game.AssertQuiet();
    }

    [Fact]
    public void Whoever_has_more_to_clear_has_no_time_to_stroll()
    {
        using var game =
            new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 4, 6).With(MapItemType.Tree, "Pine", 8, 6), people: ["Arlen"]);
        var (first, second) = (game.ItemAt(4, 6)!, game.ItemAt(8, 6)!);
        game.Removals.TryRemoveMapItem(first, false, true);
        game.Removals.TryRemoveMapItem(second, false, true);
        game.Loop.RunUntil(() => !first.Object.ActiveInHierarchy);
        // Looks at Arlen in each frame from the fall of the first tree until the queue is empty. A
        // single frame without the lock between two trees would be enough to let him stroll away.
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
        // Waits either until the first tree is paid for or for a moment in which Arlen is still
        // walking, so that he is called away in both states.
        if (what == "works") game.Loop.RunUntil(() => game.Energy == 15);
        else game.Loop.Seconds(0.3f);
        var hasArrived = false;
        game.Get<ICharacterMoveManager>().MoveCharacter(
            game.Get<ICharacterManager>().Present[0], new(1, 8), false, false, true, true, () => hasArrived = true);
        // He has to reach (1, 8) first. If the queue sent him back to the trees on his way, the
        // callback would not come.
        game.Loop.RunUntil(() => hasArrived);
        game.UntilCleared();
        // Two pines from 25 energy leave 5. In the working case the first tree was paid for before
        // he was called away, and it is not charged again.
        Assert.Equal(5, game.Energy); // and then he goes on with the rest
        game.AssertQuiet();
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
        // Being stopped neither costs energy nor cancels the order: the tree is still in the
        // queue, and somebody goes to it without a new order.
        Assert.Equal((25, true), (game.Energy, game.Removals.IsMapItemInQueue(tree)));
        game.UntilCleared();
        Assert.Equal((15, null), (game.Energy, game.ItemAt(15, 15)));
        game.AssertQuiet();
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
        // Rewires the commands so that the start leads to both walks at once and the last wait
        // requires both to be done. If one of the two were sent to the tree in the middle of their
        // walk, that wait could not begin.
        var (start, arlen, maren, wait) = (scene.Data[0], scene.Data[1], scene.Data[2], scene.Data[3]);
        (start.NextCommands, arlen.NextCommands) = ([arlen.Id, maren.Id], [wait.Id]); // both at once
        (maren.Requirements, wait.Requirements) = ([start.Id], [arlen.Id, maren.Id]);
        queue.EnqueueCutsceneByMap(new(scene.Name, [], IsPreCutscene: true) { Rest = scene }, tree.Definition.MapIndex);
        game.Loop.Seconds(0.2f);
        // Either of them may have been sent, and Single fails unless exactly one is busy. Stopping
        // that person leaves the tree waiting for somebody just as the scene is due, which is the
        // moment when a new sending would do harm.
        game.Get<ICharacterMoveManager>().StopCharacter(people.Present.Single(game.Removals.IsBusy));

        game.Loop.RunUntil(queue.IsPlaying);
        game.Loop.RunUntil(() => !queue.IsPlaying(), maxSeconds: 20);
        game.UntilCleared();
        Assert.Equal((15, null), (game.Energy, game.ItemAt(15, 15)));
        game.AssertQuiet();

        static string[] Walk(string who, string y) => ["MoveCharacter", "Character", who, "CellX", "1", "CellY", y, "Facing", "Right"];
    }

    /// <summary>It has waited for their last work, and the next one waits already.</summary>
    [Fact]
    public void Nobody_sets_out_when_a_scene_is_about_to_begin()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 14, 14), energy: 25, people: ["Arlen"]);
        game.Whole.TapTitleAway();
        var (queue, tree, scene) = (game.Get<CutscenePlayQueue>(), game.ItemAt(14, 14)!, SmallStory.Scene(["Wait", "Duration", "5"]));
        scene.ComesBeforeRewards = true;
        game.Signals.Fire(new CharacterRestoreAnimationSignal("Hammer", "Arlen", null, null));
        game.Removals.TryRemoveMapItem(tree, false, true);
        queue.EnqueueCutsceneByMap(new(scene.Name, [], IsPreCutscene: false) { Rest = scene }, tree.Definition.MapIndex);
        game.Loop.RunUntil(queue.IsPlaying);
        game.Loop.RunUntil(() => !queue.IsPlaying(), maxSeconds: 20);
        // The order was given before the scene was queued, and still the tree stands and nothing
        // is paid when the scene ends. The order itself survives and is carried out afterwards.
        Assert.Equal((25, tree), (game.Energy, game.ItemAt(14, 14)));
        game.UntilCleared();
        Assert.Equal((15, null), (game.Energy, game.ItemAt(14, 14)));
        game.AssertQuiet();
    }

    /// <summary>The player may have ordered as much as they like.</summary>
    [Fact]
    public void A_scene_about_the_last_deed_waits_only_for_the_strokes_under_way()
    {
        var island = TouchGame.Island();
        for (var i = 0; i < 8; i++) island.With(MapItemType.Tree, "Pine", 2 + (i * 2), 6);
        // Exactly enough for eight pines at 10 each, so an energy of 0 at the end proves that no
        // order was lost to the scene.
        using var game = new TouchGame(island, energy: 80, people: ["Arlen"]);
        game.Whole.TapTitleAway();
        var (queue, scene) = (game.Get<CutscenePlayQueue>(), SmallStory.Scene(["Wait", "Duration", "1"]));
        var trees = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems();
        foreach (var tree in trees.ToList()) game.Removals.TryRemoveMapItem(tree, false, true);
        scene.ComesBeforeRewards = true;
        queue.EnqueueCutsceneByMap(new(scene.Name, [], IsPreCutscene: false) { Rest = scene }, "TreasureIsland");
        // The time limits carry this test. The scene must get its turn within 4 seconds and be
        // over 20 seconds later, with trees still ordered; without limits, a scene that waited for
        // the whole queue would pass as well.
        game.Loop.RunUntil(queue.IsWaitingPlaying, maxSeconds: 4);
        game.Loop.RunUntil(() => queue.IsIdle, maxSeconds: 20);
        game.UntilCleared(maxSeconds: 60);
        Assert.Equal(0, game.Energy);
        game.AssertQuiet();
    }

    [Fact]
    public void Whoever_is_sent_elsewhere_comes_back()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 15, 15), energy: 25, people: ["Arlen"]);
        var tree = game.ItemAt(15, 15)!;
        game.Removals.TryRemoveMapItem(tree, false, true);
        game.Loop.Seconds(0.3f);
        var arlen = game.Get<ICharacterManager>().GetCharacterController("Arlen")!;
        // There is no callback that could send Arlen back, so his return to the tree has to come
        // from the clearing itself.
        game.Get<ICharacterMoveManager>().MoveCharacter(arlen, new(1, 8), false, false, true, true, null);
        game.UntilCleared();
        Assert.Equal((15, null), (game.Energy, game.ItemAt(15, 15)));
        game.AssertQuiet();
    }

    /// <summary>
    /// A person has time when nothing locks their idle behaviour. Whoever is given to this must
    /// have that behaviour, or the call throws.
    /// </summary>
    private static bool HasTime(CharacterController person) => !person.Object.Get<DefaultIdleBehaviour>()!.LockBin.IsLocked();
}
