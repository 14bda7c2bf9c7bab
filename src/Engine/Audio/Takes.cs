namespace BrindleCove.Engine.Audio;

/// <summary>A sound may have been recorded several times over. Its further takes are called "name_2", "name_3" and so on.</summary>
public static class Takes
{
    /// <summary>All that are heard, the first one too: they end before the first number that is missing.</summary>
    /// <param name="sound">Its name, which is also that of the first take.</param>
    /// <param name="isThere">By the name of a take.</param>
    public static IEnumerable<string> Of(string sound, Func<string, bool> isThere) =>
        Enumerable.InfiniteSequence(2, 1).Select(number => NameOf(sound, number)).TakeWhile(isThere).Prepend(sound);

    /// <param name="sound">Its name.</param>
    /// <param name="number">From 1 on.</param>
    public static string NameOf(string sound, int number) => number == 1 ? sound : $"{sound}_{number}";
}
