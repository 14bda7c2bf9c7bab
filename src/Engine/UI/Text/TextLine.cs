namespace BrindleCove.Engine.UI.Text;

/// <summary>
/// A line of a text: the characters from <paramref name="Start"/> up to <paramref name="End"/>. Lengths are shares of the
/// font size.
/// </summary>
/// <param name="Width">Without the spaces at its end.</param>
/// <param name="Scale">Of its largest letters.</param>
internal readonly record struct TextLine(int Start, int End, float Width, float Scale);
