using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.PowerUps.Blast;

/// <summary>The ground trembles; more slowly, but no longer, for whoever looks on from afar, if the settings want that.</summary>
public sealed class BlastShake
{
    private const float Strength = 5;
    private const float NearCells = 10;
    private const float FarCells = 50;
    private const float SlowestShare = 0.5f;

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;

    public void Begin(Vector2I cell)
    {
        var camera = _cameraController.CameraPositionController;
        var seconds = _configurationManager.GetFloatConfiguration("powerup.dynamite.duration", 1.4f);
        var shake = camera.Shake(seconds, Strength, () => { });
        if (!_configurationManager.GetBoolConfiguration("powerup.dynamite.balance.Active", false)) return;
        shake.OnStep(() =>
        {
            var distance = (camera.GetCellPosition() - cell).ToVector2().Length() - NearCells;
            shake.TimeScale = 1 - (Math.Clamp(distance, 0, FarCells) * (1 - SlowestShare) / FarCells);
        });
        Tween.Delay(seconds, shake.Kill); // by then a slow one has still far to go
    }
}
