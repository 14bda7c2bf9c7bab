/*
 * Asks a backend for names below /content/Android/ and checks what it hands out. The files are
 * laid out in a folder of the test's own before the backend starts on it. One test covers which
 * names are answered, the other a file that exists but can't be opened.
 */
namespace BrindleCove.Backend.Tests;

public sealed class ContentServerTests : IDisposable
{
    private readonly TestFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    /// <summary>All of that is there, on Windows all but the file in "/etc".</summary>
    [Theory]
    [InlineData("bundle-1.zip", 200)]
    [InlineData("../beside", 404)]
    [InlineData("inner/../../beside", 404)]
    [InlineData("..%2Fbeside", 404)]
    [InlineData("/etc/passwd", 404)]
    [InlineData(".unfinished", 404)]
    [InlineData("inner/file", 404)]
    [InlineData("./bundle-1.zip", 404)]
    [InlineData("", 404)]
    [InlineData("..", 404)]
    public void Only_the_files_of_its_folder_are_handed_out(string name, int status)
    {
        // It lies one level below the test's folder, so that ../beside is a real file and its 404
        // can't come from absence.
        var content = Path.Combine(_folder.Path, "content");
        Directory.CreateDirectory(Path.Combine(content, "inner"));
        foreach (var file in (string[])["android-assetdownloader_1.json", "bundle-1.zip", ".unfinished", "inner/file", "../beside"])
            File.WriteAllText(Path.Combine(content, file), "{}");
        using var backend = new TestBackend(options: new() { ContentFolder = content });
        Assert.Equal(status, backend.Send("GET", "/content/Android/" + name).Status);
    }

    [Fact]
    public void A_file_that_cant_be_read_is_named_as_a_fault()
    {
        File.WriteAllText(Path.Combine(_folder.Path, "android-assetdownloader_1.json"), "{}");
        // This creates the file and keeps it open without sharing, so the backend fails to open
        // it. It is let go only after the backend is disposed, since using variables end in
        // reverse order.
        using var held = new FileStream(Path.Combine(_folder.Path, "bundle-1.zip"), FileMode.Create, FileAccess.Write, FileShare.None);
        using var backend = new TestBackend(options: new() { ContentFolder = _folder.Path });
        Assert.Equal("internal-error", backend.Send("GET", "/content/Android/bundle-1.zip").ErrorCode);
        Assert.Contains(backend.Log, line =>
            line.StartsWith("System.IO.IOException in the content: /content/Android/bundle-1.zip", StringComparison.Ordinal));
    }
}
