using System.Globalization;

namespace BrindleCove.Engine.UI.Controls;

/// <summary>What the player sees as one character may be several in the text, and those are never parted.</summary>
public static class SeenCharacters
{
    public static int Before(string text, int place) => StartOf(text, place - 1);
    public static int After(string text, int place) => place + StringInfo.GetNextTextElementLength(text, place);
    public static string Shorten(string text, int length) => text.Length <= length ? text : text[..StartOf(text, length)];

    /// <summary>Of the one to which that place belongs.</summary>
    private static int StartOf(string text, int index)
    {
        var start = 0;
        for (var next = 0; next <= index && next < text.Length; next += StringInfo.GetNextTextElementLength(text, next)) start = next;
        return start;
    }
}
