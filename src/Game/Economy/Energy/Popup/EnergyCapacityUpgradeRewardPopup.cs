using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Hud.Areas;

namespace BrindleCove.Game.Economy.Energy.Popup;

/// <summary>How much more energy the player can have now.</summary>
public sealed class EnergyCapacityUpgradeRewardPopupData(int capacity) : PopupData(nameof(EnergyCapacityUpgradeRewardPopup))
{
    public int Capacity { get; } = capacity;
}

/// <summary>Good news, after which the energy counter has its moment.</summary>
public sealed class EnergyCapacityUpgradeRewardPopup : GamePopup<EnergyCapacityUpgradeRewardPopupData>
{
    [Inject] private readonly EnergyArea _energyArea = null!;

    public LocalizedLabelUI InfoText { get; set; } = null!; // all of these are set by the template
    public VelButton GreatButton { get; set; } = null!;
    public ParticleEmitter Confetti { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    public override void OnClose()
    {
        base.OnClose();
        _energyArea.Alive()?.AnimateUpgrade(Data.Capacity);
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        InfoText.SetLocalizationTextKey("energycapacity.upgradereward.popup.info", "capacity",
            Data.Capacity.ToString(CultureInfo.InvariantCulture));
        GreatButton.Clicked.Add(OnOutsideClick);
        Confetti.Play();
    }
}
