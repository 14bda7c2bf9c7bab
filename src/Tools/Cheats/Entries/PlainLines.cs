namespace BrindleCove.Tools.Cheats.Entries;

/// <summary>Lines to read that have no name.</summary>
internal static class PlainLines
{
    public static void AddLine(this BaseCheat cheat, string text) =>
        cheat.SetDescription(Unseen($"{cheat.argumentDictionary.Count}"), text);

    /// <summary>Large, with a line below. It never has the key of a plain line: the widget of one can't show the other.</summary>
    public static void AddHeading(this BaseCheat cheat, string text) => cheat.SetDescription(
        Unseen($"heading {cheat.argumentDictionary.Count}"),
        $"<align=center><size=200%><color=blue>{text}\n----------------------------</color></size></align>");

    /// <summary>Tells keys apart that read alike.</summary>
    public static string Unseen(string mark) => $"<color=#00000000>{mark}</color>";
}
