/*
 * Gives a test a temporary folder with sources under "content" and bundles under "built", and runs
 * a ContentBuild over it. With and Remove change the sources between builds, and Read parses what
 * a build has written.
 */
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;

namespace BrindleCove.ContentTools.Tests;

/// <summary>A small content folder of its own, and what the build made of it.</summary>
public sealed class ContentSandbox : IDisposable
{
    private readonly string _root = Directory.CreateTempSubdirectory("content-").FullName;
    private readonly ContentBuild _build;

    /// <summary>
    /// BuildOf needs _root, which is set by then because field initialisers run before the
    /// constructor's body.
    /// </summary>
    public ContentSandbox(params IBundleSource[] sources) => _build = BuildOf(sources);

    public ContentFolders Folders => new(_root, Path.Combine(_root, "built"));
    public List<string> Said { get; } = [];

    public ContentSandbox With(string file, string text)
    {
        var path = Path.Combine(_root, "content", file);
        // Makes missing folders on the way, while a file that is already there is overwritten.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
        return this;
    }

    public void Remove(string file) => File.Delete(Path.Combine(_root, "content", file));

    /// <returns>How many bundles failed.</returns>
    public int Build()
    {
        // Keeps only the lines of this run. A build from BuildOf that is run directly adds to the
        // same list without clearing it.
        Said.Clear();
        return _build.Run();
    }

    /// <summary>Another program that makes the same bundles.</summary>
    public ContentBuild BuildOf(params IBundleSource[] sources) =>
        new(Folders, sources, line => Said.Add(line));

    public string PathOf(string built) => Path.Combine(_root, "built", built);

    public JsonNode Read(string built) => JsonNode.Parse(File.ReadAllText(PathOf(built)))!;

    public void Dispose() => Directory.Delete(_root, recursive: true);
}
