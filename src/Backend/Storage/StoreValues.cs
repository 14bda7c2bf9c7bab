/*
 * Keeps single values as text in the table meta; numbers pass through the same text methods, so
 * both kinds share one set of keys.
 */
using System.Globalization;

namespace BrindleCove.Backend.Storage;

/// <summary>Single values that a store keeps, each under its own key.</summary>
internal static class StoreValues
{
    public static string? ReadText(this Database database, string key) =>
        database.Value<string>($"SELECT value FROM meta WHERE key={key}");

    /// <summary>
    /// Null if ReadText finds none, so SweepLimit can fall back with ??; text such as "true" throws
    /// a FormatException.
    /// </summary>
    public static long? ReadNumber(this Database database, string key) =>
        database.ReadText(key) is { } text ? long.Parse(text, CultureInfo.InvariantCulture) : null;

    /// <summary>
    /// Overwrites, unlike WriteFirst, but only while meta holds keys unique: otherwise each call
    /// would add a row.
    /// </summary>
    public static void Write(this Database database, string key, string value) =>
        database.Run($"INSERT OR REPLACE INTO meta(key, value) VALUES({key}, {value})");

    /// <summary>
    /// ReadNumber must be able to parse this text in the invariant culture.
    /// </summary>
    public static void Write(this Database database, string key, long value) => database.Write(key, WireText.Of(value));

    /// <returns>False: there is one already, and it stays.</returns>
    public static bool WriteFirst(this Database database, string key, string value) =>
        database.Run($"INSERT OR IGNORE INTO meta(key, value) VALUES({key}, {value})") > 0;

    /// <summary>
    /// Afterwards WriteFirst can set the key again.
    /// </summary>
    public static void Remove(this Database database, string key) => database.Run($"DELETE FROM meta WHERE key={key}");
}
