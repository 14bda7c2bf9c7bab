using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Waiting;

/// <summary>Random numbers from a seed. What is only seen and heard draws from its own source, so that play repeats.</summary>
public sealed class Chance(int seed)
{
    private readonly Random _random = new(seed);

    /// <summary>For what the player gains or loses by.</summary>
    public static Chance Play => Sources.Play;

    /// <summary>For what is only seen and heard.</summary>
    public static Chance Looks => Sources.Looks;

    /// <summary>For what goes on by itself, whether or not somebody looks: how long they watch must change nothing else.</summary>
    public static Chance Life => Sources.Life;

    private static ChanceSources Sources => GameLoop.Current.Get<ChanceSources>();

    public int Next(int min, int below) => _random.Next(min, below);

    /// <summary>Both ends are possible.</summary>
    public float Next(float min, float max) => min + ((max - min) * (_random.Next(1 << 24) / (float)((1 << 24) - 1)));

    public void Shuffle<T>(IList<T> list)
    {
        for (var i = list.Count - 1; i > 0; i--)
        {
            var other = _random.Next(i + 1);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    /// <summary>Each with the share that its weight has of all weights. One without a weight, or below 0, never comes.</summary>
    /// <exception cref="ArgumentException">Nothing has a weight.</exception>
    public T Pick<T>(IReadOnlyList<T> items, Func<T, float> weight)
    {
        var choices = items.Where(item => weight(item) > 0).ToList();
        if (choices.Count == 0) throw new ArgumentException("Nothing to pick: no item has a weight", nameof(items));
        var place = choices.Sum(weight) * Next(0f, 1f);
        foreach (var item in choices)
        {
            place -= weight(item);
            if (place < 0) return item;
        }

        return choices[^1]; // the very end belongs to it
    }

    private sealed class ChanceSources : EngineSystem
    {
        public Chance Play { get; private set; } = new(Random.Shared.Next());
        public Chance Looks { get; private set; } = new(Random.Shared.Next());
        public Chance Life { get; private set; } = new(Random.Shared.Next());

        public override void OnCreate()
        {
            if (Loop.Host.Seed is not { } seed) return;
            Play = new(seed);
            Looks = new(seed + 1);
            Life = new(seed + 2);
        }
    }
}
