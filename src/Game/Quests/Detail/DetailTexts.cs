using System.Globalization;
using BrindleCove.Framework.Ui.Kit;

namespace BrindleCove.Game.Quests.Detail;

internal static class DetailTexts
{
    /// <summary>"3/12", with the first number in the colour that says whether it is enough.</summary>
    public static string Amount(int held, int needed)
    {
        var color = held >= needed ? Ink.Enough : Ink.Lacking;
        return string.Create(CultureInfo.InvariantCulture, $"<color=#{color.ToArgb() & 0xffffff:x6}>{held}</color>/{needed}");
    }
}
