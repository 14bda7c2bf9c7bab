namespace BrindleCove.Engine.Storage;

/// <summary>Small values kept between runs, in one file. A value of another type than asked for counts as missing.</summary>
public static class Preferences
{
    public static int GetInt(string key, int fallback = 0) => throw new NotImplementedException();
    public static float GetFloat(string key, float fallback = 0) => throw new NotImplementedException();
    public static string GetText(string key, string fallback = "") => throw new NotImplementedException();
    public static void Set(string key, int value) => throw new NotImplementedException();
    public static void Set(string key, float value) => throw new NotImplementedException();
    public static void Set(string key, string value) => throw new NotImplementedException();
    public static bool Has(string key) => throw new NotImplementedException();
    public static void Delete(string key) => throw new NotImplementedException();
    public static void DeleteAll() => throw new NotImplementedException();

    /// <summary>Writes the file now. It is also written at the end and when the game is paused.</summary>
    public static void Flush() => throw new NotImplementedException();
    public static IReadOnlyDictionary<string, object> All() => throw new NotImplementedException();
}
