/*
 * Runs a SceneService over a scratch copy of the cutscene tables, so that a test can work on
 * scenes without touching the sources. The constructor copies the files and starts the service on
 * a pool thread, Answer carries a request to it and waits for the result, and Dispose ends the
 * service before its folder goes.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Serving;

namespace BrindleCove.Tools.Tests.Designer;

/// <summary>A copy of the files that hold the scenes of the story, served as for the designers' desk.</summary>
internal sealed class ServedScenes : IDisposable
{
    private readonly string _folder = ScratchFolder.New("scenes");
    private readonly SceneService _service;
    private readonly Task _answers;
    private readonly HttpClientTransport _line = new();

    public ServedScenes()
    {
        var own = ContentFolders.Find();
        // Sources has to follow Repository, else each file would be copied onto itself and
        // File.Copy would throw.
        var folders = own with { Repository = _folder };
        var tables = Directory.CreateDirectory(Path.Combine(folders.Sources, "collections")).FullName;
        foreach (var file in Directory.GetFiles(Path.Combine(own.Sources, "collections"), "Cutscenes*.json"))
            File.Copy(file, Path.Combine(tables, Path.GetFileName(file)));
        FirstFile = Path.Combine(tables, "Cutscenes.json");
        _service = new(folders);
        _answers = Task.Run(_service.Run);
    }

    public string Address => _service.Address;
    public string FirstFile { get; }

    public List<string> Lines =>
        [.. Directory.GetFiles(Path.GetDirectoryName(FirstFile)!).Order(StringComparer.Ordinal).SelectMany(File.ReadAllLines)];

    /// <returns>None for requests to others.</returns>
    public HttpAnswer? Answer(HttpRequest request)
    {
        if (!request.Url.StartsWith(Address, StringComparison.Ordinal)) return null;
        // The answer comes through a callback, so the caller blocks until it is stored and the
        // event is set.
        using var isAnswered = new ManualResetEventSlim();
        HttpAnswer? answer = null;
        _line.Send(request, result =>
        {
            answer = result;
            isAnswered.Set();
        }, default);
        isAnswered.Wait();
        return answer;
    }

    public void Dispose()
    {
        _service.Dispose();
        // Waits for Run to return and rethrows what it threw; only then is the folder deleted.
        _answers.GetAwaiter().GetResult();
        _line.Dispose();
        Directory.Delete(_folder, recursive: true);
    }
}
