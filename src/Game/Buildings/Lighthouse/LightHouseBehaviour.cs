using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Energy.Popup;
using BrindleCove.Game.Story.Bubbles;

namespace BrindleCove.Game.Buildings.Lighthouse;

/// <summary>The mended lighthouse gives the player a view, and room for more energy.</summary>
public sealed class LightHouseBehaviour : BuildingMapItemBehaviour
{
    [Inject] private readonly IEnergyCapacityManager _energyCapacityManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly LighthouseView _view = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public override void Init() => IsInitialized = true;

    public override bool MapItemOnClickHandler()
    {
        if (_energyCapacityManager.IsMaxStageReached() || _energyCapacityManager.GetNextStageUpgradeRequirements() is not { } requirements)
        {
            TellWithoutWindow();
            return false;
        }

        if (!_popupManager.IsOpen<EnergyCapacityUpgradePopup>())
            _popupManager.Queue(new EnergyCapacityUpgradePopupData(requirements) { View = _view.Describe(), Book = _view.ReadBook() });
        return true;
    }

    public override void RefreshView() { }
    public override void ExecuteRefreshInteractionArrow() { }

    private void TellWithoutWindow()
    {
        var seen = $"{_view.Describe()} {_view.ReadBook()}".TrimEnd();
        var text = _localizationManager.GetLocalizedString("tooltip.energycapacity.max", "view", seen);
        TooltipComponent.AnimateShow(text, ReadingTime.Of(text, 0));
    }
}
