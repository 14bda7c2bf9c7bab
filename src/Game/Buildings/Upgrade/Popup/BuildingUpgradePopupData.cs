using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Upgrade.Popup;

/// <param name="mapItem">The building.</param>
/// <param name="manager">Owns it.</param>
/// <param name="basePopup">Opened this one; it closes when the player goes to look for something.</param>
/// <param name="previewStage">The step to show first; -1 for the next one.</param>
public sealed class BuildingUpgradePopupData(MapItem mapItem, IUpgradeableBuildingManager manager, BasePopup? basePopup, int previewStage)
    : PopupData(nameof(BuildingUpgradePopup))
{
    public MapItem MapItem { get; } = mapItem;
    public IUpgradeableBuildingManager UpgradeableBuildingManager { get; } = manager;
    public BasePopup? BasePopup { get; } = basePopup;
    public int PreviewStage { get; } = previewStage;
}
