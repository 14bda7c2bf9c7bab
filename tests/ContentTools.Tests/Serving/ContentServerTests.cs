/*
 * Runs a ContentServer over a sandbox on another thread and judges it by the lines it says. A
 * Holder keeps the server's input open until the test has heard enough; then the test lets go and
 * awaits the run, which also brings up any exception of the server. Lines arrive from other
 * threads while the test reads them, hence the ConcurrentQueue. Waits that also look at
 * run.IsCompleted end early if the server breaks off.
 */
using System.Collections.Concurrent;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Serving;
using BrindleCove.ContentTools.Tests.Art;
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

        // Takes the lines out of the queue, so that the next call hears only what came after. The
        // file may therefore be changed only once the round before has ended with Checked.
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

    /// <summary>Its designer would take the island for a good one.</summary>
    [Fact]
    public async Task What_can_be_made_but_goes_wrong_in_play_is_told_too()
    {
        using var content = FigureTests.PeopleWithScarves()
            .With("people/people.json", await File.ReadAllTextAsync(Path.Combine(ContentFolders.Find().Sources, "people", "people.json")));
        foreach (var folder in (string[])["ui", "icons", "avatars", "characters/portraits", "world"])
            Directory.CreateDirectory(Path.Combine(content.Folders.Art, folder));
        var said = new ConcurrentQueue<string>();
        using var holder = new Holder();
        var run = Task.Run(() => new ContentServer(content.Folders, "Base", said.Enqueue) { ExpectsPictures = false }.Run(holder));
        Patience.Until(() => said.Contains(ServerWords.Checked) || run.IsCompleted, "an end of the check");
        holder.LetGo();
        await run;

        // Only lines between the first Done and Checked count. That shows the mistake comes from
        // the check that follows the making, not from the making itself.
        var missing = $"{ServerWords.Mistake} content/collections/Cutscenes.json";
        Assert.Contains(said.SkipWhile(line => line != ServerWords.Done).TakeWhile(line => line != ServerWords.Checked),
            line => line.StartsWith(missing, StringComparison.Ordinal));
    }

    [Fact]
    public async Task Nobody_hears_of_a_mistake_that_was_mended_while_pictures_were_still_being_made()
    {
        string[] bundles = ["first", "second"];
        using var content = new ContentSandbox();
        foreach (var bundle in bundles) content.With($"bundles/{bundle}.json", """{ "Tree": "world/pine" }""");
        var said = new ConcurrentQueue<string>();
        using var mended = new ManualResetEventSlim();
        using var holder = new Holder();
        var run = Task.Run(() => new ContentServer(content.Folders, "Base", Hear) { ExpectsPictures = false }.Run(holder));
        // The first making is still held up in Hear at this moment, so a second one can begin only
        // if the server doesn't wait for the first to finish.
        Patience.Until(() => said.Count(line => line == ServerWords.Making) == 2, "the second making");
        mended.Set();
        Patience.Until(() => said.Contains(ServerWords.Checked) || run.IsCompleted, "an end of the making");

        // Drops everything before the second Making. From there on neither bundle's file may be
        // named, although the first making goes on with a file that has been taken away.
        Assert.DoesNotContain(said.SkipWhile(line => line != ServerWords.Making).Skip(1).SkipWhile(line => line != ServerWords.Making),
            line => bundles.Any(bundle => line.Contains(bundle + ".json", StringComparison.Ordinal)));
        holder.LetGo();
        await run;

        // One of the two is made. Before its turn comes, the other one is taken away.
        void Hear(string line)
        {
            // Queued before the wait below, or the test would not see the line while its thread is
            // held.
            said.Enqueue(line);
            // Lets every line pass except the news that one of the two bundles is made, and that
            // one too once the mistake is mended. If "first" is made, second.json is removed and
            // the calling thread stands still until the test sets mended.
            if (mended.IsSet || Array.Find(bundles, bundle => line == $"{ServerWords.Made} {bundle}") is not { } made) return;
            content.Remove($"bundles/{bundles.Single(bundle => bundle != made)}.json");
            mended.Wait();
        }
    }

    [Fact]
    public async Task Of_all_islands_only_the_open_one_is_made()
    {
        using var content = new ContentSandbox();
        foreach (var island in (string[])["Islet", "Skerry"])
            content.With($"maps/{island}/ground.txt", "map: 0 0 20 20\nland: 2 2 16 16\nclear: 4 4 12 12")
                .With($"maps/{island}/map.json",
                    """{ "map": [0, 0, 20, 20], "pivot": [9, 9], "zones": { "Meadow": { "cells": [4, 4, 12, 12] } } }""");
        var said = new ConcurrentQueue<string>();
        using var holder = new Holder();
        var run = Task.Run(() => new ContentServer(content.Folders, "Islet", said.Enqueue) { ExpectsPictures = false }.Run(holder));
        Patience.Until(() => said.Contains(ServerWords.Checked) || run.IsCompleted, "an end of the making");
        holder.LetGo();
        await run;

        // The bundles of an island carry its name in small letters after an underscore. The filter
        // below uses that underscore to leave out bundles that belong to no island.
        string[] bundles = ["processed_map_islet", "ground_islet", "sea_islet"];
        // Takes the second word of the line as the bundle, which holds only while ServerWords.Made
        // is a single word. Both sides are sorted, so the order of the making doesn't matter.
        Assert.Equal(bundles.Order(), said.Where(line => line.StartsWith(ServerWords.Made, StringComparison.Ordinal))
            .Select(line => line.Split(' ')[1]).Where(bundle => bundle.Contains('_', StringComparison.Ordinal)).Order());
        Assert.DoesNotContain(said, line => line.Contains("skerry", StringComparison.OrdinalIgnoreCase));
    }

    [Fact]
    public async Task What_an_editor_hides_while_somebody_types_keeps_no_island_waiting()
    {
        using var content = new ContentSandbox().With("maps/Base/map.json", "{}");
        var said = new ConcurrentQueue<string>();
        using var holder = new Holder();
        var run = Task.Run(() => new ContentServer(content.Folders, "Base", said.Enqueue) { ExpectsPictures = false }.Run(holder));
        var typed = 0;
        Patience.Until(() =>
        {
            // Each look at the condition writes the hidden file anew, so it keeps changing for as
            // long as the test waits. A server that waited for quiet in it would not get to its
            // first making.
            content.With("maps/Base/.map.json.swp", $"{++typed}");
            return said.Contains(ServerWords.Making) || run.IsCompleted;
        }, "the first making");

        holder.LetGo();
        await run;
    }

    /// <summary>The game that has started the server, and holds its input open.</summary>
    private sealed class Holder : TextReader
    {
        private readonly TaskCompletionSource<string> _end = new();

        /// <summary>
        /// Called by the test and again by Dispose, so it has to be TrySetResult: SetResult would
        /// throw the second time.
        /// </summary>
        public void LetGo() => _end.TrySetResult("");

        /// <summary>
        /// Blocks the thread that reads until LetGo, as an open input would.
        /// </summary>
        public override string ReadToEnd() => _end.Task.GetAwaiter().GetResult();

        /// <summary>
        /// Lets go here too, so that a test which fails halfway doesn't leave the server waiting
        /// for its input.
        /// </summary>
        protected override void Dispose(bool disposing)
        {
            LetGo();
            base.Dispose(disposing);
        }
    }
}
