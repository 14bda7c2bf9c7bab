/*
 * Checks which collider a ray meets first and what colliders are told when they overlap. The
 * picking tests stack objects on one pixel, so that only layer, order, depth and painted pixels
 * can decide, or shoot a ray at a single shape. The overlap tests move trigger boxes about, let
 * frames pass and read the story on the board's Stage. There the private Tile class writes entries
 * only for the object named "tile", while the others pass their meetings on to Also.
 */
namespace BrindleCove.Tests.Engine.Pointers;

public sealed class ColliderTests
{
    [Fact]
    public void Whatever_is_drawn_in_front_is_hit_first()
    {
        using var board = new Board();
        // Layers are listed from back to front and count for more than depth: the tree at depth 9
        // is hit before the ground at depth 1, since MapItem comes after Ground.
        SortingLayers.Define("Ground", "MapItem", "Cloud");
        var ground = Describe(board, "ground", "Ground", 1);
        var tree = Describe(board, "tree", "MapItem", 9);
        var cloud = Describe(board, "cloud", "Cloud", 5);
        // Lies off the ray, so the list of three hits also shows that this one is left out.
        board.Solid<Pressed>("elsewhere", 900, 300);

        var hits = new List<Hit>();
        var camera = Camera.Main!;
        Picking.RayAll(camera.ScreenToWorld(new(200, 300)), camera.Forward, hits);
        Assert.Equal([cloud, tree, ground], hits.Select(hit => hit.Collider.Object));
        Assert.Equal(5, hits[0].Point.Z, 3);

        cloud.SetActive(false);
        Assert.True(Picking.Ray(camera.ScreenToWorld(new(200, 300)), camera.Forward, out var first));
        Assert.Same(tree, first.Collider.Object);
    }

    /// <summary>A chest behind a palm: left and right of the trunk one sees the chest, or only the ground.</summary>
    [Theory]
    [InlineData(200, false, "palm")]
    [InlineData(212, false, "chest")]
    [InlineData(188, false, "palm")]
    [InlineData(212, true, "palm")]
    [InlineData(188, true, "chest")]
    [InlineData(212, false, "chest", "rock", "chest")]
    [InlineData(212, false, "chest", "chest", "rock")]
    public void What_shows_between_two_branches_gets_the_click(int x, bool isMirrored, string expected, params string[] behind)
    {
        using var board = new Board();
        SortingLayers.Define("Ground", "MapItem");
        Describe(board, "ground", "Ground", 1);
        foreach (var name in behind.Length > 0 ? behind : ["chest"])
        {
            // The pictures are 64 wide around pixel 200, so x 212 is column 44 and x 188 is column
            // 20. Things behind are painted from column 32 on: 212 shows them and 188 doesn't.
            // Mirrored, the two sides change places. The rock has the lower order, so the chest
            // wins whichever of them is created first.
            var thing = Describe(board, name, "MapItem", 9).Get<SpriteRenderer>()!;
            (thing.Sprite, thing.Order, thing.FlipX) = (Paint((place, _) => place >= 32), name == "chest" ? 0 : -1, isMirrored);
        }

        // The trunk covers columns 24 to 39, so x 200, column 32, hits it. At x 188 neither trunk
        // nor chest is painted; then the palm gets the hit after all, being in front, and not the
        // ground.
        var palm = Describe(board, "palm", "MapItem", 5).Get<SpriteRenderer>()!;
        (palm.Sprite, palm.Order, palm.FlipX) = (Paint((place, _) => place is >= 24 and < 40), 1, isMirrored);

        var camera = Camera.Main!;
        Assert.True(Picking.Ray(camera.ScreenToWorld(new(x, 300)), camera.Forward, out var hit));
        Assert.Equal(expected, hit.Collider.Object.Name);
    }

    private static Sprite Paint(Func<int, int, bool> isPainted)
    {
        const int Side = 64;
        // Pixels are numbered row by row, so index 70 is column 6 of row 1.
        bool[] pixels = [.. Enumerable.Range(0, Side * Side).Select(i => isPainted(i % Side, i / Side))];
        // With one pixel per unit and the pivot in the middle, a column of the picture is a pixel
        // of the screen, which the numbers of the palm test rely on.
        return new("picture", new Texture2D(Side, Side), new(0, 0, Side, Side), new(0.5f, 0.5f), pixelsPerUnit: 1)
        {
            Painted = new(Side, Side, PaintedSquares.Write(Side, Side, pixels)),
        };
    }

    /// <summary>
    /// The places tell a true shape from its bounding box. The triangle's long side runs where x +
    /// y = 0, so (8, 8) is outside though within its bounds. The box of 20 turned by 45 degrees
    /// reaches about 14.1 along the axes: (0, 12) is inside and (9, 9) outside, the reverse of an
    /// unturned box.
    /// </summary>
    public static TheoryData<string, Func<SceneObject, Collider>, Vector2, bool> Shapes => new()
    {
        { "inside a triangle", Triangle, new(-5, -5), true },
        { "in the triangle's missing corner", Triangle, new(8, 8), false },
        { "on the ground", Ground, new(3, 3), true },
        { "between two areas of the ground", Ground, new(15, 3), false },
        { "in a turned box", TurnedBox, new(0, 12), true },
        { "beside a turned box", TurnedBox, new(9, 9), false },
    };

    [Theory]
    [MemberData(nameof(Shapes))]
    public void Rays_meet_shapes(string what, Func<SceneObject, Collider> make, Vector2 place, bool isHit)
    {
        using var stage = new Stage();
        make(new SceneObject("shape"));
        // The word "ground" in the case's name picks the ray: straight down for the plane, with
        // the place's Y used as Z, and along Z for the rest. Both start 10 away from the shape,
        // hence the one distance below.
        var (from, direction) = what.Contains("ground")
            ? (new Vector3(place.X, 10, place.Y), -Vector3.UnitY)
            : (new Vector3(place, -10), Vector3.UnitZ);
        Assert.Equal(isHit, Picking.Ray(from, direction, out var hit));
        if (isHit) Assert.Equal(10, hit.Distance, 3);
    }

    [Fact]
    public void Overlaps_are_entered_in_order_before_the_release_and_left_when_one_side_is_switched_off()
    {
        using var board = new Board();
        var tile = board.Solid<Tile>("tile", 200, 300);
        var (one, two) = (board.Solid<Tile>("one", 600, 300), board.Solid<Tile>("two", 690, 300));
        foreach (var each in new[] { tile, one, two }) each.Object.Get<BoxCollider>()!.IsTrigger = true;
        // The tile stays 100 wide, these become 80: one covers 560 to 640 and two 650 to 730.
        // Dragged to 645 the tile covers 595 to 695 and so touches both.
        one.Object.Get<BoxCollider>()!.Size = two.Object.Get<BoxCollider>()!.Size = new(80, 80, 0);
        board.Stage.Game.Finger.Press(new(200, 300));
        board.Stage.Game.Finger.MoveTo(new(645, 300));
        board.Stage.Game.Finger.MoveTo(new(646, 300)); // it stays over both
        board.Stage.Game.Finger.Release();
        Assert.Equal("tile over one, tile over two, tile let go", board.Stage.Story);

        // Leaving is told at once, without a frame in between, while coming back is noticed only
        // in the next frame.
        one.Object.SetActive(false);
        Assert.EndsWith("let go, tile left one", board.Stage.Story);
        one.Object.SetActive(true);
        board.Stage.Game.Frames(1);
        Assert.EndsWith("tile left one, tile over one", board.Stage.Story);
        tile.Object.SetActive(false);
        Assert.EndsWith("tile over one, tile left one, tile left two", board.Stage.Story);
        Assert.Empty(board.Stage.Game.Errors);
    }

    [Fact]
    public void What_an_overlap_moves_on_is_looked_at_again()
    {
        using var board = new Board();
        var goal = board.Solid<Tile>("goal", 900, 300);
        var (tile, pusher) = (board.Solid<Tile>("tile", 200, 300), board.Solid<Tile>("pusher", 250, 300));
        foreach (var each in new[] { goal, tile, pusher }) each.Object.Get<BoxCollider>()!.IsTrigger = true;
        // Pusher and tile overlap from the start. The tile is moved while that meeting is being
        // told, so leaving the pusher and reaching the goal must both be found afterwards.
        pusher.Also = _ => tile.Transform.Position = goal.Transform.Position;
        board.Stage.Game.Frames(2);
        Assert.Equal("tile over pusher, tile left pusher, tile over goal", board.Stage.Story);
    }

    [Theory]
    [InlineData("one", "tile", "tile over one, one met, tile left one")]
    [InlineData("tile", "tile", "tile over one, tile left one")]
    [InlineData("one", "one", "tile over one, one met, tile left one, tile over two, two met")]
    public void What_a_listener_switches_off_meets_nothing_more_and_all_others_do(string listener, string gone, string story)
    {
        using var board = new Board();
        var (one, two) = (board.Solid<Tile>("one", 600, 300), board.Solid<Tile>("two", 690, 300));
        var tile = board.Solid<Tile>("tile", 200, 300);
        Tile[] all = [one, two, tile]; // the first is the first that it meets
        foreach (var each in all)
        {
            var box = each.Object.Get<BoxCollider>()!;
            (box.IsTrigger, box.Size) = (true, new(80, 80, 0));
            // For one and two this runs when they are entered, for the tile after each of its
            // notes, leaving included. If the tile switches itself off at "over one", its "left
            // one" comes back here and switches it off again, which adds nothing to the story.
            each.Also = _ =>
            {
                if (each != tile) board.Stage.Note($"{each.Object.Name} met");
                if (each.Object.Name == listener) all.Single(other => other.Object.Name == gone).Object.SetActive(false);
            };
        }

        board.Stage.Game.Frames(1);
        // From 200 to 645 the box of 80 covers 605 to 685 and meets both others in the same frame,
        // so the story shows whether the second meeting survives what the first one did.
        tile.Transform.Position += new Vector3(445, 0, 0);
        board.Stage.Game.Frames(3);
        Assert.Equal(story, board.Stage.Story);
    }

    private static SceneObject Describe(Board board, string name, string layer, float depth)
    {
        var solid = board.Solid<Pressed>(name, 200, 300, depth).Object;
        solid.Add<SpriteRenderer>().SortingLayer = layer;
        return solid;
    }

    private static Collider Triangle(SceneObject shape)
    {
        var collider = shape.Add<PolygonCollider>();
        collider.Vertices = [new(-10, -10), new(10, -10), new(-10, 10)];
        return collider;
    }

    private static Collider Ground(SceneObject shape)
    {
        var collider = shape.Add<PlaneCollider>();
        collider.Areas = [new(0, 0, 10, 10), new(20, 0, 10, 10)];
        return collider;
    }

    private static Collider TurnedBox(SceneObject shape)
    {
        shape.Transform.EulerAngles = new(0, 0, 45);
        var collider = shape.Add<BoxCollider>();
        collider.Size = new(20, 20, 0);
        return collider;
    }

    private sealed class Tile : Listener, IDrag, IPointerUp, IOverlap
    {
        public void OnDrag(PointerEvent e) => Transform.Position = Camera.Main!.ScreenToWorld(e.Position) + new Vector3(0, 0, 5);
        public void OnPointerUp(PointerEvent e) => Note("let go");

        /// <summary>
        /// Both sides hear of a meeting, but only the tile writes it down, so that it stands in the
        /// story once.
        /// </summary>
        public void OnOverlapEnter(Collider other)
        {
            if (Object.Name == "tile") Note($"over {other.Object.Name}");
            else Also?.Invoke(default);
        }

        public void OnOverlapStay(Collider other) { }

        public void OnOverlapExit(Collider other)
        {
            if (Object.Name == "tile") Note($"left {other.Object.Name}");
        }
    }
}
