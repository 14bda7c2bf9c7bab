using System.Collections.Concurrent;
using System.Diagnostics;

namespace BrindleCove.ContentTools.Build;

/// <summary>Makes all bundles whose sources have changed and takes away those that nothing makes any more.</summary>
/// <param name="say">Hears about each bundle.</param>
/// <param name="sayPastTheBuild">Hears only what must be told, even when the output of the build is hidden.</param>
public sealed class ContentBuild(ContentFolders folders, IReadOnlyList<IBundleSource> sources, Action<string> say,
    Action<string>? sayPastTheBuild = null)
{
    /// <summary>
    /// Most recipes keep all cores busy by themselves, but each has moments when it waits for its last picture. Three together need two
    /// gigabytes, which a small machine hasn't got beside the rest of the build.
    /// </summary>
    private static readonly ParallelOptions AtOnce =
        new() { MaxDegreeOfParallelism = GC.GetGCMemoryInfo().TotalAvailableMemoryBytes < 7L << 30 ? 1 : 3 };

    private readonly FileSums _sums = new();
    private readonly Lock _speech = new();

    private readonly Lazy<string> _scratch = new(() => Directory.CreateTempSubdirectory("cove-rehearsal-").FullName);

    /// <summary>What <see cref="RunFor"/> has last seen of each bundle.</summary>
    private readonly Dictionary<string, string> _seen = new(StringComparer.Ordinal);

    public static ContentBuild OfThisRepository(Action<string> say) => new(ContentFolders.Find(), AllSources(), say, Terminal.Tell);

    public static ContentBuild For(ContentFolders folders, Action<string> say) => new(folders, AllSources(), say);

    /// <returns>How many bundles could not be made; each has been reported.</returns>
    public int Run()
    {
        var recipes = sources.SelectMany(s => s.Recipes(folders)).ToList();
        RemoveOthers(recipes);

        var fingerprints = new Fingerprints(folders, _sums);
        var due = recipes.FindAll(recipe => !fingerprints.IsUpToDate(recipe));
        if (due.Count == 0)
        {
            return 0;
        }

        say($"Making {due.Count} of {recipes.Count} content bundles...");
        if (due.Count == recipes.Count)
        {
            sayPastTheBuild?.Invoke("Making pictures, islands and sounds. This takes a minute or two, once.");
        }

        var progress = sayPastTheBuild != null && due.Count == recipes.Count ? new BuildProgress(due.Count, sayPastTheBuild) : null;
        var failed = 0;
        Parallel.ForEach(
            Partitioner.Create(due.OrderByDescending(recipe => recipe.Seconds), EnumerablePartitionerOptions.NoBuffering), AtOnce, recipe =>
        {
            using var turn = BuildTurn.Take(folders, recipe.Bundle);
            if (!fingerprints.IsUpToDate(recipe) && !TryMake(recipe, fingerprints)) Interlocked.Increment(ref failed);
            progress?.CountOne();
        });
        return failed;
    }

    /// <summary>
    /// Makes those of the wanted bundles that have changed, while the game runs and reads. What nobody looks at waits for the next <see
    /// cref="Run"/>.
    /// </summary>
    /// <param name="isWanted">By the name of the bundle.</param>
    /// <param name="made">Hears the name of each bundle that is another one now, whoever has made it.</param>
    /// <returns>How many bundles could not be made; each has been reported, and the old ones are still there.</returns>
    public int RunFor(Func<string, bool> isWanted, Action<string> made)
    {
        var fingerprints = new Fingerprints(folders, _sums);
        var failed = 0;
        foreach (var recipe in sources.SelectMany(s => s.Recipes(folders)).Where(recipe => isWanted(recipe.Bundle)))
        {
            var state = Renew(recipe, fingerprints);
            if (state == BundleState.Failed) failed++;
            else _seen[recipe.Bundle] = fingerprints.NameOf(recipe);
            if (state == BundleState.Changed) made(recipe.Bundle);
        }

        return failed;
    }

    /// <summary>
    /// Makes some bundles and throws them away. Once the code has run and the pictures have been measured, the next time takes a third as
    /// long.
    /// </summary>
    public void Rehearse(Func<string, bool> isWanted)
    {
        foreach (var recipe in sources.SelectMany(s => s.Recipes(folders)).Where(recipe => isWanted(recipe.Bundle)))
        {
            try
            {
                recipe.Make(new(_scratch.Value));
            }
            catch (Exception error) when (MistakesIn(error).Count > 0)
            {
                // Their author has been told.
            }
            finally
            {
                EndRehearsal();
            }
        }
    }

    /// <summary>Also for one that is still running when the program ends.</summary>
    public void EndRehearsal()
    {
        if (!_scratch.IsValueCreated) return;
        try
        {
            DeleteFolder(_scratch.Value);
        }
        catch (IOException)
        {
            // It has just written there once more: a folder too many among the temporary ones.
        }
    }

    private static List<IBundleSource> AllSources() =>
    [
        .. typeof(ContentBuild).Assembly.GetTypes()
            .Where(t => t.IsClass && !t.IsAbstract && t.IsAssignableTo(typeof(IBundleSource)))
            .OrderBy(t => t.FullName, StringComparer.Ordinal)
            .Select(t => (IBundleSource)Activator.CreateInstance(t)!),
    ];

    private BundleState Renew(BundleRecipe recipe, Fingerprints fingerprints)
    {
        if (fingerprints.IsUpToDate(recipe))
        {
            var isSeen = !_seen.TryGetValue(recipe.Bundle, out var seen) || seen == fingerprints.NameOf(recipe);
            return isSeen ? BundleState.AsBefore : BundleState.Changed;
        }

        using var turn = BuildTurn.Take(folders, recipe.Bundle);
        if (fingerprints.IsUpToDate(recipe)) return BundleState.Changed; // another program has just made it
        var before = SumOf(recipe.Bundle);
        if (!TryMake(recipe, fingerprints)) return BundleState.Failed;
        return SumOf(recipe.Bundle) == before ? BundleState.AsBefore : BundleState.Changed;
    }

    /// <summary>What the game reads: it may be the same, though the bundle was made anew.</summary>
    private string SumOf(string bundle)
    {
        var folder = FolderOf(bundle);
        if (!Directory.Exists(folder)) return "";
        return new FileSums().OfAll(folder,
            [.. Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Where(file => !Path.GetFileName(file).StartsWith('.'))]);
    }

    private string FolderOf(string bundle) => Path.Combine(folders.Bundles, bundle);

    private bool TryMake(BundleRecipe recipe, Fingerprints fingerprints)
    {
        var folder = FolderOf(recipe.Bundle);
        var watch = Stopwatch.StartNew();
        try
        {
            // Beside the old one, which a running game may still be reading.
            var unfinished = folder + ".new";
            DeleteFolder(unfinished);
            var writer = new BundleWriter(unfinished);
            var holds = recipe.Make(writer);
            writer.WriteTableOfContents();
            Replace(folder, unfinished);
            fingerprints.Keep(recipe);
            Say($"  {recipe.Bundle}: {holds}, {watch.Elapsed.TotalSeconds:0.0} s");
            return true;
        }
        catch (Exception error) when (MistakesIn(error) is { Count: > 0 } mistakes)
        {
            mistakes.ForEach(mistake => Say($"error: {mistake}"));
            return false;
        }
    }

    /// <summary>One bundle after the other, though several are made at once.</summary>
    private void Say(string line)
    {
        lock (_speech) say(line);
    }

    /// <summary>Whoever reads the old one misses it for a moment only.</summary>
    private static void Replace(string folder, string unfinished)
    {
        var old = folder + ".old";
        DeleteFolder(old);
        if (Directory.Exists(folder)) Directory.Move(folder, old);
        Directory.Move(unfinished, folder);
        DeleteFolder(old);
    }

    private static void DeleteFolder(string folder)
    {
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
    }

    /// <summary>What authors did wrong, also when it was found on several threads. All else is a fault of the tools.</summary>
    private static List<string> MistakesIn(Exception error)
    {
        IReadOnlyCollection<Exception> all = error is AggregateException many ? many.Flatten().InnerExceptions : [error];
        return all.All(e => e is ContentException or FormatException) ? [.. all.Select(e => e.Message).Distinct()] : [];
    }

    /// <summary>Also what is left of a making that was interrupted.</summary>
    private void RemoveOthers(List<BundleRecipe> recipes)
    {
        Directory.CreateDirectory(folders.Bundles);
        var known = recipes.Select(r => r.Bundle).ToHashSet();
        foreach (var folder in Directory.GetDirectories(folders.Bundles).Where(f => !known.Contains(Path.GetFileName(f))))
        {
            using var turn = BuildTurn.TryTake(folders, Path.GetFileNameWithoutExtension(folder));
            if (turn != null) DeleteFolder(folder); // else another program is working there
        }
    }

    private enum BundleState
    {
        AsBefore,
        Changed,
        Failed,
    }
}
