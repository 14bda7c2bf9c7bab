using BrindleCove.MergeGame.Board;

namespace BrindleCove.MergeGame.Looks;

/// <summary>How the board's views are built. Cells are one unit wide; the board sizes them.</summary>
public static class BoardTemplates
{
    private const string Tile = "Tiles/Tile";

    /// <summary>Makes them known.</summary>
    /// <param name="folder">Where the host's template gateway looks for them, with a "/" at the end.</param>
    /// <param name="looks">The host's pictures.</param>
    public static void Add(string folder, IBoardLooks looks)
    {
        SortingLayers.Define(BoardLayers.BoardTiles, BoardLayers.MovingTile);
        Templates.Add(folder + Tile, b => BuildCell(b, looks));
        AddView<NormalAnimatonController, TileAnimationView>((view, b) => view.DragHintParticleRoot = Hidden(b, BoardPiece.Target, view.Transform, 1.25f, BoardLayers.Mark));
        AddView<ConsumableAnimatonController, TileAnimationView>();
        AddView<GeneratorAnimationController, TileAnimationView>((controller, b) => AddSleep(controller, b));
        AddView<CombinerAnimationController, TileAnimationView>();
        AddView<LockedAnimatonController, LockedTileAnimationView>((controller, b) => AddLock(controller.AnimationView, b));
        AddView<TimedAnimatonController, TimedAnimationView>((controller, b) => AddBubble(controller.AnimationView, b));
        Templates.Add(folder + BoardEffect.MergeTemplate, b => BuildMergeEffect(b, looks));

        void AddView<TController, TView>(Action<TController, Builder>? complete = null)
            where TController : BaseTileAnimationController<TView>
            where TView : TileAnimationView =>
            Templates.Add(folder + AnimationFactory.PathOf<TController>(), b =>
            {
                var controller = b.New<TController>(typeof(TController).Name);
                controller.Animator = controller.Object.Add<StatePlayer>();
                controller.Animator.Graph = TileClips.Graph;
                controller.AnimationView = BuildView<TView>(controller.Object, b);
                complete?.Invoke(controller, b);
                looks.Complete(controller.AnimationView);
                return controller;
            });

        TView BuildView<TView>(SceneObject top, Builder b) where TView : TileAnimationView
        {
            var view = top.Add<TView>();
            view.TileContainer = b.New(TileClips.Container, top.Transform);
            view.ContainerColorModifier = view.TileContainer.Add<ContainerColorModifier>();
            var shadow = AddPicture(b, "Shadow", view.TileContainer.Transform, BoardLayers.Shadow);
            looks.Dress(BoardPiece.Shadow, shadow);
            shadow.Fit(0.62f);
            view.Shadow = shadow.Transform;
            view.Lift(0);
            view.MainRenderer = AddPicture(b, "Thing", view.TileContainer.Transform, BoardLayers.Thing);
            return view;
        }

        void AddLock(LockedTileAnimationView view, Builder b)
        {
            view.Width = 101 / 126f;
            var over = view.TileContainer.Transform;
            view.VisualChildren = [Hidden(b, BoardPiece.Net, over, 1, BoardLayers.Cover), Hidden(b, BoardPiece.Crate, over, 1, BoardLayers.Cover)];
            view.LockedText = AddNumber(b, view.VisualChildren[1].Transform, 0.36f, Color.FromHex("6b3a1e"), default);
        }

        void AddBubble(TimedAnimationView view, Builder b)
        {
            view.Width = 0.68f;
            var bubble = Hidden(b, BoardPiece.Bubble, view.TileContainer.Transform, 1.02f, BoardLayers.Cover);
            bubble.SetActive(true);
            view.TimeLabel = AddNumber(b, view.TileContainer.Transform, 0.3f, Color.White, new(Color.FromHex("4b2a2c"), 0.22f, 0.04f));
            view.TimeLabel.Transform.LocalPosition = new(0.3f, -0.32f, 0);
        }

        void AddSleep(GeneratorAnimationController controller, Builder b)
        {
            controller.Sleep = b.New("Sleep", controller.Transform);
            for (var i = 0; i < 3; i++)
            {
                var letter = AddNumber(b, controller.Sleep.Transform, 0.2f + (i * 0.05f), Color.White, new(Color.FromHex("4b2a2c"), 0.24f, 0.04f));
                (letter.Text, letter.Transform.LocalPosition) = ("z", new(0.2f + (i * 0.13f), 0.26f + (i * 0.17f), 0));
            }

            var plate = Hidden(b, BoardPiece.TimePlate, controller.Sleep.Transform, 0.98f, BoardLayers.Cover);
            plate.SetActive(true);
            plate.Transform.LocalPosition = new(0, -0.42f, 0);
            controller.TimeLabel = AddNumber(b, controller.Sleep.Transform, 0.22f, Color.White, default);
            controller.TimeLabel.Transform.LocalPosition = plate.Transform.LocalPosition + new Vector3(0.12f, 0, 0);
            controller.Sleep.SetActive(false);
        }

        SceneObject Hidden(Builder b, BoardPiece piece, Transform parent, float width, int order)
        {
            var renderer = AddPicture(b, piece.ToString(), parent, order);
            looks.Dress(piece, renderer);
            renderer.Fit(width);
            renderer.Object.SetActive(false);
            return renderer.Object;
        }
    }

    private static TileCell BuildCell(Builder b, IBoardLooks looks)
    {
        var cell = b.New<TileCell>("Tile");
        cell.Renderer = AddPicture(b, "Ground", cell.Transform, BoardLayers.Ground);
        cell.TileBackgroundController = cell.Object.Add<TileBackgroundController>();
        (cell.TileBackgroundController.Renderer, cell.TileBackgroundController.Looks) = (cell.Renderer, looks);

        var element = b.New<TileElement>("Item", cell.Transform);
        element.Collider = element.Object.Add<BoxCollider>();
        element.Collider.DrawnBy = cell.Renderer;
        element.Object.Add<TileTouch>().Element = element;
        element.Body = b.New("Body", element.Transform).Transform;
        element.SelectedSprite = AddMark(BoardPiece.Chosen, 139 / 126f);
        element.IntersectionParticle = AddMark(BoardPiece.Target, 1.25f);
        cell.Item = element;
        return cell;

        SceneObject AddMark(BoardPiece piece, float width)
        {
            var mark = AddPicture(b, piece.ToString(), element.Transform, BoardLayers.Mark);
            looks.Dress(piece, mark);
            mark.Fit(width);
            mark.Object.SetActive(false);
            return mark.Object;
        }
    }

    private static BoardEffect BuildMergeEffect(Builder b, IBoardLooks looks)
    {
        var effect = b.New<BoardEffect>("Merge");
        effect.Rays = Add(BoardPiece.Sunburst, 420 / 126f, BoardLayers.Mark);
        effect.Sparks = [.. Enumerable.Range(0, 8).Select(i => Add(BoardPiece.Spark, i % 2 == 0 ? 0.3f : 0.18f, BoardLayers.Number))];
        return effect;

        SpriteRenderer Add(BoardPiece piece, float width, int order)
        {
            var renderer = AddPicture(b, piece.ToString(), effect.Transform, order);
            looks.Dress(piece, renderer);
            renderer.Fit(width);
            return renderer;
        }
    }

    private static SpriteRenderer AddPicture(Builder b, string name, Transform parent, int order)
    {
        var renderer = b.New<SpriteRenderer>(name, parent);
        (renderer.SortingLayer, renderer.Order) = (BoardLayers.BoardTiles, order);
        return renderer;
    }

    private static WorldText AddNumber(Builder b, Transform parent, float size, Color color, Outline outline)
    {
        var text = b.New<WorldText>("Number", parent);
        (text.SortingLayer, text.Order, text.Size, text.Tint, text.Outline) = (BoardLayers.BoardTiles, BoardLayers.Number, size, color, outline);
        return text;
    }
}
