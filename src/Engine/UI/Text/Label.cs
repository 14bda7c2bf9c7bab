using System.Numerics;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI.Arranging;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Text;

/// <summary>
/// A text. With <see cref="Markup"/> it understands color=#RRGGBBAA or color=red, size=%, align, sprite=N, link, b and i
/// in angle brackets. Turn it off for what players wrote: that is drawn as typed then.
/// </summary>
public class Label : Graphic, ILayoutSource
{
    private static readonly CharacterBox Undrawn = new(float.NaN, float.NaN, float.NaN, IsVisible: false);

    private readonly TextCache _cache = new();
    private string _text = "";
    private bool _markup = true;
    private TextStyle _style = TextStyle.Default;
    private (float Min, float Max)? _fitFontSize;
    private int _visibleCharacters = int.MaxValue;
    private Outline _outline;
    private IReadOnlyList<Sprite>? _sprites;
    private Func<int, CharacterPose>? _pose;

    public string Text
    {
        get => _text;
        set
        {
            if (!ChangeText(ref _text, value)) return;
            GameLoop.Current.Get<TextEvents>().RaiseChanged(this);
        }
    }

    public bool Markup { get => _markup; set => ChangeText(ref _markup, value); }

    /// <summary>Also sets the colour and the outline.</summary>
    public TextStyle Style
    {
        get => _style;
        set
        {
            ChangeText(ref _style, value);
            Color = value.Color;
            Outline = value.Outline;
        }
    }

    /// <summary>
    /// The text gets the largest size between these two at which it fits its rectangle with no word broken, else the smaller one. The
    /// style's size doesn't count then.
    /// </summary>
    public (float Min, float Max)? FitFontSize { get => _fitFontSize; set => ChangeText(ref _fitFontSize, value); }

    /// <summary>How many characters are drawn, tags not counted; the lines stand as if all were.</summary>
    public int VisibleCharacters { get => _visibleCharacters; set => Change(ref _visibleCharacters, value); }

    public Outline Outline { get => _outline; set => Change(ref _outline, value); }

    /// <summary>What sprite=N shows.</summary>
    public IReadOnlyList<Sprite>? Sprites { get => _sprites; set => Change(ref _sprites, value); }

    /// <summary>
    /// Draws each letter elsewhere than it was laid out; the argument is its place in the text. Call <see cref="Redraw"/>
    /// when the answers change.
    /// </summary>
    public Func<int, CharacterPose>? Pose { get => _pose; set => Change(ref _pose, value); }

    /// <summary>The width without a limit, and the height at the present width.</summary>
    public Vector2 PreferredSize => new(PreferredWidth, PreferredHeight);

    /// <summary>How large the text is as it stands now, shrunk or broken.</summary>
    public Vector2 DrawnSize => new(Layout.Width, Layout.Height);

    /// <summary>The font size that is used, after fitting.</summary>
    public float DrawnFontSize => Layout.FontSize;

    /// <summary>The text without its tags.</summary>
    public string PlainText => Shaped.Text;

    /// <summary>Right before the text is drawn anew: the last moment to change it.</summary>
    public event Action? BeforeDraw;

    /// <summary>Any label has another text.</summary>
    public static event Action<Label> TextChanged
    {
        add => GameLoop.Current.Get<TextEvents>().Changed += value;
        remove => GameLoop.Current.Get<TextEvents>().Changed -= value;
    }

    private float LargestSize => FitFontSize?.Max ?? Style.Size;
    private float PreferredWidth => _cache.Cut(this, Style with { Size = LargestSize, Wraps = false }, default).Width;
    private float PreferredHeight => _cache.Cut(this, Style with { Size = LargestSize }, RectTransform.Rect.Size).Height;
    private ShapedText Shaped => _cache.Shape(this);
    private TextLayout Layout => _cache.Lay(this);

    /// <summary>The link under a point of the screen.</summary>
    public string? LinkAt(Vector2 pixels)
    {
        var local = RectTransform.ToLocal(new(pixels, 0));
        var point = new Vector2(local.X, local.Y);
        var layout = Layout;
        for (var i = 0; i < layout.Places.Length; i++)
        {
            var glyph = layout.Shaped.Glyphs[i];
            if (layout.Shaped.Marked.MarkAt(glyph.Character).Link is { } link && BoxOf(layout, i).Contains(point)) return link;
        }

        return null;
    }

    /// <summary>
    /// Where each character was laid out. What isn't drawn by itself, such as the end of a line, has no width and stands behind the one
    /// before.
    /// </summary>
    public CharacterBox[] MeasureCharacters()
    {
        var layout = Layout;
        var boxes = new CharacterBox[layout.Shaped.Text.Length];
        Array.Fill(boxes, Undrawn);
        for (var i = 0; i < layout.Places.Length; i++)
        {
            var (character, place) = (layout.Shaped.Glyphs[i].Character, layout.Places[i]);
            if (boxes[character] != Undrawn) continue; // an accent on it
            var isVisible = character < VisibleCharacters && !LineBreaker.IsSpace(layout.Shaped.Text[character]);
            boxes[character] =
                new CharacterBox(place.X, place.X + (layout.Shaped.Glyphs[i].Advance * layout.FontSize), -place.Y, isVisible);
        }

        if (boxes.Contains(Undrawn)) PlaceUndrawn(boxes, layout);
        return boxes;
    }

    /// <summary>For whoever changes what <see cref="Pose"/> answers.</summary>
    public void Redraw() => Invalidate();

    internal Sprite? SpriteFor(int number) => Sprites?.ElementAtOrDefault(number);

    /// <summary>Its letters may look different now, and need other room.</summary>
    internal void FollowFonts()
    {
        Invalidate();
        Arranging.Layout.NoteContentOf(this);
    }

    /// <summary>Without the pictures among them, so that any thread can go on with it.</summary>
    internal void DrawLetters(SKCanvas canvas)
    {
        if (Text.Length > 0) _cache.Paint(this).DrawLetters(canvas, this);
    }

    protected internal override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        BeforeDraw?.Invoke();
        if (Text.Length > 0) _cache.Paint(this).Draw(canvas, this, info);
    }

    protected override void OnSizeChanged() => Invalidate();

    protected override void OnDestroy() => _cache.Dispose();

    RoomWanted ILayoutSource.Wants(int axis) => new(0, axis == 0 ? PreferredWidth : PreferredHeight);

    private void PlaceUndrawn(CharacterBox[] boxes, TextLayout layout)
    {
        var starts = layout.PlaceLines(RectTransform.Rect, Style.Align);
        var line = 0;
        for (var i = 0; i < boxes.Length; i++)
        {
            if (boxes[i] != Undrawn) continue;
            line = layout.FindLine(i, line);
            var (x, baseline) = i == layout.Lines[line].Start
                ? (starts[line].X, -starts[line].Y)
                : (boxes[i - 1].Right, boxes[i - 1].Baseline);
            boxes[i] = new CharacterBox(x, x, baseline, IsVisible: false);
        }
    }

    private static Rect BoxOf(TextLayout layout, int glyph)
    {
        var (place, height) = (layout.Places[glyph], layout.LineStep);
        return new Rect(place.X, -place.Y - (height * 0.25f), layout.Shaped.Glyphs[glyph].Advance * layout.FontSize, height);
    }

    private bool ChangeText<T>(ref T field, T value)
    {
        if (!Change(ref field, value)) return false;
        _cache.Forget();
        Arranging.Layout.NoteContentOf(this);
        return true;
    }
}
