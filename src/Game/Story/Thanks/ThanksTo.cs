namespace BrindleCove.Game.Story.Thanks;

/// <summary>Those on whose work the game stands. The file with their licences names them, and goes along with the game.</summary>
public static class ThanksTo
{
    private const string File = "licences.txt";
    private const string Indent = "  ";

    /// <summary>
    /// People whom the licences name, by the text that says what the game has from them. There are many more: whoever adds somebody
    /// leaves them room on the screen.
    /// </summary>
    public static IReadOnlyList<(string CraftKey, IReadOnlyList<string> People)> People { get; } =
    [
        ("thanks.window", ["Sam Lantinga", "Alan Ott"]),
        ("thanks.pictures", ["Glenn Randers-Pehrson", "Andreas Dilger", "Guy Eric Schalnat", "Jean-loup Gailly", "Mark Adler"]),
        ("thanks.letters", ["David Turner", "Robert Wilhelm", "Werner Lemberg", "Behdad Esfahbod", "Keith Stribley"]),
        ("thanks.sounds", ["Andrew Ward"]),
        ("thanks.works", ["Daniel Lemire", "Yann Collet", "Milosz Krajewski", "Yoshifumi Kawai", "Rich Felker"]),
    ];

    /// <summary>Programs and fonts, as they call themselves.</summary>
    public static IReadOnlyList<string> Names { get; } = ReadNames();

    /// <summary>
    /// The list at the top of the file. What stands in brackets isn't part of a name, nor is the "and" between two that share a licence:
    /// the file is in English, and the window may not be.
    /// </summary>
    private static List<string> ReadNames()
    {
        using var file = new StreamReader(typeof(ThanksTo).Assembly.GetManifestResourceStream(File)
            ?? throw new InvalidOperationException($"The program was built without \"{File}\""));
        return file.ReadToEnd().Split('\n').SkipWhile(line => !IsName(line)).TakeWhile(IsName)
            .SelectMany(line => line.Split(" (")[0].Trim().Split(" and ")).ToList();

        static bool IsName(string line) => line.StartsWith(Indent, StringComparison.Ordinal);
    }
}
