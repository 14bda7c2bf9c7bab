using System.Collections;
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Tools.Designer.Making;

public enum MakingState { Waiting, Making, Made, Failed }

/// <summary>
/// Has the content tools make the open island anew whenever somebody saves a file, and knows what has changed since the game last read it.
/// </summary>
public sealed class IslandMaker : Component, IDisposable
{
    /// <summary>In the place of a line: the content tools are gone.</summary>
    private const string End = "end";

    private const string Made = "made";

    private const float SecondsToComeAgain = 2;

    /// <summary>Content tools that break off twice within them would do so for ever.</summary>
    private const double SecondsToLast = 60;

    [Inject] private readonly GameParts _parts = null!;

    private readonly ConcurrentQueue<(Process Server, string Line)> _lines = new();
    private readonly HashSet<string> _changed = new(StringComparer.Ordinal);
    private List<string> _newMistakes = [];
    private IReadOnlyList<string> _toldAgain = [];
    private Process? _server;
    private string? _island;
    private double _brokeOffAt = double.NegativeInfinity;

    public MakingState State { get; private set; }

    /// <summary>When the island was last made, on the clock of the desk.</summary>
    public string MadeAt { get; private set; } = "";

    /// <summary>Counts how often all that had changed was made, also where the game has nothing to read anew.</summary>
    public int Version { get; private set; }

    /// <summary>What the content tools have to say about the files.</summary>
    public IReadOnlyList<string> Mistakes { get; private set; } = [];

    /// <summary>Where the scenes of the story are read and saved. None: the content tools aren't there yet, or have broken off.</summary>
    public string? ScenesAddress { get; private set; }

    /// <summary>Whole, and the game hasn't read it yet.</summary>
    public bool HasNews => State == MakingState.Made && _changed.Count > 0;

    /// <summary>Does nothing for the island that is being watched already.</summary>
    public void Watch(string island)
    {
        if (_island == island) return;
        Stop();
        _island = island;
        if (!_parts.WatchesContent) return;
        if (ContentProgram.With(
            ["serve", island, .. _parts.Tool is DesignerTool.Scenes or DesignerTool.Islands ? (string[])["--words"] : []]) is not { } start)
        {
            Fail("The content tools aren't built: dotnet build src/ContentTools");
            return;
        }

        try
        {
            var server = _server = Process.Start(start)!;
            server.OutputDataReceived += (_, line) => _lines.Enqueue((server, line.Data ?? End));
            server.BeginOutputReadLine();
        }
        catch (System.ComponentModel.Win32Exception error)
        {
            Fail(error.Message);
        }
    }

    /// <summary>Content tools that broke off come again, or nobody could save any more. Others go on.</summary>
    public void StartAgain()
    {
        if (_server != null || _island is not { } island) return;
        _island = null;
        Watch(island);
    }

    /// <summary>True once after each change: the game reads that bundle anew from now on, whatever else is still being made.</summary>
    public bool TakeNewsOf(string bundle)
    {
        if (!_changed.Remove(bundle)) return false;
        BundleStore.Renew(bundle);
        return true;
    }

    /// <summary>The game reads the new files from now on. What stands on the island may vanish until it is loaded anew.</summary>
    public void TakeNews()
    {
        ChangedContent.TakeNews(_changed);
        _changed.Clear();
    }

    public void Dispose() => Stop();

    protected override void OnUpdate()
    {
        while (_lines.TryDequeue(out var told))
        {
            var (server, line) = told;
            if (server == _server || line.StartsWith(Made, StringComparison.Ordinal)) Hear(line); // the last island may be made still
            if (line != End) continue;
            server.Dispose();
            if (server == _server) _server = null;
        }
    }

    /// <param name="line">A word, and what belongs to it.</param>
    internal void Hear(string line)
    {
        var cut = line.IndexOf(' ');
        var (word, rest) = cut < 0 ? (line, "") : (line[..cut], line[(cut + 1)..]);
        switch (word)
        {
            case "scenes":
                ScenesAddress = rest;
                break;
            case "making":
                State = MakingState.Making;
                (_newMistakes, _toldAgain) = ([.. _toldAgain], []);
                break;
            case Made:
                _changed.Add(rest);
                break;
            case "mistake":
                if (!_newMistakes.Contains(rest)) _newMistakes.Add(rest); // each bundle that needs the file has told it
                break;
            case "done":
                (State, MadeAt) = (MakingState.Made, Time.LocalNow.ToString("HH:mm:ss", CultureInfo.InvariantCulture));
                Version++;
                break;
            case "failed":
                State = MakingState.Failed;
                break;
            case "checked":
                Mistakes = _newMistakes;
                break;
            case End:
                BreakOff();
                break;
        }
    }

    /// <summary>Tells the author what went wrong, until the files have been looked through anew.</summary>
    public void Blame(params IReadOnlyList<string> reasons) => Mistakes = reasons;

    /// <summary>Tells it once more with what is found in the files when they are next looked through.</summary>
    public void TellAgain(IReadOnlyList<string> reasons) => _toldAgain = reasons;

    private void BreakOff()
    {
        var isAgain = Time.RealNow < _brokeOffAt + SecondsToLast;
        (_brokeOffAt, ScenesAddress) = (Time.RealNow, null);
        Fail(isAgain
            ? "The content tools broke off again. Save what you have changed here, then close this window and start again."
            : "The content tools broke off. They start again in a moment.");
        if (!isAgain) StartRoutine(ComeAgain());
    }

    private IEnumerator ComeAgain()
    {
        yield return Wait.RealSeconds(SecondsToComeAgain);
        StartAgain();
    }

    private void Fail(string reason) => (State, Mistakes) = (MakingState.Failed, [reason]);

    // It ends by itself as soon as nobody holds its input, but first finishes what it has begun.
    private void Stop()
    {
        _server?.StandardInput.Close();
        (_server, ScenesAddress) = (null, null);
    }
}
