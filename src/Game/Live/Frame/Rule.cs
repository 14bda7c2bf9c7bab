using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Live.Frame;

public static class RuleBuilders
{
    /// <summary>Says in a sentence or two how something works, beside a picture.</summary>
    public static LocalizedLabelUI Rule(this Builder b, Component parent, string icon, string key)
    {
        var row = b.Inset(parent, 500, 108);
        b.Icon(row, icon, 76).CenteredAt(Align.MiddleLeft, 66, 0);
        return b.Text(row, TextStyle.Body.Sized(27).Aligned(Align.MiddleLeft), key, 360, 84).At(Align.MiddleLeft, 122, 0);
    }
}
