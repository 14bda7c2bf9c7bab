using BrindleCove.Framework.Ui.Kit;
using BrindleCove.MergeGame.Board;

namespace BrindleCove.Game.Merge.Table;

/// <summary>A bubble over a thing of the board, below it in the uppermost row. It follows its thing.</summary>
public abstract class ThingBubble : Component, ITileElementSubscriber
{
    protected const float Height = 112;

    private const float Away = 126;
    private const float TailReach = 6;

    private RectTransform _tail = null!; // set by BuildBubble
    private TileElement? _chosen;
    private bool _isTop;

    protected RectTransform Bubble { get; private set; } = null!; // set by BuildBubble

    /// <summary>The thing that the player has chosen and still sees marked.</summary>
    protected TileElement? Chosen => _chosen != null && _chosen.IsAlive() && _chosen.SelectedSprite.ActiveSelf ? _chosen : null;

    public void OnMouseAction(TileElement element) => _chosen = element;

    /// <summary>Asked in every frame. None: nothing has to be said.</summary>
    protected abstract TileElement? FindThing();

    /// <summary>Called in every frame in which it is seen.</summary>
    protected abstract void Fill(TileElement thing);

    protected void BuildBubble(Builder b, float width)
    {
        Bubble = b.Slice(this, "bubble", width, Height).RectTransform;
        Bubble.Object.Get<Image>()!.TakesTouches = false;
        _tail = b.Picture(Bubble, Pictures.Ui("bubble-tail"), 34).CenteredAt(Align.LowerCenter, 0, -TailReach).RectTransform;
        Bubble.Object.SetActive(false);
    }

    protected override void OnStart() => TileMap.Instance.AddDelegate(this);

    protected override void OnDestroy()
    {
        if (TileMap.IsManagerActive()) TileMap.Instance.RemoveDelegate(this);
    }

    protected override void OnLateUpdate()
    {
        var thing = TileMap.Instance.IsLoaded() ? FindThing() : null;
        if (Bubble.Object.ActiveSelf != (thing != null)) Bubble.Object.SetActive(thing != null);
        if (thing == null) return;
        PutAt(thing);
        Fill(thing);
    }

    private void PutAt(TileElement thing)
    {
        var map = TileMap.Instance;
        var isTop = thing.Cell.Position.y == (int)map.BoardSize.Y - 1;
        var scale = Transform.WorldMatrix.M11;
        var place = map.Camera.WorldToScreen(thing.Cell.Transform.Position) + new Vector2(0, (isTop ? -Away : Away) * scale);
        if (Bubble.Position != new Vector3(place, 0)) Bubble.Position = new(place, 0);
        if (isTop == _isTop) return;
        _isTop = isTop;
        _tail.CenteredAt(isTop ? Align.UpperCenter : Align.LowerCenter, 0, isTop ? TailReach : -TailReach).LocalScale = new(1, isTop ? -1 : 1, 1);
    }
}
