namespace BrindleCove.Support.Headless;

/// <summary>Hears by name what begins to play, from the next sound on that is read.</summary>
public sealed class Ears : AssetReader
{
    private readonly HashSet<string> _known = [];
    private readonly List<string> _heard = [];

    public Ears(TestLoop loop)
    {
        Assets.AddReader(this);
        loop.Audio.Started += stream =>
        {
            if (stream.ToString() is { } name && _known.Contains(name)) _heard.Add(name);
        };
    }

    public override string Kind => "sound";

    /// <summary>Each sound once for each time, since the last question.</summary>
    public IReadOnlyList<string> TakeHeard()
    {
        var heard = _heard.ToList();
        _heard.Clear();
        return heard;
    }

    /// <summary>Only its first take, which bears its name.</summary>
    public override object Decode(AssetRow row)
    {
        _known.Add(row.Name);
        return new Sound(row.Name, [Recording.ReadTakes(row.Path, longestInMemory: 0)[0]]);
    }
}
