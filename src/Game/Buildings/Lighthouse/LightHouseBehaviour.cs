using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Energy.Popup;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Lighthouse;

/// <summary>The mended lighthouse gives the player a view, and room for more energy.</summary>
public sealed class LightHouseBehaviour : BuildingMapItemBehaviour
{
    /// <summary>Units from the foot of the tower to its lamp, as the camera sees it.</summary>
    public const float LampHeight = 6.24f;

    [Inject] private readonly IEnergyCapacityManager _energyCapacityManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly LighthouseView _view = null!;

    /// <summary>From dark to whole; one of them is shown.</summary>
    public List<SceneObject> LampLooks { get; set; } = null!; // set by the template

    /// <summary>How far the story has lit its lamp, from 0 to 1.</summary>
    public float LampShare =>
        LampLooks.Count > 1 ? Math.Max(0, LampLooks.FindIndex(look => look.ActiveSelf)) / (LampLooks.Count - 1f) : 1;

    /// <summary>None: the island has no lighthouse.</summary>
    public static LightHouseBehaviour? FindOn(ProcessedMap map) => map.MapItemsController.GetAllMapItems()
        .Select(item => item.GetMapItemBehaviour<LightHouseBehaviour>()).OfType<LightHouseBehaviour>().FirstOrDefault();

    public override void Init() => IsInitialized = true;

    public override bool MapItemOnClickHandler()
    {
        if (_energyCapacityManager.IsMaxStageReached() || _energyCapacityManager.GetNextStageUpgradeRequirements() is not { } requirements)
        {
            TellWithoutWindow();
            return false;
        }

        _popupManager.QueueOnce(new EnergyCapacityUpgradePopupData(requirements) { View = _view.Describe(), Book = _view.ReadBook() });
        return true;
    }

    public override void RefreshView() { }
    public override void ExecuteRefreshInteractionArrow() { }

    private void TellWithoutWindow()
    {
        var seen = $"{_view.Describe()} {_view.ReadBook()}".TrimEnd();
        TooltipComponent.AnimateShow("tooltip.energycapacity.max", ["view", seen]);
    }
}
