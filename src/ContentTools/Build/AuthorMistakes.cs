using System.Text.Json;

namespace BrindleCove.ContentTools.Build;

/// <summary>What authors did wrong, and how they are told. All else that goes wrong is a fault of the tools.</summary>
public static class AuthorMistakes
{
    /// <param name="error">Also what was found on several threads.</param>
    /// <param name="place">Begins a message that names no file itself.</param>
    /// <returns>A sentence for each mistake; none if it is a fault of the tools.</returns>
    public static IReadOnlyList<string> In(Exception error, string? place = null)
    {
        var told = AllOf(error).Select(one => Tell(one, place)).Distinct().ToList();
        return told.Contains(null) ? [] : [.. told.OfType<string>()];
    }

    /// <summary>What has ended a piece of work, in lines as <see cref="AsLine"/> writes them.</summary>
    public static IEnumerable<string> Report(Exception error, string place)
    {
        var mistakes = In(error, place);
        return mistakes.Count > 0 ? mistakes.Select(AsLine) : [AsLine($"{place}: {ExplainStumble(error)}")];
    }

    /// <summary>In the form in which builds understand errors: whoever reads it there gets to the file with a click.</summary>
    public static string AsLine(string mistake) => NamesFile(mistake, out var end)
        ? $"{mistake[..end]}: error: {mistake[(end + 2)..]}"
        : "error: " + mistake;

    /// <summary>Authors know their files by the names from the repository on.</summary>
    public static string ShortenNames(string message, ContentFolders folders) =>
        message.Replace(folders.Repository + Path.DirectorySeparatorChar, "", StringComparison.Ordinal);

    /// <summary>.NET adds where it stands, but counts lines from 0.</summary>
    public static string Explain(JsonException mistake) => mistake.Message.Split(" LineNumber:")[0].TrimEnd(' ', '|');

    /// <summary>What the tools stumble over for no reason that they know. The place in their code is for whoever mends them.</summary>
    /// <param name="error">Also what was found on several threads.</param>
    public static string ExplainStumble(Exception error)
    {
        error = AllOf(error).OrderBy(one => Tell(one, null) != null).First(); // authors may have made mistakes beside it
        var place = error.StackTrace?.Split('\n')[0].Trim();
        return $"it broke off. Is a field missing, or a value of the wrong kind? {error.Message} {place}".ReplaceLineEndings(" ");
    }

    private static IReadOnlyCollection<Exception> AllOf(Exception error) =>
        error is AggregateException many ? many.Flatten().InnerExceptions : [error];

    private static string? Tell(Exception error, string? place) => error switch
    {
        ContentException => error.Message,
        FormatException => At(place, error.Message),
        JsonException mistake => At(place, Explain(mistake)),
        // It is missing or locked away, or somebody is in the middle of writing it
        IOException or UnauthorizedAccessException => At(place, error.Message),
        _ => null,
    };

    /// <summary>The message with its place, unless it names a file itself.</summary>
    internal static string At(string? place, string message) =>
        place == null || NamesFile(message, out _) ? message : $"{place}: {message}";

    /// <param name="end">Where the name of the file ends with which it begins.</param>
    private static bool NamesFile(string mistake, out int end)
    {
        end = mistake.IndexOf(": ", StringComparison.Ordinal);
        return end > 0 && File.Exists(mistake[..end].TrimEnd([.. "(0123456789)"])); // without the line
    }
}
