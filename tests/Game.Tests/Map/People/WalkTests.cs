/*
 * Checks how people walk, work and play animations, and what their callers hear when that ends or
 * is broken off. Most tests draw a few rows of ground, spawn people by name, give orders through
 * game.Moves or the animation manager, and then let the loop run for some frames, for some seconds
 * or until a condition holds. Callbacks set flags, count, or add words to a list, and the list is
 * compared whole, so that order and missing words count too. Where a test asserts right after a
 * call without running the loop, the effect has to come within that call.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Map.People;

public class WalkTests
{
    /// <summary>
    /// Sixteen cells wide and three high, so x goes from 0 to 15 and y from 0 to 2. With so few
    /// rows a bed of two by two leaves a single row to pass by. The island is drawn anew each time
    /// the property is read.
    /// </summary>
    private static SmallIsland Meadow => DrawnIsland.Of(
        "................",
        "................",
        "P...............");

    [Fact]
    public void Who_is_sent_with_a_tap_walks_there_and_looks_at_the_player()
    {
        using var game = new PeopleOnIsland(Meadow);
        var maren = game.Spawn("Maren", 1, 1);
        var hasArrived = false;

        // The order names nobody; Maren goes as the only one on the island.
        game.Moves.MoveSomeoneToCell(new(4, 1), () => hasArrived = true);
        game.Loop.Seconds(0.4f);
        // 90 is the rotation for walking along x, looked at while the walk still goes on. It is
        // what the turn after the arrival is told apart from.
        Assert.Equal((true, 90), (maren.MoveController.IsMoving(), maren.GetModel().TargetRotation));

        game.Loop.RunUntil(() => hasArrived);
        // The place in the scene is the middle of the cell: (4, 1) becomes 4.5 and 1.5, with the
        // cell's y as the scene's z.
        Assert.Equal((new(4, 1), new Vector3(4.5f, 0, 1.5f)), (maren.GetModel().CellPosition, maren.Transform.Position));
        Assert.InRange(maren.GetModel().TargetRotation, 180, 205);
        Assert.Empty(game.Loop.Errors);
    }

    /// <summary>
    /// A step along one axis of the cells gives a slanted facing, and a step along both a straight
    /// one, as (-2, 2) gives Left. That case is also longer than one cell, so the direction has to
    /// count and not the length.
    /// </summary>
    [Theory]
    [InlineData(-1, 0, CharacterFacing.LeftDown)]
    [InlineData(-2, 2, CharacterFacing.Left)]
    [InlineData(1, 0, CharacterFacing.RightUp)]
    public void Who_looks_along_the_cells_has_one_of_the_eight_directions(int x, int y, CharacterFacing facing) =>
        Assert.Equal(facing, CharacterFacingExtensions.ToFacing(CharacterFacingExtensions.RotationOf(new(x, y))));

    /// <summary>Else nobody would come to the island, and whoever waits for them would wait for ever.</summary>
    [Fact]
    public void People_come_though_somebody_who_hears_of_it_fails()
    {
        using var game = new PeopleOnIsland(Meadow);
        // This listener throws while Maren is being spawned. The spawn must still end with a
        // visible person, and the exception must turn up among the loop's errors instead of coming
        // out of Spawn.
        game.Get<SignalBus>().Subscribe<CharacterRendererStatusChangedSignal>(() => throw new InvalidOperationException("Nobody is in"));
        Assert.True(game.Spawn("Maren", 1, 1).View.IsVisible);
        Assert.Contains(game.Loop.Errors, error => error.Contains("MeshCharacterView Error", StringComparison.Ordinal));
    }

    [Fact]
    public void A_walk_that_is_interrupted_never_arrives()
    {
        using var game = new PeopleOnIsland(Meadow);
        var maren = game.Spawn("Maren", 0, 1);
        var heard = new List<string>();
        // Tells of a broken walk by the last cell of its path, so the list shows which one was
        // stopped.
        game.Get<SignalBus>()
            .Subscribe<CharacterMoveCanceledSignal>(signal => heard.Add("stopped on the way to " + signal.Path.GetLastCell()));

        Send(new(9, 1), "first");
        game.Loop.Seconds(1);
        // This callback is never heard: "where he is" is missing from the expected list, just as
        // "first" and "third" are.
        Send(maren.GetModel().CellPosition, "where he is"); // the first move goes on
        // This order breaks off the walk to (9, 1), which gives the first line in the list; then
        // "second" arrives as usual.
        Send(new(1, 2), "second");
        game.Loop.RunUntil(() => heard.Contains("second"));
        Send(new(9, 1), "third");
        game.Loop.Seconds(1);
        game.Moves.StopCharacter(maren);
        // Leaves time for a late "third" to show itself, which would make the list too long.
        game.Loop.Seconds(5);

        // Compares the whole list, so a callback that comes twice, too late or for a broken walk
        // fails here.
        Assert.Equal(["stopped on the way to (9, 1)", "second", "stopped on the way to (9, 1)"], heard);
        Assert.False(maren.MoveController.IsMoving());

        void Send(Vector2I cell, string name) =>
            game.Moves.MoveCharacter(maren, cell, teleport: false, isUserMove: false, run: false, closeBubble: true, () => heard.Add(name));
    }

    [Fact]
    public void Two_who_work_on_one_thing_stand_side_by_side()
    {
        // The t is the fourth sign in the middle of three rows, which puts the tree at (3, 1).
        using var game = new PeopleOnIsland(DrawnIsland.Of("P......", "...t...", "......."));
        var (maren, arlen, tobo) = (game.Spawn("Maren", 0, 1), game.Spawn("Arlen", 0, 0), game.Spawn("Tobo", 6, 1));
        var tree = game.Game.ItemAt(3, 1)!;
        var arrived = 0;

        foreach (var character in (CharacterController[])[maren, arlen, tobo])
        {
            // The loop doesn't run between these orders, so nobody has arrived when the next cell
            // is chosen. The choice has to count the cells that others are only on their way to,
            // or two would get the same one.
            var cell = game.Moves.SelectPositionForMapItem(tree, character);
            game.Moves.MoveCharacter(character, cell, teleport: false, isUserMove: false, run: true, closeBubble: true, () => arrived++);
        }

        game.Loop.RunUntil(() => arrived == 3);
        var cells = game.Get<ICharacterManager>().GetAllCharacters().Select(character => character.GetModel().CellPosition).ToList();
        Assert.Equal(3, cells.Distinct().Count());
        // A distance of exactly 1 leaves just the four sides (2, 1), (4, 1), (3, 0) and (3, 2); a
        // corner would be about 1.41 away.
        Assert.All(cells, cell => Assert.Equal(1, Vector2.Distance(cell.ToVector2(), new(3, 1))));
    }

    [Fact]
    public void Who_works_beside_somebody_leaves_room_between_them()
    {
        using var game = new PeopleOnIsland(DrawnIsland.Of("P......", "...t...", "......."));
        var maren = game.Spawn("Maren", 0, 1);
        game.Spawn("Arlen", 2, 1);
        // Maren comes from the left, where Arlen holds (2, 1). The cells above and below the tree
        // are free but only about 1.41 from Arlen, while (4, 1) is 2 away, so the longer walk to
        // the far side is chosen.
        Assert.Equal(new(4, 1), game.Moves.SelectPositionForMapItem(game.Game.ItemAt(3, 1)!, maren));
    }

    [Fact]
    public void Whoever_stands_beside_their_next_work_stays_there()
    {
        using var game = new PeopleOnIsland(DrawnIsland.Of("P......", "...t...", "......."));
        var maren = game.Spawn("Maren", 3, 2);
        // (3, 2) is already at the tree's side, so the answer is Maren's own cell and no walk is
        // needed.
        Assert.Equal(new(3, 2), game.Moves.SelectPositionForMapItem(game.Game.ItemAt(3, 1)!, maren));
    }

    [Fact]
    public void Nobody_stands_in_a_new_bed_or_walks_through_it()
    {
        using var game = new PeopleOnIsland(Meadow);
        var model = game.Spawn("Maren", 5, 1).GetModel();
        // Two by two from (5, 1): the bed covers columns 5 and 6 in rows 1 and 2. Only row 0 stays
        // open past it.
        var bed = new MapItemDefinition(DrawnIsland.Index, MapItemType.FarmBuilding, "Farmbed", new(5, 1, 2, 2)) { Id = "Bed" };
        game.Get<IMapPlacementDataManager>().AddPlacement(bed);
        // Nobody has run the loop yet, so placing the bed must itself have moved Maren. Of the
        // four cells at distance 1 from (5, 1), two lie in the bed, which leaves (4, 1) and (5,
        // 0).
        Assert.Equal(1, Vector2.Distance(model.CellPosition.ToVector2(), new(5, 1)));

        // One goal lies on each side of the bed, so the second walk has to get past it.
        foreach (var goal in (Vector2I[])[new(2, 2), new(9, 2)])
        {
            game.Moves.MoveCharacter(
                game.Get<ICharacterManager>().GetCharacterController("Maren")!, goal, teleport: false, isUserMove: false, run: false,
                closeBubble: true, null);
            game.Loop.RunUntil(() =>
            {
                // Asserted inside the condition, so it is checked on the way each time RunUntil
                // asks, and not just at the end.
                Assert.False(bed.Rect.Contains(model.CellPosition));
                return model.CellPosition == goal;
            });
        }

        Assert.Empty(game.Loop.Errors);
    }

    [Fact]
    public void Whoever_stands_in_a_new_bed_or_is_on_their_way_there_gets_a_cell_of_their_own_beside_it()
    {
        using var game = new PeopleOnIsland(Meadow);
        // Arlen will be on the way to (5, 2), which the bed covers. Maren stands in its corner,
        // and Tobo and Bram hold (4, 1) and (5, 0), the nearest cells outside it. Maren therefore
        // can't simply step to the side.
        var arlen = game.Spawn("Arlen", 1, 1);
        (string Name, int X, int Y)[] others = [("Maren", 5, 1), ("Tobo", 4, 1), ("Bram", 5, 0)];
        List<CharacterModel> people = [arlen.GetModel(), .. others.Select(other => game.Spawn(other.Name, other.X, other.Y).GetModel())];
        var hasArrived = false;
        game.Moves.MoveCharacter(
            arlen, new(5, 2), teleport: false, isUserMove: false, run: false, closeBubble: true, () => hasArrived = true);
        // The bed may come only once Arlen is walking, or the test wouldn't cover a goal that is
        // lost on the way.
        game.Loop.RunUntil(() => arlen.MoveController.IsMoving());

        var bed = new MapItemDefinition(DrawnIsland.Index, MapItemType.FarmBuilding, "Farmbed", new(5, 1, 2, 2)) { Id = "Bed" };
        game.Get<IMapPlacementDataManager>().AddPlacement(bed);
        // The callback must still come although the cell that was asked for is covered now;
        // otherwise a caller would wait in vain.
        game.Loop.RunUntil(() => hasArrived);
        Assert.DoesNotContain(people, person => bed.Rect.Contains(person.CellPosition));
        // As many different cells as people means that no two share one.
        Assert.Equal(people.Count, people.Select(person => person.CellPosition).Distinct().Count());
        Assert.Empty(game.Loop.Errors);
    }

    [Fact]
    public void Nobody_stops_on_the_trees_before_the_rock_field()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var ground = game.Get<MapLoadManager>().GetActiveMap()!.GroundCollidersController;
        // The third cell is there for contrast: without it, ground that refused everybody would
        // pass as well.
        Assert.Equal([false, false, true], new Vector2I[] { new(29, 95), new(29, 97), new(32, 95) }.Select(ground.CanStopAt));
    }

    [Fact]
    public void Taps_send_those_who_are_free_one_after_the_other()
    {
        using var game = new PeopleOnIsland(Meadow);
        var (maren, arlen) = (game.Spawn("Maren", 0, 0), game.Spawn("Arlen", 0, 2));
        game.Spawn("DreamMaren", 15, 0); // she listens to nobody

        Tap(5, 1);
        // If this sent somebody too, Arlen would be used up here and nobody would be left for the
        // tap on (7, 1).
        Tap(5, 1); // somebody is on the way there
        Tap(7, 1);
        Assert.True(maren.MoveController.IsMoving() && arlen.MoveController.IsMoving());
        game.Loop.Seconds(4);
        Assert.Equal((new Vector2I(5, 1), new Vector2I(7, 1)), (maren.GetModel().CellPosition, arlen.GetModel().CellPosition));

        // With both locked, the next tap finds nobody to send, and DreamMaren doesn't go in their
        // place, as she isn't free for taps.
        game.Moves.LockCharacterMove("Maren", "MapItemRemove");
        game.Moves.LockCharacterMove("Arlen", "MapItemRemove");
        Tap(9, 1);
        game.Loop.Seconds(1);
        Assert.False(maren.MoveController.IsMoving() || arlen.MoveController.IsMoving());

        void Tap(int x, int y)
        {
            game.Moves.MoveSomeoneToCell(new(x, y), null);
            // A few frames let whoever was chosen set off before the next tap looks for somebody.
            game.Loop.Frames(3);
        }
    }

    [Fact]
    public void A_long_way_to_work_is_cut_short_and_whoever_is_stopped_meanwhile_is_seen_again()
    {
        using var game = new PeopleOnIsland(Meadow);
        var maren = game.Spawn("Maren", 0, 1);
        var renderer = maren.Object.Get<Rig>()!;
        var hasArrived = false;

        game.Moves.MoveCharacter(maren, new(14, 1), teleport: true, isUserMove: false, run: true, closeBubble: true,
            () => hasArrived = true);
        // Eleven cells in half a second is far more than a run would cover; with teleport set, the
        // middle of the way is left out.
        game.Loop.RunUntil(() => maren.GetModel().CellPosition.X >= 11, maxSeconds: 0.5f);
        game.Loop.RunUntil(() => hasArrived, maxSeconds: 1);

        game.Moves.MoveCharacter(maren, new(0, 1), teleport: true, isUserMove: false, run: true, closeBubble: true, null);
        game.Loop.Frames(5);
        // Makes sure that the stop falls into the fading. Stopped before or after it, Maren would
        // be visible anyway and the test would show nothing.
        Assert.True(renderer.Tint.A < 1);
        game.Moves.StopCharacter(maren);
        game.Loop.Seconds(1);
        // Both have to be restored: a renderer that is on but still faint would be as bad as one
        // that is off.
        Assert.Equal((true, 1), (renderer.Enabled, renderer.Tint.A));
    }

    [Fact]
    public void Who_cannot_get_there_stays_and_who_is_lost_begins_anew()
    {
        // Both rows have a # in column 4, so no row leads from Maren's side, columns 5 and 6, to
        // the side with the P.
        using var game = new PeopleOnIsland(DrawnIsland.Of("P...#..", "....#.."));
        var maren = game.Spawn("Maren", 6, 0);
        var answers = 0;

        // Even the next cell isn't walked to from there. The callback comes all the same, so
        // whoever waits for the walk can go on.
        Send(5, 0);
        game.Loop.Frames(3);
        Assert.Equal((1, new Vector2I(6, 0)), (answers, maren.GetModel().CellPosition));

        // This goal lies beyond the #, where no way leads from (6, 0). Maren gets there
        // nevertheless, and the second answer comes.
        Send(3, 1);
        game.Loop.RunUntil(() => answers == 2);
        Assert.Equal(new Vector2I(3, 1), maren.GetModel().CellPosition);

        void Send(int x, int y) => game.Moves.MoveCharacter(
            maren, new(x, y), teleport: false, isUserMove: false, run: false, closeBubble: true, () => answers++);
    }

    [Fact]
    public void Work_is_half_done_then_done_and_ends_when_he_leaves()
    {
        using var game = new PeopleOnIsland(Meadow);
        var maren = game.Spawn("Maren", 0, 1);
        var animations = game.Get<CharacterAnimationManager>();
        var heard = new List<string>();

        Work();
        game.Loop.RunUntil(() => heard.Contains("done"));
        Assert.Equal(["begun", "half", "done"], heard);

        heard.Clear();
        Work();
        // Short enough that the work hasn't reached its half, which is why "half" is missing from
        // the list below.
        game.Loop.Seconds(0.3f);
        game.Moves.MoveSomeoneToCell(new(3, 1), null);
        game.Loop.Frames(5);
        // Work that is broken off still reports "done", so "done" means that it has ended and not
        // that it was finished.
        Assert.Equal(["begun", "done"], heard);

        heard.Clear();
        Work();
        // Leaving ends the work within this very call: the list is compared without another frame.
        game.Get<ICharacterManager>().DespawnAllCharacters();
        Assert.Equal(["begun", "done"], heard);

        // Mind the order of the callbacks: the end comes first, then the beginning, then the half.
        void Work() =>
            animations.PlayWorkAnimation(maren, MapItemType.Tree, () => heard.Add("done"), () => heard.Add("begun"),
            () => heard.Add("half"));
    }

    [Fact]
    public void Whoever_is_asked_for_something_else_does_it_at_once_and_to_its_end()
    {
        using var game = new PeopleOnIsland(Meadow);
        var maren = game.Spawn("Maren", 0, 1);
        var heard = new List<string>();
        foreach (var clip in (string[])["Stretch", "Wave"])
        {
            // The second clip is asked for while the first still plays. The first is then cut off,
            // and its callback is called at that moment.
            game.Get<CharacterAnimationManager>().PlayCustomStartAnimation(maren, clip, () => heard.Add(clip));
            game.Loop.Seconds(0.5f);
            Assert.Equal(clip, maren.AnimationController.Player.Current().Clip);
        }

        // Only the clip that was replaced has reported; "Wave" is still playing and must not be
        // heard before its own end.
        Assert.Equal(["Stretch"], heard);
        game.Loop.Seconds(1.5f);
        Assert.Equal(["Stretch", "Wave"], heard);
    }

    /// <summary>Or a scene would wait for ever, and its last step take them away when they are here again.</summary>
    [Fact]
    public void Whoever_leaves_has_ended_all_that_they_did()
    {
        using var game = new PeopleOnIsland(Meadow);
        var body = game.Spawn("Maren", 0, 1).AnimationController;
        var heard = new List<string>();
        // The first callback starts another animation. Leaving must end that one too, or "done
        // again" would never be heard.
        body.PlayCustomAnimation(() => body.PlayCustomAnimation(() => heard.Add("done again")));
        body.FadeOut(() => heard.Add("gone"));
        game.Get<ICharacterManager>().DespawnAllCharacters();
        // No frame has run since the animations were asked for, so both words must have come by
        // the time the call returned.
        Assert.Equal(["done again", "gone"], heard);
    }

    [Fact]
    public void What_somebody_carries_comes_and_goes_with_the_animation()
    {
        using var game = new PeopleOnIsland(Meadow);
        var maren = game.Spawn("Maren", 0, 1);

        game.Get<CharacterAnimationManager>().PlayCustomAnimation(maren, "Carry", null);
        game.Loop.Seconds(0.5f);
        // Kept from before the walk, so that the last assertion asks about this very basket.
        var basket = maren.Object.GetBelow<CharacterItem>()!;
        Assert.Equal(("basket", "item_joint"), (basket.Renderer.Sprite!.Name, basket.Transform.Parent!.Object.Name));

        game.Moves.MoveSomeoneToCell(new(3, 1), null);
        game.Loop.Seconds(0.2f);
        // Being sent away ends the animation, and the basket is destroyed with it, not merely
        // hidden.
        Assert.False(basket.IsAlive());
    }

    [Fact]
    public void Behind_a_popup_nobody_is_seen()
    {
        using var game = new PeopleOnIsland(Meadow);
        var rig = game.Spawn("Maren", 0, 1).Object.Get<Rig>()!;
        var signals = game.Get<SignalBus>();

        signals.Fire(new PopupStateChangeSignal(new PopupData("Any")));
        game.Loop.Seconds(0.5f);
        Assert.False(rig.Enabled);

        signals.Fire(new PopupStateChangeSignal(null));
        game.Loop.Seconds(0.5f);
        // The tint is checked as well, since fading in isn't over until it is back at 1.
        Assert.Equal((true, 1), (rig.Enabled, rig.Tint.A));

        signals.Fire(new PopupStateChangeSignal(new PopupData("Any")));
        game.Loop.Seconds(0.5f);
        signals.Fire(new PopupStateChangeSignal(null));
        signals.Fire(new PopupStateChangeSignal(new PopupData("Next"))); // it follows at once
        // No frame runs between the three signals and this line. The tint must still be 0, or
        // people would flash up between two popups.
        Assert.Equal(0, rig.Tint.A);
    }
}
