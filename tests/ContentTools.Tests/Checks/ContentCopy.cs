using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Checks;

namespace BrindleCove.ContentTools.Tests.Checks;

/// <summary>The content of the game, in a place where it may be broken.</summary>
public sealed class ContentCopy : IDisposable
{
    private readonly string _root = Directory.CreateTempSubdirectory("content-").FullName;

    public ContentCopy()
    {
        var original = ContentFolders.Find();
        Folders = new(_root, original.Bundles);
        foreach (var file in Directory.GetFiles(original.Sources, "*", SearchOption.AllDirectories)
            .Where(file => !file.StartsWith(original.Art, StringComparison.Ordinal)))
        {
            var copy = Path.Combine(Folders.Sources, Path.GetRelativePath(original.Sources, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }

        // The whole program, and beside it a window that may be broken.
        Directory.CreateDirectory(Path.Combine(_root, "src", "Game"));
        foreach (var code in Directory.GetDirectories(Path.Combine(original.Repository, "src")))
            Directory.CreateSymbolicLink(
                Path.Combine(_root, "src", Path.GetFileName(code) is var name && name == "Game" ? "Game/Whole" : name), code);
        File.WriteAllText(Path.Combine(_root, "src", "Game", "Window.cs"),
            "Title = Text(\"ui.popup.settings.title\"); PlaySound(\"popupOpen\");");
        Directory.CreateSymbolicLink(Folders.Art, original.Art); // nobody breaks pictures
    }

    public ContentFolders Folders { get; }

    /// <summary>Breaks it in one place, and listens whether the checker finds that place.</summary>
    public void Expect(string file, string? text, string? wrong, string expected)
    {
        using var _ = Change(file, text, wrong);

        var mistakes = ContentCheck.Run(Folders);

        Assert.Contains(mistakes, mistake => mistake.ToString().Contains(expected, StringComparison.Ordinal));
    }

    /// <summary>Puts something else in the place of a text, or takes away the whole file.</summary>
    public IDisposable Change(string file, string? text, string? other)
    {
        var path = Path.Combine(Folders.Sources, file);
        var before = File.ReadAllText(path);
        if (text == null) File.Delete(path);
        else
        {
            var place = before.IndexOf(text, StringComparison.Ordinal);
            Assert.True(place >= 0, $"{file} no longer holds {text}");
            File.WriteAllText(path, before[..place] + other + before[(place + text.Length)..]);
        }

        return new Restorer(path, before);
    }

    public void Dispose() => Directory.Delete(_root, recursive: true);

    private sealed record Restorer(string Path, string Text) : IDisposable
    {
        public void Dispose() => File.WriteAllText(Path, Text);
    }
}
