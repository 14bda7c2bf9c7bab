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

    public static ContentBuild OfThisRepository(Action<string> say) =>
        new(ContentFolders.Find(), Participants.Of<IBundleSource>(), say, Terminal.Tell);

    public static ContentBuild For(ContentFolders folders, Action<string> say) => new(folders, Participants.Of<IBundleSource>(), say);

    /// <returns>How many bundles could not be made; each has been reported.</returns>
    public int Run()
    {
        var recipes = ReadRecipes(out var failed);
        if (failed == 0) RemoveOthers(recipes); // else those of a source that can't be read would go

        var fingerprints = new Fingerprints(folders, _sums);
        var due = new List<BundleRecipe>();
        foreach (var recipe in recipes)
        {
            if (!Try(recipe.Bundle, () =>
            {
                if (!fingerprints.IsUpToDate(recipe)) due.Add(recipe);
            })) failed++;
        }

        if (due.Count == 0) return failed;
        say($"Making {due.Count} of {recipes.Count} content bundles...");
        return failed + MakeAll(due, fingerprints, due.Count == recipes.Count ? AskForPatience(due.Count) : null);
    }

    /// <summary>Whoever has just got the repository sees nothing else for a while.</summary>
    private BuildProgress? AskForPatience(int bundles)
    {
        if (sayPastTheBuild == null) return null;
        sayPastTheBuild("Making pictures, islands and sounds. This takes a minute or two, once.");
        return new(bundles, sayPastTheBuild);
    }

    /// <returns>How many could not be made.</returns>
    private int MakeAll(List<BundleRecipe> due, Fingerprints fingerprints, BuildProgress? progress)
    {
        var failed = 0;
        Parallel.ForEach(
            Partitioner.Create(due.OrderByDescending(recipe => recipe.Seconds), EnumerablePartitionerOptions.NoBuffering), AtOnce, recipe =>
        {
            var isMade = Try(recipe.Bundle, () =>
            {
                using var turn = BuildTurn.Take(folders, recipe.Bundle, Say);
                if (!fingerprints.IsUpToDate(recipe)) Make(recipe, fingerprints);
            });
            if (!isMade) Interlocked.Increment(ref failed);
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
        var recipes = ReadRecipes(out var failed);
        foreach (var recipe in recipes.Where(recipe => isWanted(recipe.Bundle)))
        {
            var isAnother = false;
            if (!Try(recipe.Bundle, () =>
            {
                isAnother = Renew(recipe, fingerprints);
                _seen[recipe.Bundle] = fingerprints.NameOf(recipe);
            })) failed++;
            if (isAnother) made(recipe.Bundle);
        }

        return failed;
    }

    /// <summary>
    /// Makes some bundles and throws them away. Once the code has run and the pictures have been measured, the next time takes a third as
    /// long.
    /// </summary>
    public void Rehearse(Func<string, bool> isWanted)
    {
        foreach (var recipe in ReadRecipes(out _, isRehearsal: true).Where(recipe => isWanted(recipe.Bundle)))
        {
            Try(recipe.Bundle, () => recipe.Make(new(_scratch.Value) { IsRehearsal = true }), isRehearsal: true);
            EndRehearsal();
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

    /// <summary>Of all sources that can be read. The others are reported, and counted as failed.</summary>
    private List<BundleRecipe> ReadRecipes(out int failed, bool isRehearsal = false)
    {
        var recipes = new List<BundleRecipe>();
        failed = sources.Count(source => !Try(folders.Sources, () => recipes.AddRange(source.Recipes(folders).ToList()), isRehearsal));
        foreach (var namesakes in FindNamesakes(recipes))
        {
            failed++;
            recipes.RemoveAll(namesakes.Contains);
            if (isRehearsal) continue;
            var files = string.Join(" and ", namesakes.Select(recipe => "content/" + recipe.Sources.FirstOrDefault()));
            Say(AuthorMistakes.AsLine($"{files} would become the same bundle \"{namesakes[0].Bundle}\". Give one another name."));
        }

        return recipes;
    }

    /// <summary>
    /// Scenes, rooms and lists of names become bundles that are called like their files. Some disks take "Quay" and "quay" for the same.
    /// </summary>
    private static List<List<BundleRecipe>> FindNamesakes(List<BundleRecipe> recipes) =>
    [
        .. recipes.GroupBy(recipe => recipe.Bundle, StringComparer.OrdinalIgnoreCase).Select(same => same.ToList())
            .Where(same => same.Count > 1),
    ];

    /// <returns>The bundle is another one than before.</returns>
    private bool Renew(BundleRecipe recipe, Fingerprints fingerprints)
    {
        if (fingerprints.IsUpToDate(recipe))
            return _seen.TryGetValue(recipe.Bundle, out var seen) && seen != fingerprints.NameOf(recipe);

        using var turn = BuildTurn.Take(folders, recipe.Bundle, Say);
        if (fingerprints.IsUpToDate(recipe)) return true; // another program has just made it
        var before = SumOf(recipe.Bundle);
        Make(recipe, fingerprints);
        return SumOf(recipe.Bundle) != before;
    }

    /// <summary>What the game reads: it may be the same, though the bundle was made anew.</summary>
    private string SumOf(string bundle) => new FileSums().OfAll(FolderOf(bundle), ContentFolders.FilesBelow(FolderOf(bundle)));

    private string FolderOf(string bundle) => Path.Combine(folders.Bundles, bundle);

    private void Make(BundleRecipe recipe, Fingerprints fingerprints)
    {
        var folder = FolderOf(recipe.Bundle);
        var watch = Stopwatch.StartNew();
        var unfinished = folder + ".new"; // beside the old one, which a running game may still be reading
        DeleteFolder(unfinished);
        var writer = new BundleWriter(unfinished);
        var holds = recipe.Make(writer);
        writer.WriteTableOfContents();
        Replace(folder, unfinished);
        fingerprints.Keep(recipe);
        Say($"  {recipe.Bundle}: {holds}, {watch.Elapsed.TotalSeconds:0.0} s");
    }

    /// <param name="place">The file, folder or bundle, for messages that name none.</param>
    /// <param name="work">What an author's mistake may end. The other bundles are made all the same.</param>
    /// <param name="isRehearsal">The author has been told of it before.</param>
    /// <returns>False: a mistake was in the way, and its author knows.</returns>
    private bool Try(string place, Action work, bool isRehearsal = false)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception error)
        {
            if (isRehearsal) return false;
            foreach (var line in AuthorMistakes.Report(error, place)) Say(line);
            return false;
        }
    }

    /// <summary>One line after the other, though several bundles are made at once.</summary>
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

    /// <summary>Also what is left of a making that was interrupted.</summary>
    private void RemoveOthers(List<BundleRecipe> recipes)
    {
        Directory.CreateDirectory(folders.Bundles);
        var known = recipes.Select(r => r.Bundle).ToHashSet();
        foreach (var folder in Directory.GetDirectories(folders.Bundles).Where(f => !known.Contains(Path.GetFileName(f))))
        {
            Try(folder, () =>
            {
                using var turn = BuildTurn.TryTake(folders, Path.GetFileNameWithoutExtension(folder));
                if (turn != null) DeleteFolder(folder); // else another program is working there
            });
        }
    }
}
