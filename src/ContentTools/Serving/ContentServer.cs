using System.Globalization;
using BrindleCove.ContentTools.Atlases;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Checks;
using BrindleCove.ContentTools.Collections;
using BrindleCove.ContentTools.Maps;
using BrindleCove.ContentTools.Resources;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.ContentTools.Serving;

/// <summary>
/// Makes whatever one island uses anew whenever somebody saves a file of the content, and tells line by line what it does. It ends with
/// the program that has started it and holds its input open.
/// </summary>
public sealed class ContentServer
{
    private const string Error = "error: ";

    private static readonly TimeSpan LookPeriod = TimeSpan.FromMilliseconds(100);

    /// <summary>Programs write a file in pieces, and several files one after the other.</summary>
    private static readonly TimeSpan Calm = TimeSpan.FromMilliseconds(300);

    private static readonly TimeSpan Stay = TimeSpan.FromSeconds(10);

    /// <summary>The names of the bundles of which each island has one of its own.</summary>
    private static readonly Func<string, string>[] OfOneIsland =
        [BundleHelper.GetMapBundleName, BundleHelper.GetGroundBundleName, BundleHelper.GetSeaBundleName];

    private readonly ContentFolders _folders;
    private readonly string _island;
    private readonly Action<string> _say;
    private readonly ContentBuild _words;
    private readonly ContentBuild _build;
    private readonly Lock _turn = new();
    private Task _making = Task.CompletedTask;
    private Task _check = Task.CompletedTask;
    private int _round;

    /// <summary>The one for which pictures and islands are being made: the files may have been saved again since it began.</summary>
    private int _roundInMaking;

    /// <param name="island">Bundles of other islands wait until somebody builds them all.</param>
    /// <param name="say">Hears a word of <see cref="ServerWords"/>, and what belongs to it.</param>
    public ContentServer(ContentFolders folders, string island, Action<string> say)
    {
        (_folders, _island, _say) = (folders, island, say);
        _words = ContentBuild.For(folders, line => Tell(line, _round));
        _build = ContentBuild.For(folders, line => Tell(line, _roundInMaking));
    }

    /// <summary>Getting ready for them keeps the whole computer busy for a while, and whoever only writes would wait for it.</summary>
    public bool ExpectsPictures { get; init; } = true;

    public async Task Run(TextReader holder)
    {
        var end = Task.Run(holder.ReadToEnd); // the console's own "async" would hold this thread
        using var scenes = new SceneService(_folders);
        _say($"{ServerWords.Scenes} {scenes.Address}");
        var answers = Task.Run(scenes.Run);
        var seen = "";
        while (!end.IsCompleted)
        {
            var state = FileTimes();
            if (state != seen)
            {
                while (await StateAfterCalm() is var next && next != state) state = next;
                var isFirst = seen == "";
                seen = state;
                MakeAnew();
                if (isFirst) _ = RehearseAfter(_making, end); // nobody waits for it who changes something else
            }

            await Task.WhenAny(end, Task.Delay(LookPeriod));
        }

        // A check or a rehearsal that still runs makes nothing that anybody waits for: it ends with the program.
        scenes.Dispose();
        await answers;
        await _making;
        _build.EndRehearsal();
    }

    /// <summary>
    /// Everything that the open island uses and that has changed. Tables and texts are made at once, also while pictures of an earlier
    /// change keep the computer busy.
    /// </summary>
    private void MakeAnew()
    {
        lock (_turn)
        {
            _round++;
            _say(ServerWords.Making);
        }

        var areWordsMade = Try(_round, () => Make(_words, IsOfWords));
        var (former, round) = (_making, _round);
        _making = Task.Run(() => MakeOthersAfter(former, round, areWordsMade));
    }

    private bool Make(ContentBuild build, Func<string, bool> isWanted) =>
        build.RunFor(isWanted, bundle => _say($"{ServerWords.Made} {bundle}")) == 0;

    /// <summary>Whoever has saved again in the meantime only waits for the last time.</summary>
    private async Task MakeOthersAfter(Task former, int round, bool areWordsMade)
    {
        await former;
        if (round != _round) return;
        _roundInMaking = round;
        var isMade = Try(round, () => Make(_build, bundle => IsWanted(bundle) && !IsOfWords(bundle))) && areWordsMade;
        lock (_turn)
        {
            if (round != _round) return;
            _say(isMade ? ServerWords.Done : ServerWords.Failed);
            if (!isMade) _say(ServerWords.Checked);
        }

        var formerCheck = _check;
        if (isMade) _check = Task.Run(() => CheckAfter(formerCheck, round));
    }

    /// <summary>It takes longer than the making, and whoever saves again in the meantime doesn't wait for it.</summary>
    private async Task CheckAfter(Task former, int round)
    {
        await former;
        if (round != _round) return;
        var mistakes = new List<Mistake>();
        Try(round, () =>
        {
            mistakes.AddRange(ContentCheck.Run(_folders));
            return true;
        });
        lock (_turn)
        {
            if (round != _round) return;
            foreach (var mistake in mistakes) _say($"{ServerWords.Mistake} {mistake}");
            _say(ServerWords.Checked);
        }
    }

    private bool Try(int round, Func<bool> work)
    {
        try
        {
            return work();
        }
        catch (Exception error)
        {
            // Somebody may be in the middle of writing it: the next time it is saved it may be whole. That goes for what the tools stumble
            // over, too: whoever waits would else never hear of any file again.
            foreach (var line in AuthorMistakes.Report(error, _folders.Sources)) Tell(line, round);
            return false;
        }
    }

    /// <summary>What makes the first change as quick as the later ones. The pictures wait until somebody stays.</summary>
    private async Task RehearseAfter(Task making, Task end)
    {
        await making;
        _build.Rehearse(IsMapOfIsland);
        if (!ExpectsPictures) return;
        await Task.WhenAny(end, Task.Delay(Stay));
        if (!end.IsCompleted) _build.Rehearse(bundle => bundle == WorldAtlas.Name);
    }

    /// <param name="line">What a build says. Only mistakes are passed on.</param>
    /// <param name="round">Since then the mistake may have been mended. If it hasn't, the next round tells it again.</param>
    private void Tell(string line, int round)
    {
        if (!line.Contains(Error, StringComparison.Ordinal)) return;
        var mistake = line.StartsWith(Error, StringComparison.Ordinal) ? line[Error.Length..] : line;
        mistake = AuthorMistakes.ShortenNames(mistake.ReplaceLineEndings(" "), _folders);
        lock (_turn)
        {
            if (round == _round) _say($"{ServerWords.Mistake} {mistake}");
        }
    }

    private bool IsWanted(string bundle) => bundle != ResourcesBundle.Name // only a game that starts reads it
        && (!OfOneIsland.Any(nameOf => bundle.StartsWith(nameOf(""), StringComparison.Ordinal))
            || OfOneIsland.Any(nameOf => bundle == nameOf(_island)));

    private bool IsMapOfIsland(string bundle) => bundle == BundleHelper.GetMapBundleName(_island);

    /// <summary>Tables and texts come first: they are made in a moment, and whoever writes a scene waits for nothing else.</summary>
    private static bool IsOfWords(string bundle) =>
        bundle == CollectionsBundle.Folder || bundle.StartsWith(BundleNameProvider.Texts, StringComparison.Ordinal);

    private async Task<string> StateAfterCalm()
    {
        await Task.Delay(Calm);
        return FileTimes();
    }

    private string FileTimes()
    {
        try
        {
            var sum = new HashCode();
            foreach (var file in new DirectoryInfo(_folders.Sources).EnumerateFiles("*", SearchOption.AllDirectories))
            {
                if (file.Name.StartsWith('.')) continue; // an editor notes there what somebody types, and no bundle is made of it
                if (file.Name.StartsWith(GivenNumbers.FileName, StringComparison.Ordinal)) continue; // the making itself writes it
                sum.Add(file.FullName, StringComparer.Ordinal);
                sum.Add(file.LastWriteTimeUtc);
                sum.Add(file.Length);
            }

            return sum.ToHashCode().ToString(CultureInfo.InvariantCulture);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return "files come and go"; // many programs write beside a file, and then put the new one in its place
        }
    }
}

/// <summary>What the server tells, each at the beginning of a line.</summary>
public static class ServerWords
{
    /// <summary>Followed by the address at which the scenes of the story are read and saved.</summary>
    public const string Scenes = "scenes";
    public const string Making = "making";

    /// <summary>Followed by a bundle that has changed.</summary>
    public const string Made = "made";
    public const string Done = "done";
    public const string Failed = "failed";

    /// <summary>Followed by a sentence for the author.</summary>
    public const string Mistake = "mistake";

    /// <summary>All mistakes have been told.</summary>
    public const string Checked = "checked";
}
