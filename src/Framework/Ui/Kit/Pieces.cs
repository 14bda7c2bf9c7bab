using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Ui.Kit;

/// <summary>The plain parts of a screen: texts, pictures, cards, groups.</summary>
public static class Pieces
{
    /// <summary>How much a text may shrink before its words are broken.</summary>
    private const float SmallestShare = 0.8f;

    /// <summary>18 pixels in a window of 720 lines. Smaller ones nobody reads; where there is no room, they still shrink.</summary>
    private const float SmallestSize = 27;

    /// <summary>Twenty wide letters beside a face and three buttons.</summary>
    private const float SmallestName = 7;

    public static RectTransform Group(this Builder b, Component parent, string name = "Group") =>
        b.New<RectTransform>(name, parent.Transform);

    /// <summary>A text for code to fill. A style that is smaller than <see cref="SmallestSize"/> only lets it shrink further.</summary>
    /// <param name="width">0: as wide as the parent.</param>
    /// <param name="height">0: as high as the text. Otherwise a long text shrinks to fit.</param>
    public static Label Label(this Builder b, Component parent, TextStyle style, string text = "", float width = 0, float height = 0)
    {
        var smallest = style.Size * SmallestShare;
        if (style.Size < SmallestSize) style = style.Sized(SmallestSize);
        var label = b.New<Label>("Label", parent.Transform);
        label.Style = style;
        label.Text = text;
        label.TakesTouches = false;
        label.FitFontSize = (smallest, style.Size);
        label.Sized(width > 0 ? width : InnerWidth(parent), height > 0 ? height : style.Size * 1.2f);
        if (height <= 0) label.Object.Add<ContentFitter>().Vertical = true;
        return label;
    }

    /// <summary>A text that follows the language.</summary>
    public static LocalizedLabelUI Text(this Builder b, Component parent, TextStyle style, string key, float width = 0, float height = 0)
    {
        var text = b.Label(parent, style, "", width, height).Object.Add<LocalizedLabelUI>();
        text.localizationKey = key;
        return text;
    }

    /// <summary>For the name that somebody has given themselves: it is shown as typed, and the longest one still fits.</summary>
    public static Label AsName(this Label label)
    {
        (label.Markup, label.FitFontSize) = (false, (SmallestName, label.Style.Size));
        return label;
    }

    /// <summary>
    /// Gives a label the text of a key. What begins with "=" is no key but stands as written, such as a sign or what only makers read; but
    /// not on a label that has shown a key, which comes back with the next language.
    /// </summary>
    public static Label Write(this Label label, string keyOrText)
    {
        if (keyOrText.StartsWith('=')) label.Text = keyOrText[1..];
        else if (label.Object.Get<LocalizedLabelUI>() is { } known) known.SetLocalizationTextKey(keyOrText);
        else label.Object.Add<LocalizedLabelUI>().localizationKey = keyOrText;
        return label;
    }

    /// <summary>A picture in its own shape.</summary>
    public static Image Picture(this Builder b, Component parent, Sprite? sprite, float height)
    {
        var image = b.New<Image>(sprite?.Name ?? "Picture", parent.Transform);
        image.Sprite = sprite;
        image.KeepsAspect = true;
        image.TakesTouches = false;
        return image.Sized(sprite == null ? height : height * sprite.Size.X / sprite.Size.Y, height);
    }

    public static Image Icon(this Builder b, Component parent, string icon, float size) => b.Picture(parent, Pictures.Icon(icon), size);

    /// <summary>A piece of the interface whose borders keep their shape.</summary>
    /// <param name="parent">None at the root of a template.</param>
    public static Image Slice(this Builder b, Component? parent, string piece, float width, float height, float borderScale = 1)
    {
        var image = b.New<Image>(piece, parent?.Transform);
        image.Sprite = Pictures.Ui(piece);
        image.Kind = ImageKind.NineSlice;
        image.BorderScale = borderScale;
        return image.Sized(width, height);
    }

    /// <summary>The light ground of a thing, or of what is said about it. Often it can be chosen.</summary>
    public static Image Card(this Builder b, Component? parent, float width, float height, float borderScale = 1) =>
        b.Slice(parent, "card", width, height, borderScale);

    /// <summary>For what is ready or chosen.</summary>
    public static Image ChosenCard(this Builder b, Component? parent, float width, float height, float borderScale = 1) =>
        b.Slice(parent, "card-chosen", width, height, borderScale);

    /// <summary>A darker ground: for what is empty, locked or lacking, and for lists and facts.</summary>
    public static Image Inset(this Builder b, Component? parent, float width, float height, float borderScale = 1) =>
        b.Slice(parent, "inset", width, height, borderScale);

    public static Image Divider(this Builder b, Component parent, float width) => b.Slice(parent, "divider", width, 22);

    /// <summary>A soft light behind a thing that is worth having.</summary>
    public static Glow Glow(this Builder b, Component parent, float radius)
    {
        var glow = b.New<Glow>("Glow", parent.Transform);
        glow.TakesTouches = false;
        return glow.Sized(radius * 2, radius * 2);
    }

    /// <summary>Children side by side.</summary>
    public static Row Row(this Builder b, Component parent, float spacing = 16, Align align = Align.MiddleCenter)
    {
        var row = b.New<Row>("Row", parent.Transform);
        (row.Spacing, row.ChildAlignment) = (spacing, align);
        FitToChildren(row);
        return row;
    }

    /// <summary>In a row: a long text gives way, this doesn't.</summary>
    public static T KeepingWidth<T>(this T child, float width) where T : Component
    {
        var room = child.Object.Add<LayoutElement>();
        (room.MinWidth, room.PreferredWidth) = (width, width);
        return child;
    }

    /// <summary>Children one below the other.</summary>
    public static Column Column(this Builder b, Component parent, float spacing = 16, Align align = Align.UpperCenter)
    {
        var column = b.New<Column>("Column", parent.Transform);
        (column.Spacing, column.ChildAlignment) = (spacing, align);
        FitToChildren(column);
        return column;
    }

    public static Grid Grid(this Builder b, Component parent, int columns, float cellWidth, float cellHeight, float spacing = 16)
    {
        var grid = b.New<Grid>("Grid", parent.Transform);
        (grid.Columns, grid.CellSize, grid.Spacing) = (columns, new(cellWidth, cellHeight), new(spacing));
        FitToChildren(grid);
        return grid;
    }

    /// <summary>The room that the parent has for its children.</summary>
    internal static float InnerWidth(Component parent) =>
        parent.Rect().Rect.Width - (parent.Object.Get<LayoutGroup>()?.Padding.Horizontal ?? 0);

    private static void FitToChildren(LayoutGroup group)
    {
        var fitter = group.Object.Add<ContentFitter>();
        (fitter.Horizontal, fitter.Vertical) = (true, true);
    }
}
