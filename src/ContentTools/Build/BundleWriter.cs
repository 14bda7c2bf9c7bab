using System.Text.Json;

namespace BrindleCove.ContentTools.Build;

/// <summary>Fills the folder of one bundle and notes each object in its table of contents.</summary>
public sealed class BundleWriter(string folder)
{
    private readonly List<BundleRow> _rows = [];

    /// <summary>The bundle is thrown away, so nothing may be noted among the sources either.</summary>
    public bool IsRehearsal { get; init; }

    public void Add(BundleRow row)
    {
        if (_rows.Find(r => r.Name == row.Name) is { } other)
        {
            throw new ContentException($"Bundle \"{Path.GetFileNameWithoutExtension(folder)}\" would hold two objects \"{row.Name}\" "
                + $"of the kinds {other.Kind} and {row.Kind}.");
        }

        _rows.Add(row);
    }

    /// <summary>Notes an object with a file of its own and returns the path to write it to.</summary>
    /// <param name="arguments">What the engine's reader of that kind wants to know besides.</param>
    public string AddFile(string name, BundleRowKind kind, string extension, object? arguments = null)
    {
        var file = name + extension;
        Add(new BundleRow(name, kind) { File = file, Arguments = arguments == null ? null : FieldsOf(arguments) });
        return PathOf(file);
    }

    /// <summary>The path of a file that belongs to another object, as the pages of an atlas do.</summary>
    public string PathOf(string file)
    {
        var path = Path.Combine(folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        return path;
    }

    public void WriteTableOfContents() =>
        File.WriteAllText(PathOf(BundleFile.Name), JsonSerializer.Serialize(new BundleFile(_rows), BundleFile.Json));

    private static Dictionary<string, JsonElement> FieldsOf(object arguments) =>
        JsonSerializer.SerializeToElement(arguments, BundleFile.Json).EnumerateObject().ToDictionary(f => f.Name, f => f.Value);
}
