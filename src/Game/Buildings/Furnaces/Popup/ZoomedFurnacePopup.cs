/*
 * Runs the furnace popup beside its building, with the camera held still meanwhile. OnPopupStart
 * notes the view, locks camera movement, places the window and readies the drop zone; OnPopupEnd
 * undoes the lock and brings the view back.
 */
using BrindleCove.Game.Buildings.Products;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <summary>Stands beside the building itself: what is put in flies over to it.</summary>
public sealed class ZoomedFurnacePopup : BaseFurnacePopup
{
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly ClickBeside _clickBeside = null!;
    [Inject] private readonly IZoomedFurnaceController _zoomedFurnaceController = null!;

    /// <summary>
    /// Null until OnPopupStart has run, which tells OnPopupEnd whether there is a lock to release.
    /// </summary>
    private (Vector3 Place, float Zoom)? _previousView;

    public override float BlockerTransparency => 0;
    public override bool CanFreezeCamera => false;

    public BuildingDropZone DropZone { get; set; } = null!; // set by the template
    public override RectTransform DragArea => DropZone.Rect();

    public override void OnOutsideClick()
    {
        // The click is passed on to the map only if the popup agreed to hide.
        if (TryHide()) _clickBeside.Repeat(MapItem);
    }

    public override void ShineDragArea(bool isOn) => DropZone.Shine(isOn);

    public override void PlayIngredientConsumedEffect() => _zoomedFurnaceController.PlayIngredientConsumedEffect(MapItem);

    protected override void OnPopupStart()
    {
        _previousView = _cameraController.NoteView();
        _cameraController.LockMove(Object.Name);
        BesideBuilding.Stand(this, MapItem, this.Frame().Window, below: 6);
        DropZone.Init(MapItem);
    }

    protected override void OnPopupEnd()
    {
        if (_previousView is not { } view) return;
        // The name must be the one the lock was taken with. The lock is released even during
        // destruction, when the camera is no longer sent back.
        _cameraController.UnlockMove(Object.Name);
        if (!IsDestroying) _cameraController.ReturnTo(view);
    }
}
