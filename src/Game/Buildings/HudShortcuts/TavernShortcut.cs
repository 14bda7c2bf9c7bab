using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Buildings.Taverns.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.HudShortcuts;

public sealed class TavernShortcut : HudShortcut
{
    [Inject] private readonly ITavernManager _tavernManager = null!;

    public override ShortcutType ShortcutType => ShortcutType.Tavern;
    protected override MapItemTypeTuple Kind => new(MapItemType.TavernBuilding, "BaseTavern");

    protected override MapItemDefinition? FindBuilding() => _tavernManager.GetDefaultTavernMapItemDefinition();
    protected override int CountOrders(MapItemDefinition building) => _tavernManager.GetCookableOrderCount(building);
    protected override PopupData WindowOf(MapItemDefinition building) => new TavernPopupData(building);

    protected override void SubscribeSignals()
    {
        Listen<TavernOpenedSignal>(_ => RefreshView());
        Listen<TavernClosedSignal>(_ => RefreshView());
        Listen<InventoryUpdatedSignal>(_ => RefreshView());
        Listen<TavernSlotOpenedSignal>(_ => RefreshView());
        Listen<TavernSlotClosedSignal>(_ => RefreshView());
    }
}
