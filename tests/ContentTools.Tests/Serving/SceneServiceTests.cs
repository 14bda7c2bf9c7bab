/*
 * Talks to a SceneService over HTTP while its Run answers on another task. Run goes on until the
 * service is disposed, so each test disposes it first and awaits the task afterwards; the other
 * way round, the test would hang. Where a using disposes the service once more, the second call
 * has to do nothing.
 */
using System.Net;
using System.Text;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Serving;
using BrindleCove.Support;

namespace BrindleCove.ContentTools.Tests.Serving;

public sealed class SceneServiceTests
{
    private const string Table = "collections/Cutscenes.json";

    /// <summary>Else each island that a designer leaves quickly leaves a process behind.</summary>
    [Fact]
    public async Task It_ends_also_if_it_has_only_just_begun()
    {
        // Dispose may come before, during or after the start of Run, depending on the thread pool.
        // Fifty rounds give the different orders a chance to occur.
        for (var times = 0; times < 50; times++)
        {
            var service = new SceneService(ContentFolders.Find());
            var answers = Task.Run(service.Run);
            service.Dispose();
            // Throws a TimeoutException if Run doesn't end, instead of hanging the test run.
            await answers.WaitAsync(Patience.Longest);
        }
    }

    /// <summary>Any page in the designer's browser may send plain text there.</summary>
    [Theory]
    [InlineData("text/plain", HttpStatusCode.BadRequest)]
    [InlineData("application/json", HttpStatusCode.OK)]
    public async Task Only_what_is_sent_as_a_scene_is_written_into_the_files(string type, HttpStatusCode answered)
    {
        const string Before = """{ "Cutscenes": [] }""";
        using var content = new ContentSandbox().With(Table, Before);
        using var service = new SceneService(content.Folders);
        var answers = Task.Run(service.Run);
        using var client = new HttpClient { Timeout = Patience.Longest };
        // The body is a good scene in both cases, so only the media type can decide the answer.
        using var scene = new StringContent("""{ "Name": "Hello", "Data": [] }""", Encoding.UTF8, type);
        using var answer = await client.PostAsync(new Uri(service.Address + SceneService.Path), scene);
        Assert.Equal(answered, answer.StatusCode);
        // The file must differ from Before exactly when the answer is OK: a refused scene leaves
        // every character as it was.
        Assert.Equal(answered == HttpStatusCode.OK, await File.ReadAllTextAsync(Path.Combine(content.Folders.Sources, Table)) != Before);
        service.Dispose();
        await answers;
    }

    /// <summary>
    /// A scene without a name, a key without a value, and a missing comma, which makes the whole
    /// table unreadable.
    /// </summary>
    [Theory]
    [InlineData("""{ "Data": [] }""")]
    [InlineData("""{ "Name": "Hello", "Data": [{ "Id": 1, "Parameters": { "KeyList": ["Character"] } }] }""")]
    [InlineData("""{ "Name": "Hello" "Data": [] }""")]
    public async Task A_scene_that_is_written_wrongly_is_answered_for_and_so_is_the_next_call(string wrong)
    {
        using var content = new ContentSandbox().With(Table, $$"""{ "Cutscenes": [{{wrong}}] }""");
        using var service = new SceneService(content.Folders);
        var answers = Task.Run(service.Run);
        using var client = new HttpClient { Timeout = Patience.Longest };
        var address = new Uri(service.Address + SceneService.Path);
        using var refused = await client.GetAsync(address);
        Assert.Equal(HttpStatusCode.BadRequest, refused.StatusCode);
        // The answer may explain the mistake but must not give away where the content lies on the
        // disk.
        Assert.DoesNotContain(content.Folders.Repository, await refused.Content.ReadAsStringAsync(), StringComparison.Ordinal);

        // Mends the table under the same running service. The next answer shows that the mistake
        // has neither ended Run nor been remembered.
        content.With(Table, """{ "Cutscenes": [{ "Name": "Hello", "Data": [] }] }""");
        Assert.Contains("Hello", await client.GetStringAsync(address), StringComparison.Ordinal);
        service.Dispose();
        await answers;
    }
}
