using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>Round the building that a window is about. Its cells shine while something may be let go there.</summary>
public sealed class BuildingDropZone : Component
{
    private const float LightRoundBuilding = 0.6f; // it lies on the ground, most of which the building hides

    private static readonly Vector2 Size = new(720, 620);

    [Inject] private readonly ICameraController _cameraController = null!;

    private MapItem? _mapItem;
    private GroundLight? _light;

    /// <summary>The whole screen.</summary>
    public RectTransform CanvasRT { get; set; } = null!; // set by the template

    public void Init(MapItem mapItem)
    {
        Shine(false);
        _mapItem = mapItem;
    }

    public void Shine(bool isOn)
    {
        _light.Alive()?.Object.Destroy();
        if (!isOn || !_mapItem.IsAlive()) return;
        _light = GroundLight.Template.Create(_mapItem.Transform);
        _light.Object.SetActive(true);
        _light.Shine(_mapItem.Definition.Rect.Size, GroundLight.Allowed, LightRoundBuilding);
    }

    /// <summary>For a popup that fills the screen.</summary>
    public static BuildingDropZone Make(Builder b, Component popup)
    {
        var zone = b.Group(popup, "DropZone").Sized(Size.X, Size.Y).CenteredAt(Align.MiddleCenter).Object.Add<BuildingDropZone>();
        zone.CanvasRT = popup.Rect();
        return zone;
    }

    /// <summary>In a narrow window the building stands elsewhere than in a wide one.</summary>
    protected override void OnLateUpdate()
    {
        if (!_mapItem.IsAlive() || !_mapItem.IsValidObj()) return;
        var camera = _cameraController.GetCamera();
        this.Rect().AnchoredPosition = UIUtils.WorldToCanvasPointAnchoredCenter(
            _mapItem.GetLocalCenterProjectionOntoMapItemGrid(camera), camera, CanvasRT.Rect.Size);
    }
}
