namespace BrindleCove.Framework.Core.Collections;

/// <summary>
/// Draws, orders and compares lists. <see cref="Concat"/> and <see cref="DistinctBy"/> are called by the class's name,
/// because the standard library has extensions of the same names.
/// </summary>
public static class VelListExtensions
{
    /// <summary>Shuffles draw from a source of their own: one more of them changes nothing else in a repeated run.</summary>
    private static readonly PerGame<Chance> rng = new(() => new(~(GameLoop.Current.Host.Seed ?? Random.Shared.Next())));

    /// <summary>Shuffles in place.</summary>
    public static void Shuffle<T>(this IList<T> list) => rng.Value.Shuffle(list);

    /// <summary>Shuffles in place; the same seed gives the same order.</summary>
    public static void Shuffle<T>(this IList<T> list, int seed) => new Chance(seed).Shuffle(list);

    /// <summary>The first elements go to the end. Shifts of a full round or more return the list itself.</summary>
    public static IList<T> ShiftLeft<T>(this IList<T> list, int shiftBy)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(shiftBy);
        return shiftBy >= list.Count ? list : [.. list.Skip(shiftBy), .. list.Take(shiftBy)];
    }

    /// <summary>The last elements go to the front. Shifts of a full round or more return the list itself.</summary>
    public static IList<T> ShiftRight<T>(this IList<T> list, int shiftBy)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(shiftBy);
        return shiftBy >= list.Count ? list : list.ShiftLeft(list.Count - shiftBy);
    }

    /// <summary>As many elements, and all of the first are in the second, in any order. So [a, a] is the same as [a, b].</summary>
    public static bool IsSame<T>(this ICollection<T>? x, ICollection<T>? y, bool isNullAndEmptySame = false)
    {
        if (x == null || y == null) return x == y || (isNullAndEmptySame && (x ?? y)!.Count == 0);
        return x.Count == y.Count && x.All(y.Contains);
    }

    /// <summary>A new array of both, or <paramref name="x"/> itself where <paramref name="y"/> is empty.</summary>
    public static T[] Concat<T>(T[] x, T[] y)
    {
        ArgumentNullException.ThrowIfNull(x);
        ArgumentNullException.ThrowIfNull(y);
        return y.Length == 0 ? x : [.. x, .. y];
    }

    /// <summary>Removes and returns.</summary>
    public static T PopAt<T>(this IList<T> list, int index)
    {
        var element = list[index];
        list.RemoveAt(index);
        return element;
    }

    /// <summary>None (or 0) from an empty list.</summary>
    public static T? GetRandomElement<T>(this IReadOnlyList<T> list) => list.Count == 0 ? default : list[Chance.Play.Next(0, list.Count)];

    /// <summary>
    /// So many elements in list order, all equally likely. A list with too few is returned itself.
    /// </summary>
    public static IReadOnlyList<T> SelectSample<T>(this IReadOnlyList<T> list, int sampleCount)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(sampleCount);
        if (sampleCount == 0) return [];
        if (list.Count < sampleCount) return list;

        var sample = new List<T>(sampleCount);
        for (var i = 0; sample.Count < sampleCount; i++)
        {
            var chance = (sampleCount - sample.Count) / (float)(list.Count - i);
            if (Chance.Play.Next(0f, 1f) <= chance) sample.Add(list[i]);
        }
        return sample;
    }

    /// <summary>Draws with the elements' weights; none where all weights are 0.</summary>
    public static T? GetWeightedRandom<T>(this IReadOnlyList<T> list) where T : IWeighted =>
        list.Any(static element => element.GetWeight() > 0) ? Chance.Play.Pick(list, static element => element.GetWeight()) : default;

    /// <summary>All accepted elements that share the highest priority. Priorities below -1 never count.</summary>
    public static List<T> GetMostPrioritised<T>(this IEnumerable<T> list, Func<T, bool>? checkFunc = null) where T : IPrioritised
    {
        var best = new List<T>();
        var maxPriority = -1;
        foreach (var element in list)
        {
            if (checkFunc != null && !checkFunc(element)) continue;
            var priority = element.GetPriority();
            if (priority < maxPriority) continue;
            if (priority > maxPriority) best.Clear();
            best.Add(element);
            maxPriority = priority;
        }
        return best;
    }

    public static IEnumerable<T> TakeAllButLast<T>(this IEnumerable<T> sequence) => sequence.SkipLast(1);

    /// <summary>Calls the action on each element just before it is handed out.</summary>
    public static IEnumerable<T> ForEachLazy<T>(this IEnumerable<T> sequence, Action<T> action)
    {
        foreach (var element in sequence)
        {
            action(element);
            yield return element;
        }
    }

    public static void ForEach<T>(this IEnumerable<T> sequence, Action<T> action)
    {
        foreach (var element in sequence) action(element);
    }

    /// <summary>Drives a lazy sequence for its side effects.</summary>
    public static void RunToEnd<T>(this IEnumerable<T> sequence)
    {
        foreach (var _ in sequence) { }
    }

    /// <summary>The first element of each key, in order.</summary>
    public static IEnumerable<T> DistinctBy<T, TKey>(IEnumerable<T> sequence, Func<T, TKey> keySelector) =>
        Enumerable.DistinctBy(sequence, keySelector);

    public static string ToDebugString<T>(this IEnumerable<T> list, string separator, string begin, string end) =>
        begin + string.Join(separator, list) + end;

    /// <summary>Inserts where a binary search ends. Of equal elements, the one the search meets first comes after the new one.</summary>
    public static void AddSorted<T>(this IList<T> list, T value, IComparer<T>? comparer = null)
    {
        comparer ??= Comparer<T>.Default;
        var low = 0;
        var high = list.Count - 1;
        while (low <= high)
        {
            var middle = low + ((high - low) / 2);
            var order = comparer.Compare(list[middle], value);
            if (order == 0)
            {
                low = middle;
                break;
            }
            if (order < 0) low = middle + 1;
            else high = middle - 1;
        }
        list.Insert(low, value);
    }
}
