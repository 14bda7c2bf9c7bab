using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Animation.Clips;

/// <summary>The parts of one object, as the clips that play on it place them.</summary>
internal sealed class Pose(Func<string, PosedPart?> find, Action? shown = null)
{
    private readonly Dictionary<string, PosedPart?> _partsByPath = [];
    private readonly List<PosedPart> _parts = [];
    private readonly Dictionary<Clip, PosedPart?[]> _partsByClip = [];
    private (Clip? Clip, PosedPart?[] Parts) _last = (null, []); // most clips play for many frames

    /// <summary>Of an object and what is below it.</summary>
    public static Pose Of(Transform root, SpriteAtlas? pictures) =>
        new(path => (path == "" ? root : root.Find(path)) is { } part ? new TransformPart(part, pictures) : null);

    public void Reset()
    {
        for (var i = 0; i < _parts.Count; i++) _parts[i].Reset();
    }

    /// <param name="clip">The clip to mix in.</param>
    /// <param name="time">Seconds since its start.</param>
    /// <param name="weight">At 1 it takes the place of what was there before.</param>
    public void Mix(Clip clip, float time, float weight)
    {
        var parts = PartsOf(clip);
        for (var i = 0; i < parts.Length; i++)
            if (parts[i] is { } part) Mix(part, clip.Parts[i], time, weight);
    }

    public void Show()
    {
        for (var i = 0; i < _parts.Count; i++) _parts[i].Show();
        shown?.Invoke();
    }

    private static void Mix(PosedPart part, PartMotion motion, float time, float weight)
    {
        for (var i = 0; i < motion.Curves.Count; i++)
        {
            var (property, curve) = motion.Curves[i];
            if (weight < 1) part.Mix(property, curve.Evaluate(time), weight);
            else part.Replace(property, curve.Evaluate(time));
        }

        // What can't be mixed is left to the clip that is coming, if it says anything of this part.
        if (motion.Shown is { } shown) part.IsShown = time >= shown.From && time < shown.To;
        for (var i = motion.Pictures.Count - 1; i >= 0; i--)
        {
            if (time < motion.Pictures[i].Time) continue;
            part.Picture = motion.Pictures[i].Sprite;
            break;
        }
    }

    private PosedPart?[] PartsOf(Clip clip)
    {
        if (_last.Clip == clip) return _last.Parts;
        if (!_partsByClip.TryGetValue(clip, out var parts))
            _partsByClip.Add(clip, parts = [.. clip.Parts.Select(part => Find(part.Path))]);
        _last = (clip, parts);
        return parts;
    }

    private PosedPart? Find(string path)
    {
        if (_partsByPath.TryGetValue(path, out var known)) return known;
        var part = find(path);
        _partsByPath.Add(path, part);
        if (part != null) _parts.Add(part);
        return part;
    }
}
