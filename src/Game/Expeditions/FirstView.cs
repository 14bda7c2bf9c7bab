using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Expeditions;

/// <summary>Where to look at an island for the first time: at the land round the party, not at sea and fog.</summary>
public sealed class FirstView
{
    /// <summary>In cells: so much is to be seen round the middle, and the party never leaves the picture.</summary>
    private const int Sight = 9;
    private const int FarthestAway = 4;

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;

    /// <summary>The middle of the visible land near somebody.</summary>
    public Vector2I Near(Vector2I person)
    {
        var ground = _mapLoadManager.GetActiveMap()!.GroundCollidersController;
        var (sum, count) = (Vector2.Zero, 0);
        foreach (var cell in new RectI(person.X - Sight, person.Y - Sight, (2 * Sight) + 1, (2 * Sight) + 1))
        {
            if (_cloudManager.IsVisuallyUnderCloud(cell) || ground.IsWater(cell)) continue;
            sum += cell.ToVector2();
            count++;
        }

        if (count == 0) return person;
        var away = (sum / count) - person.ToVector2();
        if (away.Length() > FarthestAway) away *= FarthestAway / away.Length();
        return person + new Vector2I((int)MathF.Round(away.X), (int)MathF.Round(away.Y));
    }
}
