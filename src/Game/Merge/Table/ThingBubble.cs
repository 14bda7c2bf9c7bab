using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.MergeGame.Board;

namespace BrindleCove.Game.Merge.Table;

/// <summary>
/// A bubble over a thing of the board, below it in the uppermost row. It follows its thing, and makes way for the mouse: other things lie
/// behind it.
/// </summary>
public abstract class ThingBubble : Component, ITileElementSubscriber
{
    protected const float Height = 112;

    private const float Away = MergeTableScene.PixelsPerCell;
    private const float HalfCell = MergeTableScene.PixelsPerCell / 2;
    private const float TailReach = 6;

    private RectTransform _tail = null!; // set by BuildBubble
    private TileElement? _chosen;
    private Vector2 _tailPlace;

    protected RectTransform Bubble { get; private set; } = null!; // set by BuildBubble

    /// <summary>The thing that the player has chosen and still sees marked.</summary>
    protected TileElement? Chosen => _chosen != null && _chosen.IsAlive() && _chosen.SelectedSprite.ActiveSelf ? _chosen : null;

    /// <summary>A crate can't be chosen: what was chosen before it stays marked.</summary>
    public void OnMouseAction(TileElement element)
    {
        if (element.SaveData?.State != TileElementState.SpecialLocked) _chosen = element;
    }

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
        if (thing != null) PutAt(thing);
        var isShown = thing != null && !(Input.HasMouse && UIUtils.GetWorldRect(Bubble).Contains(Input.MousePosition));
        if (Bubble.Object.ActiveSelf != isShown) Bubble.Object.SetActive(isShown);
        if (isShown) Fill(thing!);
    }

    private void PutAt(TileElement thing)
    {
        var map = TileMap.Instance;
        var isTop = thing.Cell.Position.y == (int)map.BoardSize.Y - 1;
        var scale = Transform.WorldMatrix.M11;
        var thingPlace = map.Camera.WorldToScreen(thing.Cell.Transform.Position);

        // It stays over the table: beside it are the orders.
        var cells = map.GetBoardValuesList();
        var (first, last) =
            (map.Camera.WorldToScreen(cells[0].Transform.Position).X, map.Camera.WorldToScreen(cells[^1].Transform.Position).X);
        var room = ((Bubble.Rect.Width / 2) - HalfCell) * scale;
        var x = Math.Clamp(thingPlace.X, first + room, last - room);
        var place = new Vector3(x, thingPlace.Y + ((isTop ? -Away : Away) * scale), 0);
        if (Bubble.Position != place) Bubble.Position = place;
        var tail = new Vector2((thingPlace.X - x) / scale, isTop ? TailReach : -TailReach);
        if (tail == _tailPlace) return;
        _tailPlace = tail;
        _tail.CenteredAt(isTop ? Align.UpperCenter : Align.LowerCenter, tail.X, tail.Y).LocalScale = new(1, isTop ? -1 : 1, 1);
    }
}
