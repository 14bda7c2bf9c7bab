using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters.Views;

namespace BrindleCove.Game.Map.Characters;

/// <summary>Where on the screen the people of the island stand, for whoever would cover them.</summary>
public sealed class FiguresInSight
{
    /// <summary>Their outline ends below the hat.</summary>
    private const float Hat = 0.3f;

    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;

    /// <summary>In pixels.</summary>
    public IEnumerable<Rect> FindPlaces() => _characterManager.Present.Select(FindPlace).OfType<Rect>();

    /// <summary>The same for one of them; none if nobody sees them.</summary>
    public Rect? FindPlace(CharacterController? figure)
    {
        if (figure?.View is not CharacterView { IsVisible: true } view) return null;
        var body = _cameraController.GetCamera().PlaceOf(view.Outline);
        return new(body.X, body.Y, body.Width, body.Height * (1 + Hat));
    }
}
