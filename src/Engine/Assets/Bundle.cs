using System.Text.Json;

namespace BrindleCove.Engine.Assets;

/// <summary>A folder of the content and what its table of contents names.</summary>
public sealed class Bundle
{
    private readonly Dictionary<string, AssetRow> _rows = new(StringComparer.Ordinal);

    public Bundle(string folder)
    {
        Name = Path.GetFileName(folder);
        var file = JsonElement.Parse(File.ReadAllBytes(Path.Combine(folder, BundleFile.Name))); // the rows keep pieces of it
        foreach (var fields in file.GetProperty("rows").EnumerateArray())
        {
            var row = new AssetRow(Name, Text(fields, "name"), Text(fields, "kind"), PathOf(folder, fields), fields);
            if (!_rows.TryAdd(row.Name, row)) throw new InvalidDataException($"The bundle \"{Name}\" names \"{row.Name}\" twice");
        }
    }

    public string Name { get; }

    /// <summary>The folders of all bundles in a content folder by their names, in which capitals don't matter.</summary>
    public static IReadOnlyDictionary<string, string> FindAll(string content)
    {
        var folders = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        if (!Directory.Exists(content)) return folders;
        foreach (var folder in Directory.EnumerateDirectories(content))
        {
            if (File.Exists(Path.Combine(folder, BundleFile.Name))) folders.TryAdd(Path.GetFileName(folder), folder);
        }

        return folders;
    }

    /// <summary>In the order of the file.</summary>
    public IReadOnlyCollection<AssetRow> Rows => _rows.Values;

    public AssetRow? Find(string name) => _rows.GetValueOrDefault(name);

    private static string Text(JsonElement fields, string name) => fields.GetProperty(name).GetString()!;

    private static string PathOf(string folder, JsonElement fields) =>
        fields.TryGetProperty("file", out var file) ? Path.Combine(folder, file.GetString()!) : "";
}
