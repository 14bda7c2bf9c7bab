using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Story.Retelling;

/// <summary>One side of a book that lies open: what somebody has written there, and below it a small drawing if there is room.</summary>
public sealed class BookSide : Component
{
    public const string TurnSound = "pageTurn";
    private const float Width = 462;
    private const float Height = 540;

    /// <summary>From the middle of the book.</summary>
    private const float Place = 282;
    private const float LargestDrawing = 190;
    private const float SmallestDrawing = 110;
    private const float Gap = 22;
    private const float TextSize = 40;

    /// <summary>Of a few words by themselves.</summary>
    private const float LargeSize = 48;

    private Label _text = null!; // both are set by the template
    private Image _drawing = null!;

    /// <summary>A window that is a book, with room for a ribbon. It has its two sides from <see cref="AddTo"/>.</summary>
    public static T MakeBook<T>(Builder b) where T : BasePopup
    {
        var popup = b.Popup<T>(1320, 880, footer: false).At(Align.MiddleCenter);
        var frame = popup.Frame();
        (frame.Panel.Sprite, frame.Panel.Kind) = (Pictures.Ui("log-book-open"), ImageKind.Simple);
        frame.Title.Transform.Parent!.Rect().AnchoredPosition += new Vector2(0, -58);
        frame.CloseButton.Rect().AnchoredPosition += new Vector2(-10, -48);
        return popup;
    }

    public static BookSide AddTo(Builder b, BasePopup book, bool isLeft)
    {
        var side = b.New<RectTransform>(isLeft ? "Left" : "Right", book.Frame().Window).Sized(Width, Height)
            .CenteredAt(Align.MiddleCenter, isLeft ? -Place : Place, 2).Object.Add<BookSide>();
        side._text = b.Label(side, TextStyle.Body with { Font = Fonts.Hand, IsBalanced = false }, "", Width, Height);
        side._drawing = b.Picture(side, null, LargestDrawing);
        return side;
    }

    /// <summary>Nobody has written there yet.</summary>
    public void Clear() => Object.SetActive(false);

    /// <summary>From the top down, as much as there is.</summary>
    public void Write(WrittenPage page)
    {
        Set(page.Text, TextSize, Align.UpperLeft);
        _text.At(Align.UpperLeft);
        Draw(page.Drawing, Height - HeightOfText);
        _drawing.CenteredAt(Align.LowerCenter, 0, _drawing.RectTransform.SizeDelta.Y / 2);
    }

    /// <summary>A few words by themselves, in the middle.</summary>
    public void WriteInMiddle(WrittenPage page)
    {
        Set(page.Text, LargeSize, Align.UpperCenter);
        var words = HeightOfText;
        Draw(page.Drawing, Height - words);
        var drawing = _drawing.Object.ActiveSelf ? _drawing.RectTransform.SizeDelta.Y + Gap : 0;
        var top = (Height - words - drawing) / 2;
        _text.At(Align.UpperCenter, 0, -top);
        _drawing.CenteredAt(Align.UpperCenter, 0, -top - words - drawing + (_drawing.RectTransform.SizeDelta.Y / 2));
    }

    /// <summary>All of it has its place on one side.</summary>
    public bool HasRoomFor(string text)
    {
        Set(text, TextSize, Align.UpperLeft);
        return HeightOfText <= Height;
    }

    private float HeightOfText => _text.PreferredSize.Y;

    private void Set(string text, float size, Align align)
    {
        Object.SetActive(true);
        _text.Style = _text.Style.Sized(size).Aligned(align) with { IsBalanced = align == Align.UpperCenter };
        _text.FitFontSize = (size * 0.8f, size);
        _text.Text = text;
    }

    private void Draw(string drawing, float room)
    {
        var height = Math.Min(LargestDrawing, room - Gap);
        var sprite = height < SmallestDrawing ? null : Pictures.FindUi(drawing);
        _drawing.Object.SetActive(sprite != null);
        if (sprite == null) return;
        _drawing.Sprite = sprite;
        _drawing.Sized(height * sprite.Size.X / sprite.Size.Y, height);
    }
}
