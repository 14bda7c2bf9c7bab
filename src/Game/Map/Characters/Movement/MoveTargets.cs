using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.Map.Characters.Movement;

/// <summary>Where everybody is going to stand, so that no two of them choose the same cell.</summary>
internal sealed class MoveTargets
{
    private readonly Dictionary<string, Vector2I> _planned = new(StringComparer.Ordinal);
    private readonly Dictionary<string, Vector2I> _underWay = new(StringComparer.Ordinal);

    public bool IsTaken(Vector2I cell, string? exceptBy = null) => Holds(_planned, cell, exceptBy) || Holds(_underWay, cell, exceptBy);

    /// <param name="character">Their own doesn't count.</param>
    public IEnumerable<Vector2I> OfOthers(string? character) =>
        _planned.Concat(_underWay).Where(target => target.Key != character).Select(target => target.Value);

    /// <summary>They will set out soon.</summary>
    public void Plan(string character, Vector2I target) => _planned[character] = target;

    /// <summary>Gives back where they were to go.</summary>
    public Vector2I? Forget(string character) => _planned.Remove(character, out var target) ? target : null;

    public void Start(string character, NavigationPath path)
    {
        if (path.GetLength() > 0) _underWay[character] = path.GetLastCell();
    }

    public void End(string character) => _underWay.Remove(character);

    private static bool Holds(Dictionary<string, Vector2I> targets, Vector2I cell, string? exceptBy)
    {
        foreach (var (character, target) in targets)
        {
            if (target == cell && character != exceptBy) return true;
        }

        return false;
    }
}
