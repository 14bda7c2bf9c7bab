using BrindleCove.Framework.Ui.Arranging;

namespace BrindleCove.Framework.Ui.Kit.Windows;

public static class HowToBuilders
{
    /// <summary>A picture and two short lines that say how a thing works: the texts of the key with ".title" and ".text".</summary>
    /// <returns>The picture.</returns>
    public static Image HowTo(this Builder b, Component parent, string icon, string key) => b.HowTo(parent, Pictures.Icon(icon), key);

    /// <inheritdoc cref="HowTo(Builder, Component, string, string)"/>
    public static Image HowTo(this Builder b, Component parent, Sprite picture, string key)
    {
        var row = b.Inset(parent, 492, 148);
        b.Glow(row, 66).CenteredAt(Align.MiddleLeft, 82, 0);
        var image = b.Picture(row, picture, 104).CenteredAt(Align.MiddleLeft, 82, 0);
        b.Text(row, TextStyle.Heading.Sized(30).Aligned(Align.MiddleLeft), key + ".title", 316, 42).At(Align.UpperLeft, 158, -18);
        var text = b.Text(row, TextStyle.Small.Aligned(Align.MiddleLeft), key + ".text", 316, 68).At(Align.UpperLeft, 158, -58);
        EvenLetters.Join(parent, text.TargetLabel!);
        return image;
    }
}
