/*
 * Ties the tavern to its shortcut on the HUD plank: the tavern manager finds the building and
 * counts the orders that can be cooked, and the signals say when that count is stale.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Buildings.Taverns.Popup;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.HudShortcuts;

public sealed class TavernShortcut : HudShortcut
{
    [Inject] private readonly ITavernManager _tavernManager = null!;

    public override ShortcutType ShortcutType => ShortcutType.Tavern;
    protected override MapItemTypeTuple Kind => new(MapItemType.TavernBuilding, "BaseTavern");

    /// <summary>
    /// Only taverns and slots that open or close are watched here; a changed inventory reaches the
    /// count through ShortcutArea, which refreshes its shortcuts on its own signal.
    /// </summary>
    public override void SubscribeSignals(Action countAnew)
    {
        Listen<TavernOpenedSignal>(countAnew);
        Listen<TavernClosedSignal>(countAnew);
        Listen<TavernSlotOpenedSignal>(countAnew);
        Listen<TavernSlotClosedSignal>(countAnew);
    }

    protected override MapItemDefinition? FindBuilding() => _tavernManager.GetDefaultTavernMapItemDefinition();
    protected override int CountOrders(MapItemDefinition building) => _tavernManager.GetCookableOrderCount(building);
    protected override PopupData WindowOf(MapItemDefinition building) => new TavernPopupData(building);
}
