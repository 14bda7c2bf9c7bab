using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Serving;
using BrindleCove.Support;

namespace BrindleCove.ContentTools.Tests.Serving;

public sealed class SceneServiceTests
{
    /// <summary>Else each island that a designer leaves quickly leaves a process behind.</summary>
    [Fact]
    public async Task It_ends_also_if_it_has_only_just_begun()
    {
        for (var times = 0; times < 50; times++)
        {
            var service = new SceneService(ContentFolders.Find());
            var answers = Task.Run(service.Run);
            service.Dispose();
            await answers.WaitAsync(Patience.Longest);
        }
    }
}
