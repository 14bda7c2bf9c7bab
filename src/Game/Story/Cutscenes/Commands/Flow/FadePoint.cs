using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>Where a fade closes: over somebody, or in the middle of the screen.</summary>
public sealed class FadePoint
{
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;

    /// <summary>As a share of the screen.</summary>
    public Vector2 Of(string character) => character != "" && _characterManager.GetCharacterController(character) is { } target
        ? _cameraController.GetCamera().WorldToScreen(target.Transform.Position + Vector3.UnitY) / Screen.Size
        : new(0.5f);
}
