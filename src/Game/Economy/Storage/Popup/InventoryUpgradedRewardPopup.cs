using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Economy.Storage.Popup;

/// <param name="capacity">What the storage holds now.</param>
public sealed class InventoryUpgradedRewardData(int capacity) : PopupData(nameof(InventoryUpgradedRewardPopup))
{
    public int Capacity => capacity;
}

/// <summary>The storage has grown, and the player hasn't paid for it. So far nothing gives them that.</summary>
public sealed class InventoryUpgradedRewardPopup : GamePopup<InventoryUpgradedRewardData>
{
    public LocalizedLabelUI InfoText { get; set; } = null!; // all of these are set by the template
    public VelButton GreatButton { get; set; } = null!;
    public ParticleEmitter Confetti { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        InfoText.SetLocalizationTextKey(InventoryUpgradeTemplates.NewsText, "capacity",
            Data.Capacity.ToString(CultureInfo.InvariantCulture));
        GreatButton.Clicked.Add(OnOutsideClick);
        Confetti.Play();
    }
}
