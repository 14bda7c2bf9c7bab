using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.Game.Merge.Looks;

/// <summary>Marks a thing that a customer waits for, until somebody takes it up.</summary>
public sealed class TileOrderHighlightController : Component
{
    private const float TickSize = 38 / MergeTableScene.PixelsPerCell;

    [Inject] private readonly MergeOrderManager _mergeOrderManager = null!;

    private TileTouch? _touch;

    public TileAnimationView View { get; set; } = null!; // set by whoever adds it

    /// <summary>The mark; none until it is first needed.</summary>
    public SceneObject? HighlightObject { get; private set; }

    protected override void OnStart()
    {
        _touch = Object.GetAbove<TileTouch>();
        _touch?.Element.MouseDragStartedCallback += OnDragStarted;
        Listen<MergeRefreshOrdersSignal>(OnRefresh);
        Show(_mergeOrderManager.GetAllRequiredItemDefinitionsForOrders());
    }

    protected override void OnDestroy() => _touch?.Element.MouseDragStartedCallback -= OnDragStarted;

    private void OnRefresh(MergeRefreshOrdersSignal signal) => Show(signal.RequiredItems);
    private void OnDragStarted() => HighlightObject?.SetActive(false);

    /// <summary>Called at every change on the board: also while this thing is held, and once it is put down.</summary>
    private void Show(IReadOnlyList<int> wanted)
    {
        var isMarked = View.TileAnimationModel is { } thing && wanted.Contains(thing.DefinitionId) && View is not TimedAnimationView
            && _touch is not { IsHeld: true };
        if (isMarked) HighlightObject ??= Build();
        HighlightObject?.SetActive(isMarked);
    }

    private SceneObject Build()
    {
        var highlight = new SceneObject("Wanted", Transform);
        Add("Ground", MergeBoardLooks.Picture("cell-wanted"), 1, BoardLayers.Mark, Vector3.Zero);
        Add("Tick", Pictures.Ui("check-disc"), TickSize, BoardLayers.Number, new(0.36f, 0.36f, 0));
        return highlight;

        void Add(string name, Sprite sprite, float width, int order, Vector3 place)
        {
            var picture = new SceneObject(name, highlight.Transform).Add<SpriteRenderer>();
            (picture.Sprite, picture.SortingLayer, picture.Order) = (sprite, BoardLayers.UNFOCUS_SORTING_LAYER, order);
            picture.Transform.LocalPosition = place;
            picture.Fit(width);
        }
    }
}
