using System.Runtime.CompilerServices;

namespace BrindleCove.Support.Headless;

/// <summary>Hears by name what begins to play, from the next sound on that is read.</summary>
public sealed class Ears : AssetReader
{
    private readonly ConditionalWeakTable<float[], string> _names = [];
    private readonly List<string> _heard = [];

    public Ears(TestLoop loop)
    {
        Assets.AddReader(this);
        loop.Audio.Started += samples =>
        {
            if (_names.TryGetValue(samples, out var name)) _heard.Add(name);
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

    /// <summary>The real file has to be there and to be readable; what plays in its place is as long and can be told from others.</summary>
    public override object Decode(AssetRow row)
    {
        var samples = new float[(int)(Recording.ReadTakes(row.Path)[0].Length * 1000)];
        _names.Add(samples, row.Name);
        return new Sound(row.Name, samples, 1, 1000);
    }
}
