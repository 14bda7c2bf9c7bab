namespace BrindleCove.Framework.Core.Collections;

/// <summary>Draws places of a list without drawing one twice.</summary>
public static class RandomIndexGenerator
{
    /// <summary>As many different places as there are, at the most.</summary>
    public static List<int> GetRandomIndexes(int count, int sourceCount)
    {
        var places = Enumerable.Range(0, Math.Max(0, sourceCount)).ToList();
        var drawn = new List<int>();
        for (var left = places.Count; drawn.Count < Math.Min(count, sourceCount); left--)
        {
            var place = Chance.Play.Next(0, left);
            drawn.Add(places[place]);
            places[place] = places[left - 1];
        }

        return drawn;
    }

    /// <summary>Any place but those; if they are all excluded, any of them.</summary>
    public static int GetRandomIndex(int sourceCount, IReadOnlyCollection<int> excluded)
    {
        var places = Enumerable.Range(0, sourceCount).Except(excluded).ToList();
        return places.Count == 0 ? Chance.Play.Next(0, sourceCount) : places[Chance.Play.Next(0, places.Count)];
    }
}
