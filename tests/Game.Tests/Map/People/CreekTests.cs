/*
 * Checks how people choose where to stand, walk and stroll when water crosses their island. Most
 * tests draw a small island, lay a creek over some of its cells with AddCreek, spawn Maren and
 * then ask the game for a place or let her walk; the last test reads the ground of the real Base
 * map. In a drawn map the bottom row is Y 0, so the letters have to be counted from below. A creek
 * is a rectangle of X, Y, width and height: new(2, 0, 1, 3) wets the cells (2, 0) to (2, 2).
 */
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Map.People;

/// <summary>People and the water that runs through their land.</summary>
public sealed class CreekTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_stops_in_a_creek_to_work(bool hasCreek)
    {
        using var game = new PeopleOnIsland(DrawnIsland.Of("P......", "...t...", "......."));
        if (hasCreek) AddCreek(game, new(2, 0, 1, 3));
        var maren = game.Spawn("Maren", 0, 1);
        // The tree is at (3, 1), and (2, 1) is the cell beside it on Maren's side. She takes it on
        // dry land, and must choose another once the creek covers column 2.
        Assert.Equal(!hasCreek, game.Moves.SelectPositionForMapItem(game.Game.ItemAt(3, 1)!, maren) == new Vector2I(2, 1));
    }

    [Fact]
    public void Who_can_work_only_from_a_creek_stands_at_a_dry_corner_or_soon_leaves_the_water()
    {
        using var game = new PeopleOnIsland(DrawnIsland.Of("P......", "...tt..", "...tt..", "......."));
        AddCreek(game, new(2, 0, 1, 4));
        var maren = game.Spawn("Maren", 0, 1);
        // With this cell wet too, the tree at (3, 1) has water on its left and below, and trees on
        // its right and above. Of its corners, (2, 0) and (2, 2) are wet and (4, 2) is a tree,
        // which leaves (4, 0).
        AddCreek(game, new(3, 0, 1, 1));
        Assert.Equal(new(4, 0), game.Moves.SelectPositionForMapItem(game.Game.ItemAt(3, 1)!, maren));

        game.Moves.MoveCharacter(maren, new(2, 1), teleport: false, isUserMove: false, run: true, closeBubble: true, onComplete: null);
        game.Loop.RunUntil(() => maren.GetModel().CellPosition == new Vector2I(2, 1) && !maren.MoveController.IsMoving());
        // She was sent into the creek and stands still there. Nobody calls her out, so she has to
        // leave column 2 by herself within four seconds.
        game.Loop.RunUntil(() => maren.GetModel().CellPosition.X != 2, maxSeconds: 4);
    }

    /// <summary>
    /// The map has five rows. A creek of length 4 leaves (3, 4) dry, so the way goes up to Y 4 and
    /// down again; one of length 5 cuts the map through, and she wades straight along Y 0.
    /// </summary>
    [Theory]
    [InlineData(4, 4)] // over the stones
    [InlineData(5, 0)] // there are none
    public void Whoever_crosses_a_creek_keeps_their_feet_dry_if_they_can(int creekLength, int highest)
    {
        using var game = new PeopleOnIsland(DrawnIsland.Of("P......", ".......", ".......", ".......", "......."));
        AddCreek(game, new(3, 0, 1, creekLength));
        var maren = game.Spawn("Maren", 1, 0);
        var seen = new List<Vector2I>();
        game.Moves.MoveCharacter(maren, new(5, 0), teleport: false, isUserMove: true, run: false, closeBubble: true, onComplete: null);
        game.Loop.RunUntil(() =>
        {
            seen.Add(maren.GetModel().CellPosition);
            return seen[^1] == new Vector2I(5, 0);
        });
        Assert.Equal(highest, seen.Max(cell => cell.Y));
    }

    [Fact]
    public void Nobody_wades_only_to_pass_the_time()
    {
        using var game = new PeopleOnIsland(DrawnIsland.Of(
            ["P...............", .. Enumerable.Repeat("................", 9)]));
        AddCreek(game, new(8, 0, 1, 10));
        var maren = game.Spawn("Maren", 4, 5).GetModel();
        // The creek fills column 8 from edge to edge. Even with mayWade set, none of the thirty
        // places may lie in it or beyond it, and Value fails if no place is found at all.
        for (var stroll = 0; stroll < 30; stroll++)
            Assert.InRange(game.Get<StrollingPlaces>().Find(maren, 1, 12, mayWade: true, out _)!.Value.X, 0, 7);
    }

    /// <summary>Something was fetched on a bank that trees shut in.</summary>
    [Fact]
    public void Whoever_stands_well_behind_a_creek_stays_there_until_they_are_needed()
    {
        const string Wood = "##..............";
        // Closed cells and the creek in column 2 leave a bank of four cells: X 0 and 1, Y 4 and 5.
        using var game = new PeopleOnIsland(DrawnIsland.Of(
            [.. Enumerable.Repeat(Wood, 4), "...............P", "................", .. Enumerable.Repeat(Wood, 4)]));
        AddCreek(game, new(2, 0, 1, 10));
        var maren = game.Spawn("Maren", 0, 5);
        game.Loop.RunUntil(() =>
        {
            // Checked at every turn of the wait, so a short trip into the water and back would be
            // noticed as well.
            Assert.InRange(maren.GetModel().CellPosition.X, 0, 1);
            return Time.SceneNow > 60;
        }, maxSeconds: 90);
        // The call names nobody. Maren has to wade now, because the creek has no dry crossing.
        game.Moves.MoveSomeoneToCell(new(6, 5), null);
        game.Loop.RunUntil(() => maren.GetModel().CellPosition == new Vector2I(6, 5));
    }

    [Fact]
    public void The_creek_before_the_mill_is_water_and_its_bank_is_not()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var ground = game.Get<MapLoadManager>().GetActiveMap()!.GroundCollidersController;
        Assert.Equal([false, true, false], new Vector2I[] { new(35, 57), new(37, 57), new(39, 57) }.Select(ground.IsWater));
        // Stones in a creek are water but not wet, so the two questions must be kept apart.
        Assert.All<Vector2I>([new(36, 49), new(37, 49)], stones => Assert.True(ground.IsWater(stones) && !ground.IsWet(stones)));
    }

    private static void AddCreek(PeopleOnIsland game, Rect area)
    {
        var ground = game.Game.Map.GroundCollidersController;
        var creek = ground.Object.Add<GroundCollider>();
        var bed = ground.Object.Add<PlaneCollider>();
        bed.Areas = [area];
        (creek.GroundColliderType, creek.Collider) = (GroundColliderType.Water, bed);
        // The collider gets its type and its bed before it joins the list, so the ground never
        // holds a half-made creek. Tests may call this after somebody has been spawned.
        ground.Colliders.Add(creek);
    }
}
