using System.Globalization;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Disk;

/// <summary>
/// Small values kept between runs, in one file, and long texts beside it.
/// A value of another type than asked for counts as missing.
/// </summary>
public static class Preferences
{
    /// <summary>The file and the folder, below the data folder, in which they lie.</summary>
    public static IReadOnlyList<string> Places => [PreferenceStore.FileName, PreferenceStore.LongFolder];

    private static PreferenceStore Store => GameLoop.Current.Get<PreferenceStore>();

    public static int GetInt(string key, int fallback = 0) => Store.Get(key, fallback);
    public static float GetFloat(string key, float fallback = 0) => Store.Get(key, fallback);
    public static string GetText(string key, string fallback = "") => Store.Get(key, fallback);

    /// <summary>Also what was set as an int.</summary>
    public static long GetLong(string key, long fallback = 0) => Store.Values.GetValueOrDefault(key) switch
    {
        int number => number,
        string text when long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) => number,
        _ => fallback,
    };

    public static void Set(string key, int value) => Store.Set(key, value);
    public static void Set(string key, float value) => Store.Set(key, value);
    public static void Set(string key, string value) => Store.Set(key, value);

    /// <summary>The file knows no such numbers: one that is too large for an int lies there as a text.</summary>
    public static void Set(string key, long value) =>
        Store.Set(key, value is >= int.MinValue and <= int.MaxValue ? (int)value : value.ToString(CultureInfo.InvariantCulture));

    public static bool Has(string key) => Store.Values.ContainsKey(key);
    public static void Delete(string key) => Store.Delete(key);
    public static void DeleteAll() => Store.DeleteAll();

    /// <summary>
    /// Writes the file now. It is also written when the game is paused or ends. What finds no room on the disk waits for the next time.
    /// </summary>
    public static void Flush() => Store.Flush();

    /// <summary>As <see cref="Flush"/>, after what waits in the <see cref="DiskQueue"/>, and without holding up the frame.</summary>
    public static void FlushLater() => Store.FlushLater().Forget();

    /// <summary>The disk has all that was set.</summary>
    public static bool AreWritten => Store.IsWritten;

    /// <summary>Whole numbers, fractions and texts.</summary>
    public static IReadOnlyDictionary<string, object> All() => Store.Values;
}
