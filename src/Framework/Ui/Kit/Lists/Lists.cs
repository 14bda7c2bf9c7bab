namespace BrindleCove.Framework.Ui.Kit.Lists;

/// <summary>Whatever scrolls.</summary>
public static class ListBuilders
{
    private const float ThumbWidth = 28;

    /// <summary>A view over a column or row that grows with its children. Fill its <c>Content</c>.</summary>
    public static ScrollView ScrollList(this Builder b, Component parent, float width, float height, float spacing = 12,
        bool horizontal = false)
    {
        var view = b.View<ScrollView>(parent, width, height, horizontal);
        LineGroup group = horizontal ? view.Content.Object.Add<Row>() : view.Content.Object.Add<Column>();
        (group.Spacing, group.ChildAlignment) = (spacing, horizontal ? Align.MiddleLeft : Align.UpperCenter);
        var fitter = view.Content.Object.Add<ContentFitter>();
        (fitter.Horizontal, fitter.Vertical) = (horizontal, !horizontal);
        return view;
    }

    /// <summary>For long lists: cells exist only for what can be seen.</summary>
    /// <param name="cell">Makes one cell; its size is that of all.</param>
    /// <param name="lanes">More than one makes a grid.</param>
    public static VirtualList<TItem, TContext> VirtualList<TItem, TContext>(
        this Builder b, Component parent, float width, float height, Func<Builder, Cell<TItem, TContext>> cell,
        float spacing = 12, int lanes = 1, bool horizontal = false)
    {
        var list = b.View<VirtualList<TItem, TContext>>(parent, width, height, horizontal);
        list.CellTemplate = new Template<Cell<TItem, TContext>>("Cell", cell);
        (list.Spacing, list.Lanes) = (new Vector2(spacing), lanes);
        return list;
    }

    /// <summary>Shows at the right edge of a list how far it is scrolled.</summary>
    public static ScrollThumb ScrollThumb(this Builder b, ScrollView view)
    {
        var height = view.RectTransform.Rect.Height;
        var bar = b.Slice(view, "scroll-bar", ThumbWidth, height).At(Align.MiddleRight, ThumbWidth + 8, 0);
        var thumb = b.Slice(bar, "scroll-thumb", ThumbWidth, height / 2).At(Align.UpperCenter).Object.Add<ScrollThumb>();
        thumb.View = view;
        return thumb;
    }

    private static T View<T>(this Builder b, Component parent, float width, float height, bool horizontal) where T : ScrollView
    {
        var view = b.New<T>("List", parent.Transform).Sized(width, height);
        (view.Horizontal, view.Vertical) = (horizontal, !horizontal);
        view.Object.Add<Canvas>();
        view.Object.Add<Image>().Color = Color.Clear; // so that the gaps between the rows can be dragged
        view.Viewport = b.New<RectMask>("Viewport", view.Transform).Filling().Rect();

        // Canvases of their own: what only moves isn't drawn anew, and nothing around it.
        view.Content = b.New<Canvas>("Content", view.Viewport).RectTransform;
        (view.Content.AnchorMin, view.Content.AnchorMax) = horizontal
            ? (Vector2.Zero, new Vector2(0, 1))
            : (new Vector2(0, 1), Vector2.One);
        view.Content.Pivot = new(0, 1);
        view.Content.SizeDelta = Vector2.Zero;
        return view;
    }
}
