using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>Round the building that a window is about. Its cells shine while something may be let go there.</summary>
public sealed class BuildingDropZone : Component
{
    private const float LightRoundBuilding = 0.6f; // it lies on the ground, most of which the building hides

    /// <summary>Where the building stands, from the upper left, on a screen of full width.</summary>
    public static readonly Vector2 Middle = new(600, 400);
    private static readonly Vector2 Size = new(720, 620);
    private static readonly Vector2 Screen = new(1920, 1080);

    private MapItem? _mapItem;
    private GroundLight? _light;

    /// <summary>The whole screen.</summary>
    public RectTransform CanvasRT { get; set; } = null!; // set by the template

    public void Init(MapItem mapItem)
    {
        Shine(false);
        (_mapItem, _light) = (mapItem, null);
    }

    public void Shine(bool isOn)
    {
        if (!isOn) _light.Alive()?.Object.Destroy();
        else if (_mapItem.IsAlive())
        {
            _light = GroundLight.Template.Create(_mapItem.Transform);
            _light.Object.SetActive(true);
            _light.Shine(_mapItem.Definition.Rect.Size, GroundLight.Allowed, LightRoundBuilding);
        }
    }

    /// <summary>For a popup that fills the screen.</summary>
    public static BuildingDropZone Make(Builder b, Component popup)
    {
        var zone = b.Group(popup, "DropZone").Sized(Size.X, Size.Y)
            .CenteredAt(Align.MiddleLeft, Middle.X, (Screen.Y / 2) - Middle.Y).Object.Add<BuildingDropZone>();
        zone.CanvasRT = popup.Rect();
        return zone;
    }
}
