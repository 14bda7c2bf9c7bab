using BrindleCove.Engine.Graphics;

namespace BrindleCove.Engine.UI.Text;

/// <summary>What tags say of a stretch of text.</summary>
internal readonly record struct TextMark()
{
    public Color? Color { get; init; }

    /// <summary>Times the font size.</summary>
    public float Scale { get; init; } = 1;
    public bool Bold { get; init; }
    public bool Italic { get; init; }
    public string? Link { get; init; }
    public Align? Align { get; init; }

    /// <summary>Number of the sprite that stands here instead of a letter.</summary>
    public int? Sprite { get; init; }
}
