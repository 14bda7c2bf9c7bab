using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Buildings.Taverns.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.HudShortcuts;

public sealed class TavernShortcut : HudShortcut
{
    [Inject] private readonly ITavernManager _tavernManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    public override ShortcutType ShortcutType => ShortcutType.Tavern;
    protected override MapItemTypeTuple Kind => new(MapItemType.TavernBuilding, "BaseTavern");

    protected override MapItemDefinition? FindBuilding() => _tavernManager.GetDefaultTavernMapItemDefinition();
    protected override int CountOrders(MapItemDefinition building) => _tavernManager.GetCookableOrderCount(building);
    protected override void Open(MapItemDefinition building) => _popupManager.Queue(new TavernPopupData(building));

    protected override void SubscribeSignals()
    {
        Listen<TavernOpenedSignal>(_ => RefreshView());
        Listen<TavernClosedSignal>(_ => RefreshView());
        Listen<InventoryUpdatedSignal>(_ => RefreshView());
        Listen<TavernSlotOpenedSignal>(_ => RefreshView());
        Listen<TavernSlotClosedSignal>(_ => RefreshView());
    }
}
