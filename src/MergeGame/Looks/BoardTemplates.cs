/*
 * Builds the object trees of the board in code and registers a builder for each under the host's
 * folder. Add is the entry: it makes one instance that holds the host's looks, and the registered
 * builders share it. AddView joins what the views have in common, from BuildView, with a
 * completing step for the kind, such as AddLock or AddBubble. Pieces are dressed by the looks in
 * AddPiece, which then fits them to a width in cells, while the paths come from the classes that
 * later instantiate the templates.
 */
using BrindleCove.MergeGame.Board;

namespace BrindleCove.MergeGame.Looks;

/// <summary>How the board's views are built. Cells are one unit wide, whatever <see cref="TileMap.TileSize"/> says.</summary>
public sealed class BoardTemplates
{
    /// <summary>Of the cell that the pictures are drawn for.</summary>
    public const float PixelsPerCell = 126;

    /// <summary>
    /// Shared by the mark of the element and the glow of a normal thing, so both have one size.
    /// </summary>
    private const float GlowWidth = 1.25f;

    private static readonly Outline DarkLine = new(Color.FromHex("4b2a2c"), 0.22f, 0.04f);

    private readonly IBoardLooks _looks;

    private BoardTemplates(IBoardLooks looks) => _looks = looks;

    /// <summary>Makes them known.</summary>
    /// <param name="folder">Where the host's template gateway looks for them, with a "/" at the end.</param>
    /// <param name="looks">The host's pictures.</param>
    public static void Add(string folder, IBoardLooks looks)
    {
        // Comes before the builders are registered, since their renderers name these two layers.
        SortingLayers.Define(BoardLayers.UNFOCUS_SORTING_LAYER, BoardLayers.FOCUS_SORTING_LAYER);
        var board = new BoardTemplates(looks);
        Templates.Add(folder + TileMap.CellTemplate, board.BuildCell);
        Templates.Add(folder + BoardEffect.MergeTemplate, board.BuildMergeEffect);
        Templates.Add(folder + BoardTrail.Template, board.BuildTrail);
        board.AddView<NormalAnimatonController, TileAnimationView>(folder, board.AddGlow);
        board.AddView<ConsumableAnimatonController, TileAnimationView>(folder);
        board.AddView<GeneratorAnimationController, TileAnimationView>(folder, board.AddSleep);
        board.AddView<CombinerAnimationController, TileAnimationView>(folder);
        board.AddView<LockedAnimatonController, LockedTileAnimationView>(folder, board.AddLock);
        board.AddView<TimedAnimatonController, TimedAnimationView>(folder, board.AddBubble);
    }

    private void AddView<TController, TView>(string folder, Action<TController, Builder>? complete = null)
        where TController : BaseTileAnimationController<TView>
        where TView : TileAnimationView =>
        Templates.Add(folder + AnimationFactory.PathOf<TController>(), b =>
        {
            var controller = b.New<TController>(typeof(TController).Name);
            controller.Animator = controller.Object.Add<StatePlayer>();
            controller.Animator.Graph = TileClips.Graph;
            // Has to precede complete, as AddLock and AddBubble read AnimationView.
            controller.AnimationView = BuildView<TView>(controller.Object, b);
            complete?.Invoke(controller, b);
            // Comes last, so the host gets a view that already has its lock or bubble.
            _looks.Complete(controller.AnimationView);
            return controller;
        });

    private TView BuildView<TView>(SceneObject top, Builder b) where TView : TileAnimationView
    {
        var view = top.Add<TView>();
        view.TileContainer = b.New(TileClips.Container, top.Transform);
        view.ContainerColorModifier = view.TileContainer.Add<ContainerColorModifier>();
        view.Shadow = AddPiece(b, BoardPiece.Shadow, view.TileContainer.Transform, 0.62f, BoardLayers.Shadow).Transform;
        // Needs Shadow, which has just been set; height 0 is that of a thing lying on the board.
        view.Lift(0);
        // Isn't dressed here, because pictures of things come from the host's gateways and not
        // from its looks.
        view.MainRenderer = AddPicture(b, "Thing", view.TileContainer.Transform, BoardLayers.Thing);
        return view;
    }

    private TileCell BuildCell(Builder b)
    {
        var cell = b.New<TileCell>("Tile");
        cell.Renderer = AddPicture(b, "Ground", cell.Transform, BoardLayers.Ground);
        cell.TileBackgroundController = cell.Object.Add<TileBackgroundController>();
        (cell.TileBackgroundController.Renderer, cell.TileBackgroundController.Looks) = (cell.Renderer, _looks);

        var element = b.New<TileElement>("Item", cell.Transform);
        element.Collider = element.Object.Add<BoxCollider>();
        element.Collider.DrawnBy = cell.Renderer;
        element.Object.Add<TileTouch>().Element = element;
        // AnimationFactory hangs views below Body, and BoardMotion moves only that. The two marks
        // that follow hang on the element itself, so they don't sway with it.
        element.Body = b.New("Body", element.Transform).Transform;
        element.SelectedSprite = Hide(AddPiece(b, BoardPiece.Chosen, element.Transform, 139 / PixelsPerCell, BoardLayers.Mark));
        element.IntersectionParticle = Hide(AddPiece(b, BoardPiece.Target, element.Transform, GlowWidth, BoardLayers.Mark));
        cell.Item = element;
        return cell;
    }

    private BoardEffect BuildMergeEffect(Builder b)
    {
        var effect = b.New<BoardEffect>("Merge");
        // 420 / 126 is about 3.3 cells. BoardEffect takes the size given here as the end of the
        // growth.
        effect.Rays = AddPiece(b, BoardPiece.Sunburst, effect.Transform, 420 / PixelsPerCell, BoardLayers.Mark);
        // Even sparks are the larger ones, and BoardEffect sends the same ones farther.
        effect.Sparks = [.. Enumerable.Range(0, 8)
            .Select(i => AddPiece(b, BoardPiece.Spark, effect.Transform, i % 2 == 0 ? 0.3f : 0.18f, BoardLayers.Number))];
        return effect;
    }

    private BoardTrail BuildTrail(Builder b)
    {
        var trail = b.New<BoardTrail>("Trail");
        // Made only to get the host's picture of a spark; it is hidden once the emitter has that.
        var spark = AddPiece(b, BoardPiece.Spark, trail.Transform, 0.3f, BoardLayers.Number);
        trail.Emitter = b.New<ParticleEmitter>("Light", trail.Transform);
        (trail.Emitter.SortingLayer, trail.Emitter.Order) = (BoardLayers.FOCUS_SORTING_LAYER, BoardLayers.Mark);
        // Sizes are divided by the picture's width: at a width of 64, a scale of 0.12 / 64 makes a
        // particle 0.12 cells wide. Without a picture the rate is 0 and nothing is emitted.
        trail.Emitter.Effect = spark.Sprite is { Area.Width: var whole } sprite // pictures of the interface are measured in pixels
            ? BoardTrail.Light with { Sprites = [sprite], Size = new(0.12f / whole, 0.26f / whole) }
            : BoardTrail.Light with { Rate = 0 };
        Hide(spark);
        return trail;
    }

    /// <summary>
    /// The glow hangs on the controller and not in TileContainer, so ContainerColorModifier doesn't
    /// tint it.
    /// </summary>
    private void AddGlow(NormalAnimatonController controller, Builder b) =>
        controller.DragHintParticleRoot = Hide(AddPiece(b, BoardPiece.Target, controller.Transform, GlowWidth, BoardLayers.Mark));

    private void AddLock(LockedAnimatonController controller, Builder b)
    {
        var view = controller.AnimationView;
        view.Width = 101 / PixelsPerCell;
        // The order is that of childIndex in LockedTileAnimationView.SetView: 0 is the net, which
        // leaves the thing visible, 1 the crate, which hides it.
        view.visualChildren =
            [.. new[] { BoardPiece.Net, BoardPiece.Crate }.Select(piece =>
            Hide(AddPiece(b, piece, view.TileContainer.Transform, 1, BoardLayers.Cover)))];
        // Hangs on the last child, the crate, so a text shows only with the crate.
        view.lockedText = AddNumber(b, view.visualChildren[^1].Transform, Vector3.Zero, 0.36f, Color.FromHex("6b3a1e"), default);
    }

    private void AddBubble(TimedAnimatonController controller, Builder b)
    {
        var view = controller.AnimationView;
        view.Width = 0.68f;
        view.Bubble = AddPiece(b, BoardPiece.Bubble, view.TileContainer.Transform, 1.02f, BoardLayers.Cover).Transform;
        view.TimeLabel = AddNumber(b, view.TileContainer.Transform, new(0.3f, -0.32f, 0), 0.3f, Color.White, DarkLine);
    }

    /// <summary>Three letters rise, and a clock says how long.</summary>
    private void AddSleep(GeneratorAnimationController controller, Builder b)
    {
        // Stands outside TileContainer, so the sleeping colour doesn't reach the letters or the
        // clock.
        controller.Sleep = b.New("Sleep", controller.Transform);
        // Each letter is higher, farther right and larger: from (0.2, 0.26) at size 0.2 to (0.46,
        // 0.6) at 0.3.
        for (var i = 0; i < 3; i++)
            AddNumber(b, controller.Sleep.Transform, new(0.2f + (i * 0.13f), 0.26f + (i * 0.17f), 0), 0.2f + (i * 0.05f), Color.White,
                DarkLine).Text = "z";

        var place = new Vector3(0, -0.42f, 0);
        AddPiece(b, BoardPiece.TimePlate, controller.Sleep.Transform, 1.24f, BoardLayers.Cover).Transform.LocalPosition = place;
        controller.TimeLabel = AddNumber(b, controller.Sleep.Transform, place + new Vector3(0.205f, 0, 0), 0.17f, Color.White, default);
        // The controller reads an active Sleep as asleep, so a new generator starts awake.
        controller.Sleep.SetActive(false);
    }

    /// <param name="b">The tree that is built.</param>
    /// <param name="piece">What it shows.</param>
    /// <param name="parent">What it hangs on.</param>
    /// <param name="width">In cells.</param>
    /// <param name="order">One of <see cref="BoardLayers"/>.</param>
    private SpriteRenderer AddPiece(Builder b, BoardPiece piece, Transform parent, float width, int order)
    {
        var renderer = AddPicture(b, piece.ToString(), parent, order);
        // Dressing precedes Fit, as the width is reached with the picture that the host gave.
        _looks.Dress(piece, renderer);
        renderer.Fit(width);
        return renderer;
    }

    private static SceneObject Hide(SpriteRenderer renderer)
    {
        renderer.Object.SetActive(false);
        return renderer.Object;
    }

    private static SpriteRenderer AddPicture(Builder b, string name, Transform parent, int order)
    {
        var renderer = b.New<SpriteRenderer>(name, parent);
        (renderer.SortingLayer, renderer.Order) = (BoardLayers.UNFOCUS_SORTING_LAYER, order);
        return renderer;
    }

    private static WorldText AddNumber(Builder b, Transform parent, Vector3 place, float size, Color color, Outline outline)
    {
        var text = b.New<WorldText>("Number", parent);
        text.Transform.LocalPosition = place;
        (text.SortingLayer, text.Order, text.Size, text.Tint, text.Outline) =
            (BoardLayers.UNFOCUS_SORTING_LAYER, BoardLayers.Number, size, color, outline);
        return text;
    }
}
