/*
 * Sells packs of small dynamite in a popup. OnStart creates one PowerUpShopItem for each template
 * in PowerUpTemplates.Packs under ItemRoot, so the template must have set that before. The item
 * class only supplies the settings name, the power-up type and the reasons its base works with.
 * Closing the popup fires PowerUpShopPopupClosedSignal.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.PowerUps.Popup;

public sealed class PowerUpShopPopupData() : PopupData(nameof(PowerUpShopPopup));

/// <summary>Dynamite for gems, in three packs.</summary>
public sealed class PowerUpShopPopup : GamePopup<PowerUpShopPopupData>
{
    [Inject] private readonly SignalBus _signalBus = null!;

    public RectTransform ItemRoot { get; set; } = null!; // set by the template

    public override void OnOutsideClick() => PopupManager.Hide(this);

    public override void OnClose()
    {
        base.OnClose();
        _signalBus.Fire<PowerUpShopPopupClosedSignal>();
    }

    protected override void OnStart()
    {
        // Index counts from 0 but packs are numbered from 1, so the first template gets Init(1).
        foreach (var (i, pack) in PowerUpTemplates.Packs.Index()) pack.Create(ItemRoot).Init(i + 1);
    }
}

/// <summary>Whatever its size, a pack holds small dynamite.</summary>
public sealed class PowerUpShopItem : PowerUpPack
{
    protected override string SettingsOf => nameof(PowerUpShopPopup);
    protected override int PowerUp => PowerUpType.DynamiteSmall;
    protected override int Reason => LogConstants.POWERUP_PURCHASE_SMALL;
    protected override GemSpendReasonType GemReason => GemSpendReasonType.BuyDynamite;
    protected override BankPopupShowSource Source => BankPopupShowSource.PowerUpHud;
}
