using System.Numerics;
using BrindleCove.Engine.Graphics;

namespace BrindleCove.Engine.UI.Text;

/// <summary>
/// A text. With <see cref="Markup"/> it understands color=#RRGGBBAA, size=%, align, sprite=N, link, b and i in
/// angle brackets; texts that players wrote are drawn as typed.
/// </summary>
public class Label : Graphic
{
    public string Text { get; set; } = "";
    public bool Markup { get; set; } = true;
    public TextStyle Style { get; set; } = TextStyle.Default;

    /// <summary>Shrinks a text that is too long for its rectangle.</summary>
    public (float Min, float Max)? FitFontSize { get; set; }

    /// <summary>How many characters are drawn; the lines stand as if all were.</summary>
    public int VisibleCharacters { get; set; } = int.MaxValue;

    public Gradient4? Gradient { get; set; }
    public Outline Outline { get; set; }

    /// <summary>What sprite=N shows.</summary>
    public IReadOnlyList<Sprite>? Sprites { get; set; }

    /// <summary>The size the text takes when nothing limits it but the present width.</summary>
    public Vector2 PreferredSize => default;

    /// <summary>The link under a point of the screen.</summary>
    public string? LinkAt(Vector2 pixels) => null;

    public event Action? BeforeDraw;
    public static event Action<Label>? TextChanged;

    internal void RaiseBeforeDraw() => BeforeDraw?.Invoke();
    internal void RaiseTextChanged() => TextChanged?.Invoke(this);
}
