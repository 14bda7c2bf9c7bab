/*
 * Tells the player how much the energy maximum has grown. OnStart picks one of two messages,
 * depending on whether the player's energy is below the new limit. The button and a click outside
 * both hide the window, and OnClose then animates the counter and calls back whoever waits.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Inventory;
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
    [Inject] private readonly IEnergyCapacityManager _energyCapacityManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;

    public LocalizedLabelUI InfoText { get; set; } = null!; // all of these are set by the template
    public VelButton GreatButton { get; set; } = null!;
    public ParticleEmitter Confetti { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    /// <summary>
    /// The energy counter may be gone by now, so it is animated only if alive; the callback runs
    /// either way.
    /// </summary>
    public override void OnClose()
    {
        base.OnClose();
        _energyArea.Alive()?.AnimateUpgrade(Data.Capacity);
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        GreatButton.Clicked.Add(OnOutsideClick);
        // The upgrade ran before this window was asked for, so the limit already includes
        // Data.Capacity. If it went from 50 to 60, a player with 45 gets the confetti, and one
        // with 60 or more is told of later.
        var limit = _energyCapacityManager.GetEnergyCapacity();
        if (_inventoryManager.GetValue(ExchangeType.Score, ScoreType.Energy) >= limit) TellOfLater(limit);
        else
        {
            InfoText.SetLocalizationTextKey("energycapacity.upgradereward.popup.info", "capacity", Write(Data.Capacity));
            Confetti.Play();
        }
    }

    /// <summary>Whoever has more than enough feels nothing of it today.</summary>
    private void TellOfLater(int limit)
    {
        // The title from the template is replaced too, as it belongs to the other message.
        this.Frame().Title.Write("energycapacity.upgradereward.popup.later.title");
        InfoText.SetLocalizationTextKey(
            "energycapacity.upgradereward.popup.later", "before", Write(limit - Data.Capacity), "limit", Write(limit));
    }

    private static string Write(int amount) => amount.ToString(CultureInfo.InvariantCulture);
}
