using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Expeditions;

/// <summary>
/// Where to look at an island for the first time: at the land round the party, not at sea and fog. And whether there is anything to see
/// where the player looked when they left it.
/// </summary>
public sealed class FirstView
{
    /// <summary>In cells: so much is to be seen round the middle, and the party never leaves the picture.</summary>
    private const int Sight = 9;
    private const int Across = (2 * Sight) + 1;
    private const int FarthestAway = 4;

    /// <summary>A share of what lies round the middle.</summary>
    private const float LeastLand = 0.3f;
    private const float MostFog = 0.25f;

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;

    /// <summary>
    /// The next island shows itself as to a newcomer, wherever the player looked when they left it: somebody who goes home wants to see
    /// the lighthouse, not the wood behind the mill.
    /// </summary>
    public bool IsAskedFor { get; set; }

    /// <summary>The middle of the visible land near somebody.</summary>
    public Vector2I Near(Vector2I person)
    {
        var (sum, count) = MeasureLand(person);
        if (count == 0) return person;
        var away = (sum / count) - person.ToVector2();
        if (away.Length() > FarthestAway) away *= FarthestAway / away.Length();
        return person + new Vector2I((int)MathF.Round(away.X), (int)MathF.Round(away.Y));
    }

    /// <summary>A ship or a story has led the view out there. Whoever comes back wants to see the island.</summary>
    public bool IsAtSea(Vector2I middle) =>
        _mapLoadManager.GetActiveMap()!.GroundCollidersController.IsWater(middle)
            && MeasureLand(middle).Count < LeastLand * Across * Across;

    /// <summary>
    /// Much of what lies round the middle is hidden. While the story goes on, there is something to do at the edge of the fog.
    /// </summary>
    public bool IsAtFog(Vector2I middle)
    {
        var count = 0;
        foreach (var cell in AreaRound(middle))
            if (_cloudManager.IsVisuallyUnderCloud(cell)) count++;
        return count > MostFog * Across * Across;
    }

    /// <summary>No house, bridge or bed stands round the middle: somebody who comes home sees nothing of theirs there.</summary>
    public bool IsInWilds(Vector2I middle) => !_mapLoadManager.GetActiveMap()!.MapDefinitions.MapItemDefinitions.Exists(item =>
        item.ItemType.IsBuilding() && AreaRound(middle).Contains(item.Rect.Position));

    private (Vector2 Sum, int Count) MeasureLand(Vector2I middle)
    {
        var ground = _mapLoadManager.GetActiveMap()!.GroundCollidersController;
        var (sum, count) = (Vector2.Zero, 0);
        foreach (var cell in AreaRound(middle))
        {
            if (_cloudManager.IsVisuallyUnderCloud(cell) || ground.IsWater(cell)) continue;
            sum += cell.ToVector2();
            count++;
        }

        return (sum, count);
    }

    private static RectI AreaRound(Vector2I middle) => new(middle.X - Sight, middle.Y - Sight, Across, Across);
}
