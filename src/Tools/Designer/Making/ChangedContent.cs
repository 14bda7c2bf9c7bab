using System.Diagnostics;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Tools.Designer.Making;

/// <summary>Lets the game show what somebody has saved since it last read the content. It reads it when it starts again.</summary>
public sealed class ChangedContent : Component
{
    /// <summary>So the content tools begin what is wrong, behind the name of the file if they know it.</summary>
    internal const string Error = "error: ";

    private const string BrokenOff = "The content tools broke off. They say why at: dotnet run --project src/ContentTools -- build";

    private static readonly PerGame<Dictionary<string, DateTime>> Read = new(WriteTimes); // a restart goes on with what has been read

    [Inject] private readonly GameParts _parts = null!;

    /// <summary>Beside the running game, which goes on with the old files.</summary>
    /// <returns>What can't be made, and why. Usually nothing.</returns>
    public async Task<string> Make()
    {
        if (!_parts.WatchesContent || ContentProgram.With("build") is not { } start) return "";
        try
        {
            using var program = Process.Start(start)!;
            program.StandardInput.Close();
            var lines = (await program.StandardOutput.ReadToEndAsync()).Split('\n');
            var mistakes = string.Join('\n', lines.Where(line => line.Contains(Error, StringComparison.Ordinal))
                .Select(line => line.Replace(Error, "", StringComparison.Ordinal).TrimEnd())
                .Distinct()); // each bundle that needs the file has told it
            await program.WaitForExitAsync();
            return mistakes == "" && program.ExitCode != 0 ? BrokenOff : mistakes;
        }
        catch (System.ComponentModel.Win32Exception error)
        {
            return error.Message;
        }
    }

    /// <summary>Whoever asks for something from now on gets it from the new files.</summary>
    public void TakeNews()
    {
        var now = WriteTimes();
        TakeNews([.. now.Where(bundle => Read.Value.GetValueOrDefault(bundle.Key) != bundle.Value).Select(bundle => bundle.Key)]);
        Read.Value = now;
    }

    /// <summary>The same for bundles that are known to have changed.</summary>
    internal static void TakeNews(IReadOnlyCollection<string> changed)
    {
        if (changed.Contains(MapItemBuilder.WorldAtlas))
            BundleStore.Unload(MapItemBuilder.WorldAtlas, withObjects: true); // else 200 MB more after each change
        foreach (var bundle in changed) BundleStore.Renew(bundle);
    }

    protected override void OnCreate() => _ = Read.Value;

    /// <summary>Of the folders: a bundle that has changed is a new one.</summary>
    private static Dictionary<string, DateTime> WriteTimes() =>
        BundleStore.Shipped.ToDictionary(bundle => bundle.Key, bundle => Directory.GetLastWriteTimeUtc(bundle.Value),
            StringComparer.Ordinal);
}
