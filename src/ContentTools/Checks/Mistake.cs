using BrindleCove.ContentTools.Collections;

namespace BrindleCove.ContentTools.Checks;

/// <summary>Something in the content that would go wrong in play.</summary>
/// <param name="File">Below the folder "content".</param>
/// <param name="Row">Tells the place in the file.</param>
/// <param name="Cure">What is wrong, and what helps.</param>
public sealed record Mistake(string File, string Row, string Cure)
{
    /// <typeparam name="T">What the game makes of the table.</typeparam>
    /// <param name="row">Tells the place in its file.</param>
    /// <param name="cure">What is wrong, and what helps.</param>
    public static Mistake InTable<T>(string row, string cure) => InTable(ContentTables.NameOf<T>(), row, cure);

    public static Mistake InTable(string table, string row, string cure) => new(FileOf(table), row, cure);

    /// <param name="row">Its name in the bundle.</param>
    public static Mistake InBundle(string bundle, string row, string cure) => new($"bundles/{bundle}.json", row, cure);

    internal static string FileOf(string table) => $"collections/{table}.json";

    /// <summary>In the form in which builds understand errors.</summary>
    public override string ToString() => Write("error");

    /// <summary>The same for whoever only tries something out.</summary>
    public string ToWarning() => Write("warning");

    /// <summary>The same for what may be right, but has never been tried.</summary>
    public string ToNews() => Write("new");

    /// <summary>On one line, also where it quotes a text of several: whoever reads the output takes each line by itself.</summary>
    private string Write(string weight) => $"content/{File}: {weight}: {Row}: {Cure}".ReplaceLineEndings(" ");
}
