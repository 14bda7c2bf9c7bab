namespace BrindleCove.Game.Buildings.Production.Work;

/// <summary>
/// When a workshop gets round to what. It works on one recipe per line; what was begun later waits for the first line that
/// is free. Times are seconds from now.
/// </summary>
public static class ProductionSchedule
{
    /// <param name="ends">When each recipe will be done, in the order in which they were begun.</param>
    /// <param name="lines">How many are made at the same time.</param>
    public static float GetRemainingTimeOfNextProduction(IEnumerable<float> ends, int lines)
    {
        var lastEnds = MapProducingSlots(ends, lines);
        return lastEnds.Count < lines ? 0 : lastEnds.Min();
    }

    /// <summary>When the waiting ones will be done.</summary>
    /// <param name="atWork">When those will be done that are being made.</param>
    /// <param name="waiting">How long each waiting recipe takes, in their order.</param>
    /// <param name="lines">How many are made at the same time.</param>
    public static List<float> EndsOf(IReadOnlyList<float> atWork, IReadOnlyList<int> waiting, int lines)
    {
        var ends = atWork.ToList();
        foreach (var seconds in waiting) ends.Add(GetRemainingTimeOfNextProduction(ends, lines) + seconds);
        return ends[atWork.Count..];
    }

    /// <summary>When each line will be done with all that it has got. A line that has got nothing isn't among them.</summary>
    private static List<float> MapProducingSlots(IEnumerable<float> ends, int lines)
    {
        var lastEnds = new List<float>(lines);
        foreach (var end in ends)
        {
            if (lastEnds.Count < lines) lastEnds.Add(end);
            else lastEnds[lastEnds.IndexOf(lastEnds.Min())] = end;
        }
        return lastEnds;
    }
}
