namespace BrindleCove.Engine.Storage;

/// <summary>
/// Files below the data folder. A path may be relative to it or lead into it; one that leaves it is refused. A write
/// leaves the old file or the new one, never half.
/// </summary>
public static class Files
{
    public static string DataFolder => throw new NotImplementedException();

    /// <summary>Null if there is no such file.</summary>
    public static string? ReadText(string path) => throw new NotImplementedException();
    public static byte[]? ReadBytes(string path) => throw new NotImplementedException();
    public static void WriteText(string path, string text) => throw new NotImplementedException();
    public static void WriteBytes(string path, byte[] bytes) => throw new NotImplementedException();
    public static void Append(string path, string text) => throw new NotImplementedException();

    /// <summary>A file or a folder.</summary>
    public static bool Exists(string path) => throw new NotImplementedException();

    /// <summary>A file, or a folder with all that is in it. Nothing happens if there is none.</summary>
    public static void Delete(string path) => throw new NotImplementedException();
    public static DateTime LastWrite(string path) => throw new NotImplementedException();

    /// <summary>The files directly in the folder, as paths relative to the data folder, by name.</summary>
    public static IEnumerable<string> List(string folder) => throw new NotImplementedException();
}
