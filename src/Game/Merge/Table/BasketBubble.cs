using System.Globalization;
using BrindleCove.Game.Merge.Content;
using BrindleCove.MergeGame.Behaviours;
using BrindleCove.MergeGame.Board;

namespace BrindleCove.Game.Merge.Table;

/// <summary>What a basket has and what it still wants, while it is chosen or while something that it wants is held.</summary>
public sealed class BasketBubble : ThingBubble
{
    /// <summary>There is room for no more.</summary>
    public const int Most = 3;

    private const float Step = 128;

    [Inject] private readonly MergeAtlasManager _mergeAtlasManager = null!;

    private IReadOnlyList<Want> _wants = []; // set by Build
    private TileElement? _held;
    private TileElement? _wanting;
    private (long Basket, int Held) _shown;

    internal void Build(Builder b)
    {
        BuildBubble(b, 268);
        _wants = [.. Enumerable.Range(0, Most).Select(_ =>
        {
            var root = b.Group(Bubble, "Want").Sized(Step, 90).CenteredAt(Align.MiddleLeft);
            var icon = b.Picture(root, null, 74).CenteredAt(Align.MiddleLeft, 38, 2);
            var count = b.Label(root, TextStyle.Number.Sized(30).Colored(Ink.Lacking).OneLine, "", 54, 40)
                .CenteredAt(Align.MiddleRight, -27, 2);
            return new Want(root, icon, count, b.Icon(root, "check", 40).CenteredAt(Align.MiddleRight, -27, 2));
        })];
    }

    protected override TileElement? FindThing()
    {
        var held = TileElement.CurrentlyDraggingTile;
        if (held != _held) (_held, _wanting) = (held, held == null ? null : FindWhoWants(held));
        if (held != null) return _wanting;
        return Chosen is { } chosen && IsBasket(chosen) ? chosen : null;
    }

    protected override void Fill(TileElement basket)
    {
        var tile = basket.SaveData!;
        var held = 0;
        for (var i = 0; i < tile.RequirementCounts.Count; i++) held += tile.RequirementCounts[i].Count;
        var state = (tile.InstanceId, held);
        if (state == _shown) return;
        _shown = state;
        Show((CombinerTileBehaviour)basket.TileBehaviour);
    }

    private static TileElement? FindWhoWants(TileElement held) =>
        TileMap.Instance.GetBoardValuesList().FirstOrDefault(cell => IsBasket(cell.Item) && cell.Item.TileBehaviour.CanMerge(held))?.Item;

    private static bool IsBasket(TileElement element) =>
        element.SaveData is { Type: TileElementType.Combiner, State: TileElementState.None };

    private void Show(CombinerTileBehaviour basket)
    {
        var inputs = basket.Combiner.InputItems;
        Bubble.Sized(20 + (Math.Min(Most, inputs.Count) * Step), Height);
        for (var i = 0; i < _wants.Count; i++)
        {
            _wants[i].Root.Object.SetActive(i < inputs.Count);
            if (i >= inputs.Count) continue;
            var (input, want) = (inputs[i], _wants[i]);
            var has = basket.CountOf(input.TileId);
            want.Root.AnchoredPosition = new(10 + ((i + 0.5f) * Step), 0);
            want.Icon.Sprite = _mergeAtlasManager.FindPicture(input.TileId);
            want.Count.Text = string.Create(CultureInfo.InvariantCulture, $"{has}/{input.Count}");
            want.Count.Object.SetActive(has < input.Count);
            want.Tick.Object.SetActive(has >= input.Count);
        }
    }

    private sealed record Want(RectTransform Root, Image Icon, Label Count, Image Tick);
}
