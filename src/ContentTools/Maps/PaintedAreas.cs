using System.Collections.Concurrent;
using System.Text.Json;
using BrindleCove.ContentTools.Atlases;
using BrindleCove.ContentTools.Build;
using BrindleCove.Painting;
using SkiaSharp;

namespace BrindleCove.ContentTools.Maps;

/// <summary>
/// How much room the paint of each picture takes. To find out takes long, so it is written down beside the bundles, by what the file of
/// the picture holds.
/// </summary>
internal sealed class PaintedAreas
{
    private const string FileName = ".made-areas";

    /// <summary>The order of drawing needs the size of a picture, not its edges.</summary>
    private const float MeasuringScale = 0.25f;

    private readonly string _notes;
    private readonly string _code;
    private readonly FileSums _sums = new();
    private readonly ConcurrentDictionary<string, float[]> _areas;
    private bool _hasNews;

    public PaintedAreas(ContentFolders folders)
    {
        _notes = Path.Combine(folders.Bundles, FileName);
        _code = new Fingerprints(folders).NameOf(new("areas", [], [.. AtlasWriter.Code, "src/ContentTools/Maps/PaintedAreas.cs"], _ => ""));
        _areas = new(Read());
    }

    /// <summary>Seen from its anchor.</summary>
    public SKRect Of(SvgPicture picture, string file)
    {
        var area = _areas.GetOrAdd($"{_code} {_sums.Of(file)}", _ =>
        {
            _hasNews = true;
            return Measure(picture);
        });
        return new(area[0], area[1], area[2], area[3]);
    }

    /// <summary>What others have measured meanwhile stays; what older code has measured goes.</summary>
    public void Save()
    {
        if (!_hasNews) return;
        _hasNews = false;
        foreach (var (key, area) in Read()) _areas.TryAdd(key, area);
        try
        {
            Write();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // On Windows, nobody can replace them while another island reads them. The next one measures a little more.
        }
    }

    private void Write()
    {
        var unfinished = $"{_notes}-{Guid.NewGuid():N}"; // several islands are made at once
        Directory.CreateDirectory(Path.GetDirectoryName(_notes)!);
        try
        {
            File.WriteAllText(unfinished, JsonSerializer.Serialize(new SortedDictionary<string, float[]>(_areas, StringComparer.Ordinal)));
            File.Move(unfinished, _notes, overwrite: true);
        }
        finally
        {
            File.Delete(unfinished);
        }
    }

    private Dictionary<string, float[]> Read()
    {
        try
        {
            var all = File.Exists(_notes) ? JsonSerializer.Deserialize<Dictionary<string, float[]>>(File.ReadAllText(_notes)) : null;
            return (all ?? []).Where(area => area.Key.StartsWith(_code, StringComparison.Ordinal) && area.Value.Length == 4).ToDictionary();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            return []; // they are measured anew
        }
    }

    private static float[] Measure(SvgPicture picture)
    {
        using var whole = BakedSprite.Trimmed(picture.Name, picture.Body(), picture.Box, picture.Foot, MeasuringScale, MeasuringScale);
        var (left, top) = (-whole.Pivot.X / MeasuringScale, -whole.Pivot.Y / MeasuringScale);
        return [left, top, left + (whole.Pixels.Width / MeasuringScale), top + (whole.Pixels.Height / MeasuringScale)];
    }
}
