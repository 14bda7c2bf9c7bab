namespace BrindleCove.Engine.Waiting;

/// <summary>Random numbers from a seed. What only looks random draws from its own source, so that play repeats.</summary>
public sealed class Chance
{
    public Chance(int seed) => throw new NotImplementedException();

    /// <summary>For what the player gains or loses by.</summary>
    public static Chance Play { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>For what is only seen and heard.</summary>
    public static Chance Looks { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public int Next(int min, int below) => throw new NotImplementedException();

    /// <summary>Both ends are possible.</summary>
    public float Next(float min, float max) => throw new NotImplementedException();
    public void Shuffle<T>(IList<T> list) => throw new NotImplementedException();

    /// <summary>Each with the share that its weight has of all weights.</summary>
    public T Pick<T>(IReadOnlyList<T> items, Func<T, int> weight) => throw new NotImplementedException();
}
