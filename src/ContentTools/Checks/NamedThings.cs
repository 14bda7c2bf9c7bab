/*
 * Holds the bundles in memory as names of rows with their JSON, read once by Read and then only
 * asked, by the rules for pictures and texts among others.
 */
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Rows;

namespace BrindleCove.ContentTools.Checks;

/// <summary>The names under which the game finds pictures and templates: the files in "content/bundles".</summary>
public sealed class NamedThings
{
    private readonly Dictionary<string, IReadOnlyDictionary<string, JsonNode?>> _bundles;

    private NamedThings(Dictionary<string, IReadOnlyDictionary<string, JsonNode?>> bundles) => _bundles = bundles;

    public IEnumerable<(string Bundle, string Name, JsonNode? Value)> All => _bundles.SelectMany(bundle => bundle.Value.Select(row => (
        bundle.Key, row.Key, row.Value)));

    /// <summary>
    /// Files that share a name are joined into one bundle, whose key is that name.
    /// </summary>
    public static NamedThings Read(ContentFolders folders) =>
        new(folders.FilesByName(AuthoredRows.Folder).ToDictionary(bundle => bundle.Key, bundle => ContentJson.JoinFlat(bundle)));

    /// <summary>
    /// A row whose value is null still counts as there, whereas Find returns null both for such a
    /// row and for a missing one. An unknown bundle gives false, not an exception.
    /// </summary>
    public bool Has(string bundle, string name) => _bundles.GetValueOrDefault(bundle)?.ContainsKey(name) == true;

    public JsonNode? Find(string bundle, string name) => _bundles.GetValueOrDefault(bundle)?.GetValueOrDefault(name);
}
