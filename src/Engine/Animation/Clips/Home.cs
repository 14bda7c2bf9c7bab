namespace BrindleCove.Engine.Animation.Clips;

/// <summary>
/// What a value would be without the clip. Others may set the same value while a clip plays: what they set is the new home.
/// </summary>
internal struct Home<T>(T value) where T : IEquatable<T>
{
    private T _home = value;
    private T _shown = value;

    /// <param name="present">What the value is now.</param>
    public T Find(T present)
    {
        if (!present.Equals(_shown)) _home = present;
        return _home;
    }

    /// <summary>Remembers what the clip makes of it.</summary>
    public T Leave(T shown) => _shown = shown;
}
