namespace BrindleCove.Framework.Data.Saving;

/// <summary>Names of files that belong to one player.</summary>
public static class PlayerFile
{
    /// <summary>The letter box, below the data folder.</summary>
    public static string LettersOf(string appUserId) => $"XML/Messages{NameOf(appUserId)}.json";

    /// <summary>What is known about reviews of theirs, below the data folder.</summary>
    public static string ReviewsOf(string appUserId) => $"XML/RateAppData_{NameOf(appUserId)}.json";

    /// <summary>The id as part of a file name. It comes from the backend, so it mustn't lead to another folder.</summary>
    public static string NameOf(string appUserId) =>
        string.Concat(appUserId.Select(c => char.IsAsciiLetterOrDigit(c) || c is '.' or '-' or '_' ? c : '_'));
}
