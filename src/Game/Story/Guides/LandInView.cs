using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Story.Guides;

/// <summary>Scenes like ships, and leave the view on the open sea. There is nothing to be done there.</summary>
public sealed class LandInView
{
    /// <summary>As a share of the screen: what has just been shown is still seen.</summary>
    private const float LongestWay = 0.3f;
    private const int Columns = 16;
    private const int Rows = 9;

    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;

    /// <summary>
    /// How far the picture has to move, as shares of the screen, for the land to come to its middle. Nothing: there is enough, or none.
    /// </summary>
    public Vector2 FindWay()
    {
        if (_mapLoadManager.GetActiveMap() is not { } map) return default;
        var (camera, area) = (_cameraController.GetCamera(), map.MapDefinitions.MapRect);
        var (land, sea, sum) = (0, 0, Vector2.Zero);
        for (var i = 0; i < Columns * Rows; i++)
        {
            var place = new Vector2((i % Columns) + 0.5f, (i / Columns) + 0.5f) / new Vector2(Columns, Rows);
            var cell = map.MapItemsController.Tilemap.WorldToCell(camera.OnGround(place * camera.PixelSize));
            if (!area.Contains(cell) || map.GroundCollidersController.IsWater(cell)) sea++;
            else if (_cloudManager.IsClearPosition(cell)) (land, sum) = (land + 1, sum + place);
        }

        if (land == 0 || sea <= land) return default;
        return Vector2.Clamp(new Vector2(0.5f) - (sum / land), new(-LongestWay), new(LongestWay));
    }
}
