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
    private const string PicturesOfWorld = "world";

    [Inject] private readonly GameParts _parts = null!;

    private readonly ConcurrentQueue<string> _lines = new();
    private readonly HashSet<string> _changed = new(StringComparer.Ordinal);
    private List<string> _newMistakes = [];
    private Process? _server;
    private string? _island;

    public MakingState State { get; private set; }

    /// <summary>When the island was last made, on the clock of the desk.</summary>
    public string MadeAt { get; private set; } = "";

    /// <summary>What the content tools have to say about the files.</summary>
    public IReadOnlyList<string> Mistakes { get; private set; } = [];

    /// <summary>Where the scenes of the story are read and saved. None: not yet.</summary>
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
        if (ToolsFile() is not { } tools)
        {
            Fail("The content tools aren't built: dotnet build src/ContentTools");
            return;
        }

        var start = new ProcessStartInfo("dotnet") { RedirectStandardInput = true, RedirectStandardOutput = true, UseShellExecute = false };
        foreach (var argument in new[] { "exec", tools, "serve", island }) start.ArgumentList.Add(argument);
        if (_parts.Tool is DesignerTool.Scenes or DesignerTool.Islands) start.ArgumentList.Add("--words");
        try
        {
            _server = Process.Start(start)!;
            _server.OutputDataReceived += (_, line) =>
            {
                if (line.Data != null) _lines.Enqueue(line.Data);
            };
            _server.BeginOutputReadLine();
        }
        catch (System.ComponentModel.Win32Exception error)
        {
            Fail(error.Message);
        }
    }

    /// <summary>True once after each change: the game reads that bundle anew from now on, whatever else is still being made.</summary>
    public bool TakeNewsOf(string bundle)
    {
        if (!_changed.Remove(bundle)) return false;
        BundleStore.Renew(bundle);
        return true;
    }

    /// <summary>The game reads the new files from now on. What stands on the island vanishes until it is loaded anew.</summary>
    public void TakeNews()
    {
        if (_changed.Contains(PicturesOfWorld)) BundleStore.Unload(PicturesOfWorld, withObjects: true); // else 200 MB more after each change
        foreach (var bundle in _changed) BundleStore.Renew(bundle);
        _changed.Clear();
    }

    public void Dispose() => Stop();

    protected override void OnUpdate()
    {
        while (_lines.TryDequeue(out var line)) Hear(line);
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
                _newMistakes = [];
                break;
            case "made":
                _changed.Add(rest);
                break;
            case "mistake":
                if (!_newMistakes.Contains(rest)) _newMistakes.Add(rest); // each bundle that needs the file has told it
                break;
            case "done":
                (State, MadeAt) = (MakingState.Made, Time.LocalNow.ToString("HH:mm:ss", CultureInfo.InvariantCulture));
                break;
            case "failed":
                State = MakingState.Failed;
                break;
            case "checked":
                Mistakes = _newMistakes;
                break;
        }
    }

    /// <summary>Tells the author what went wrong, until the files have been looked through anew.</summary>
    public void Blame(params IReadOnlyList<string> reasons) => Mistakes = reasons;

    private void Fail(string reason) => (State, Mistakes) = (MakingState.Failed, [reason]);

    // It ends by itself as soon as nobody holds its input.
    private void Stop()
    {
        _server?.StandardInput.Close();
        _server?.Dispose();
        (_server, ScenesAddress) = (null, null);
    }

    /// <summary>The programs of a checkout are built side by side.</summary>
    private static string? ToolsFile()
    {
        var here = new DirectoryInfo(Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory));
        if (here.Parent?.Parent is not { } all) return null;
        var file = Path.Combine(all.FullName, "ContentTools", here.Name, "BrindleCove.ContentTools.dll");
        return File.Exists(file) ? file : null;
    }
}
