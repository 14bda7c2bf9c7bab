using System.Globalization;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Game.Merge.Content;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Definitions;

namespace BrindleCove.Game.Merge.Table;

/// <summary>What a basket has and what it still wants, while it is chosen or while something that it wants is held.</summary>
public sealed class BasketBubble : Component, ITileElementSubscriber
{
    private const int Most = 3;
    private const float Away = 126;
    private const float Step = 128;

    [Inject] private readonly MergeAtlasManager _mergeAtlasManager = null!;

    private IReadOnlyList<Want> _wants = []; // these three are set by Build
    private RectTransform _bubble = null!;
    private RectTransform _tail = null!;
    private TileElement? _chosen;
    private TileElement? _held;
    private TileElement? _wanting;
    private (long Basket, bool IsTop, int Held) _shown;

    public void OnMouseAction(TileElement element) => _chosen = element;

    internal void Build(Builder b)
    {
        _bubble = b.Slice(this, "bubble", 268, 112).RectTransform;
        _bubble.Object.Get<Image>()!.TakesTouches = false;
        _tail = b.Picture(_bubble, Pictures.Ui("bubble-tail"), 34).CenteredAt(Align.LowerCenter, 0, -6).RectTransform;
        _wants = [.. Enumerable.Range(0, Most).Select(_ =>
        {
            var root = b.Group(_bubble, "Want").Sized(Step, 90).CenteredAt(Align.MiddleLeft);
            var icon = b.Picture(root, null, 74).CenteredAt(Align.MiddleLeft, 38, 2);
            var count = b.Label(root, TextStyle.Number.Sized(30).Colored(Ink.Lacking).OneLine, "", 54, 40).CenteredAt(Align.MiddleRight, -27, 2);
            return new Want(root, icon, count, b.Icon(root, "check", 40).CenteredAt(Align.MiddleRight, -27, 2));
        })];
        _bubble.Object.SetActive(false);
    }

    protected override void OnStart() => TileMap.Instance.AddDelegate(this);

    protected override void OnDestroy()
    {
        if (TileMap.IsManagerActive()) TileMap.Instance.RemoveDelegate(this);
    }

    protected override void OnLateUpdate()
    {
        var basket = FindBasket();
        if (_bubble.Object.ActiveSelf != (basket != null)) _bubble.Object.SetActive(basket != null);
        if (basket != null) ShowAt(basket);
    }

    private TileElement? FindBasket()
    {
        if (!TileMap.Instance.IsLoaded()) return null;
        var held = TileElement.CurrentlyDraggingTile;
        if (held != _held) (_held, _wanting) = (held, held == null ? null : FindWhoWants(held));
        if (held != null) return _wanting;
        return _chosen != null && _chosen.IsAlive() && IsBasket(_chosen) && _chosen.SelectedSprite.ActiveSelf ? _chosen : null;
    }

    private static TileElement? FindWhoWants(TileElement held) =>
        TileMap.Instance.Cells.FirstOrDefault(cell => IsBasket(cell.Item) && cell.Item.TileBehaviour.CanMerge(held))?.Item;

    private static bool IsBasket(TileElement element) => element.SaveData is { Type: TileElementType.Combiner, State: TileElementState.None };

    private void ShowAt(TileElement basket)
    {
        var map = TileMap.Instance;
        var isTop = basket.Cell.Position.y == (int)map.BoardSize.Y - 1;
        var scale = Transform.WorldMatrix.M11;
        var place = map.Camera.WorldToScreen(basket.Cell.Transform.Position) + new Vector2(0, (isTop ? -Away : Away) * scale);
        if (_bubble.Position != new Vector3(place, 0)) _bubble.Position = new(place, 0);
        var tile = basket.SaveData!;
        var held = 0;
        for (var i = 0; i < tile.RequirementCounts.Count; i++) held += tile.RequirementCounts[i].Count;
        var state = (tile.InstanceId, isTop, held);
        if (state == _shown) return;
        _shown = state;
        Fill(tile, isTop);
    }

    private void Fill(TileElementSave tile, bool isTop)
    {
        _tail.CenteredAt(isTop ? Align.UpperCenter : Align.LowerCenter, 0, isTop ? 6 : -6).LocalScale = new(1, isTop ? -1 : 1, 1);
        var definitions = TileDefinitionManager.Instance;
        var inputs = definitions.GetCombinerDefinition(definitions.GetTileDefinitionData(tile.DefinitionId)!.CombinerId)?.InputItems ?? [];
        _bubble.Sized(20 + (Math.Min(Most, inputs.Count) * Step), 112);
        for (var i = 0; i < _wants.Count; i++)
        {
            _wants[i].Root.Object.SetActive(i < inputs.Count);
            if (i >= inputs.Count) continue;
            var (input, want) = (inputs[i], _wants[i]);
            var has = tile.RequirementCounts.Find(collected => collected.TileId == input.TileId)?.Count ?? 0;
            want.Root.AnchoredPosition = new(10 + ((i + 0.5f) * Step), 0);
            want.Icon.Sprite = _mergeAtlasManager.GetMergeTileAtlas()?.Get(definitions.GetTileDefinitionData(input.TileId)!.TemplateName);
            want.Count.Text = string.Create(CultureInfo.InvariantCulture, $"{has}/{input.Count}");
            want.Count.Object.SetActive(has < input.Count);
            want.Tick.Object.SetActive(has >= input.Count);
        }
    }

    private sealed record Want(RectTransform Root, Image Icon, Label Count, Image Tick);
}
