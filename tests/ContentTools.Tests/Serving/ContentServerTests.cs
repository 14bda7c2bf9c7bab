using System.Collections.Concurrent;
using BrindleCove.ContentTools.Serving;
using BrindleCove.Support;

namespace BrindleCove.ContentTools.Tests.Serving;

public sealed class ContentServerTests
{
    [Fact]
    public async Task Whoever_saves_something_that_no_tool_understands_hears_of_it_and_of_the_next_try()
    {
        using var content = new ContentSandbox().With("merge/orders.json", """{ "customers": 1 }""");
        var said = new ConcurrentQueue<string>();
        using var holder = new Holder();
        var run = Task.Run(() => new ContentServer(content.Folders, "Base", said.Enqueue) { ExpectsPictures = false }.Run(holder));

        Assert.Contains("JsonArray", MistakesOfNextRound(), StringComparison.Ordinal);
        content.With("merge/orders.json", "{ ");
        Assert.Contains("orders.json(1)", MistakesOfNextRound(), StringComparison.Ordinal);

        holder.LetGo();
        await run;

        string MistakesOfNextRound()
        {
            var heard = new List<string>();
            Patience.Until(() =>
            {
                while (said.TryDequeue(out var line)) heard.Add(line);
                return heard.Contains(ServerWords.Checked) || run.IsCompleted;
            }, "an end of the making");
            return string.Join('\n', heard);
        }
    }

    /// <summary>The game that has started the server, and holds its input open.</summary>
    private sealed class Holder : TextReader
    {
        private readonly TaskCompletionSource<string> _end = new();

        public void LetGo() => _end.TrySetResult("");

        public override string ReadToEnd() => _end.Task.GetAwaiter().GetResult();

        protected override void Dispose(bool disposing)
        {
            LetGo();
            base.Dispose(disposing);
        }
    }
}
