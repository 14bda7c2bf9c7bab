/*
 * Lists the tools round the mine and lets the player drag one in. The select area picks the tools
 * and passes each selection to the ingredient area; every item carries its tool and hands it to
 * its drag area. A drop over the mine asks the mine manager to start, and the answer decides
 * whether the tool glides back.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Mines.Popup;

/// <summary>The tools that a mine takes.</summary>
public sealed class MinePopupSelectArea : BaseSelectArea
{
    private MinePopup _popup = null!; // set by Init
    private List<MineEquipmentInfo> _tools = [];

    public void Init(MinePopup popup)
    {
        _popup = popup;
        // The popup and the tools must be set before the base Init: the preselection reads the
        // popup's building, and items are created by their index in this list.
        _tools = UpToNext(popup.BuildingInfo.MineEquipmentInfos, tool => tool.Type, tool => tool.UnlockLevel);
        Init(popup.MapItem, _tools.Count, GetPreSelectedIndex());
    }

    /// <summary>
    /// Gives -1 if the mine doesn't list this tool.
    /// </summary>
    public override int GetItemIndex(int resourceItemId) => _tools.FindIndex(tool => tool.Type == resourceItemId);

    public override void OnItemSelected(BaseSelectItem selectedItem)
    {
        base.OnItemSelected(selectedItem);
        _popup.IngredientArea.Show((MineSelectItem)selectedItem);
    }

    public override void Refresh()
    {
        base.Refresh();
        // With nothing selected the pattern fails and the slip stays as it is.
        if (GetSelectedItem() is MineSelectItem tool) _popup.IngredientArea.Show(tool);
    }

    /// <summary>
    /// Runs the whole Init again, so the list of tools is also worked out anew.
    /// </summary>
    protected override void ListAnew() => _popup.ChangeContent(() => Init(_popup));

    protected override int GetPreSelectedIndex() => FindHintedOrLast(MapItemType.MineBuilding, _popup.BuildingInfo.Type);

    protected override BaseSelectItem InitCreatedSelectItem(Transform parent, int index)
    {
        var item = MinePopupTemplates.Tool.Create(parent);
        item.Init(_popup, _tools[index], OnItemSelected);
        return item;
    }
}

/// <summary>One tool.</summary>
public sealed class MineSelectItem : BaseSelectItem
{
    private MineEquipmentInfo _equipment = null!; // set by Init

    public MineEquipmentInfo GetMineEquipmentInfo() => _equipment;

    public void Init(MinePopup popup, MineEquipmentInfo equipment, Action<BaseSelectItem> onSelected)
    {
        // Set before the drag area gets the same tool below; GetMineEquipmentInfo returns null
        // until then.
        _equipment = equipment;
        Object.Name = $"Tool_{equipment.Type}";
        Init(popup.MapItem, equipment.Type, equipment.UnlockLevel, onSelected);
        ((MineDragStartArea)DragStartArea).Init(popup, equipment);
    }
}

/// <summary>A tool under the finger: let go over the mine, somebody goes in with it.</summary>
public sealed class MineDragStartArea : BaseDragStartArea
{
    [Inject] private readonly IMineManager _mineManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private MineEquipmentInfo _equipment = null!; // set by Init

    public void Init(MinePopup popup, MineEquipmentInfo equipment)
    {
        _equipment = equipment;
        Init(popup.MapItem, equipment.Type, popup.Rect(), popup.DragEndArea, popup.Transform);
        DragWithinWindow();
    }

    public override void OnPointerDown(PointerEvent e)
    {
        // A press explains the missing level only for a locked tool, and stays silent while
        // interaction is locked.
        if (SelectItem.IsLevelLocked && !InteractionLockBin.IsLocked())
            _tooltip.AnimateShow("top.tooltip.mineitemlocked", ["level", _equipment.UnlockLevel.ToString(CultureInfo.InvariantCulture)]);
    }

    /// <summary>
    /// Adds to the base conditions that at least one piece is held; with 0 the tool can't be used.
    /// </summary>
    public override bool CanBeUsed => base.CanBeUsed && _inventoryManager.GetValue(ExchangeType.ResourceItem, _equipment.Type) > 0;

    public override void UseOnce() => TryStart();

    protected override void CancelDrag(SceneObject? draggedItemObj, Action onComplete)
    {
        // The start is tried only if the finger was over the area. A miss and a refused start both
        // send the tool back, and onComplete is then handed to that animation instead of being
        // called here.
        if (DraggableItem.IsPointInRT(DraggableItem.LastPosition, DragEndArea!) && TryStart()) onComplete(); // the window closes with it
        else AnimateMoveBackItems(draggedItemObj, onComplete);
    }

    private bool TryStart()
    {
        // A refusal is heard here, so both ways of use, the drag and UseOnce, share the sound.
        var isStarted = _mineManager.TryStartMining(MapItem.Definition, _equipment, out _);
        if (!isStarted) SoundManager.PlaySoundIfExists(MomentSounds.FailedSound);
        return isStarted;
    }
}
