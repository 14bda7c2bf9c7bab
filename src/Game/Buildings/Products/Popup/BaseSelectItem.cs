using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>
/// One thing that can be chosen for a building: a crop, a tree, a recipe. A click chooses it, and a click on the chosen one does what
/// dragging it does. What is locked shows why.
/// </summary>
public abstract class BaseSelectItem : Component, IPointerDown, IPointerUp, IPointerClick
{
    [Inject] protected readonly InventoryInfoProvider InventoryInfoProvider = null!;
    [Inject] protected readonly InventoryManager InventoryManager = null!;
    [Inject] protected readonly ResourceItemManager ResourceItemManager = null!;
    [Inject] protected readonly LevelManager LevelManager = null!;
    [Inject] protected readonly LocalizationManager LocalizationManager = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;

    private bool _wasSelected;

    public BaseDragStartArea DragStartArea { get; set; } = null!; // all are set by the template
    public RectTransform SelectionArrow { get; set; } = null!;
    public Label AmountText { get; set; } = null!;
    public Image Icon { get; set; } = null!;
    public Image GrayscaleIcon { get; set; } = null!;
    public SceneObject LevelLockArea { get; set; } = null!;
    public Label UnlockText { get; set; } = null!;
    public SceneObject Flare { get; set; } = null!;
    public SlidyItem SlidyItem { get; set; } = null!;

    /// <summary>What it makes.</summary>
    public int ItemType { get; private set; }
    public int UnlockLevel { get; private set; }
    public bool IsLevelLocked { get; private set; }
    public bool IsQuestRequirementLocked { get; private set; }
    public bool IsSelected { get; private set; }

    /// <summary>The building.</summary>
    public MapItem MapItem { get; private set; } = null!; // both are set by Init
    public Action<BaseSelectItem> OnSelectedCallback { get; private set; } = null!;

    public void Init(MapItem mapItem, int itemType, int unlockLevel, Action<BaseSelectItem> onSelectedCallback)
    {
        (MapItem, ItemType, UnlockLevel, OnSelectedCallback) = (mapItem, itemType, unlockLevel, onSelectedCallback);
        IsLevelLocked = CheckItemLevelLocked();
        IsQuestRequirementLocked = !IsQuestRequirementsMet();
        SetIcons(itemType);
        UnlockText.Text =
            LocalizationManager.GetLocalizedString("label.level", "level", unlockLevel.ToString(CultureInfo.InvariantCulture));
        ResetSelection();
        Refresh();
    }

    public virtual bool IsLocked() => IsLevelLocked || IsQuestRequirementLocked;
    public bool CheckItemLevelLocked() => LevelManager.GetLevel() < UnlockLevel;
    public virtual bool IsQuestRequirementsMet() => true;

    public void SetIcons(int itemId)
    {
        InventoryInfoProvider.SetIcon(Icon, itemId);
        InventoryInfoProvider.SetIcon(GrayscaleIcon, itemId);
    }

    /// <summary>How many of it the player has.</summary>
    public virtual void Refresh()
    {
        var convert = ResourceItemManager.GetResourceItemRewardConvertInfo(ItemType);
        if (convert is { Rewards.Count: 0 }) return;
        var held = convert?.Rewards[0] ?? new ExchangeData(ExchangeType.ResourceItem, ItemType, 0);
        AmountText.Text = InventoryManager.GetValue(held.Type, held.SubType).ToString(CultureInfo.InvariantCulture);
    }

    public void SetSelected()
    {
        IsSelected = true;
        ShowIcon();
        OnSelectedCallback(this);
    }

    public void ResetSelection()
    {
        IsSelected = false;
        ShowIcon();
    }

    /// <summary>In its place. An arrow says where the chosen one goes.</summary>
    public virtual void ShowIcon()
    {
        RefreshIcons();
        var isChosen = IsSelected && !IsLocked();
        SelectionArrow.Object.SetActive(isChosen);
        Flare.SetActive(isChosen);
    }

    /// <summary>It has just been taken out.</summary>
    public virtual void HideIcon()
    {
        SceneObject[] parts = [Icon.Object, GrayscaleIcon.Object, AmountText.Object, SelectionArrow.Object, Flare];
        foreach (var part in parts) part.SetActive(false);
    }

    public virtual void RefreshIcons()
    {
        var isLocked = IsLocked();
        Icon.Object.SetActive(!isLocked);
        AmountText.Object.SetActive(!isLocked);
        GrayscaleIcon.Object.SetActive(isLocked);
        LevelLockArea.SetActive(IsLevelLocked);
    }

    /// <summary>The copy under the finger is as large as the pressed picture.</summary>
    public void OnDragItemInstantiated(SceneObject copy) => copy.Transform.LocalScale *= SlidyItem.ScaleMultiplier;

    public void OnPointerDown(PointerEvent e)
    {
        _wasSelected = IsSelected;
        if (IsLocked() || DragStartArea.InteractionLockBin.IsLocked()) return;
        SetSelected();
        SlidyItem.MoveUp();
    }

    public void OnPointerUp(PointerEvent e) => SlidyItem.MoveDown();

    /// <summary>The mouse has told all about it already, so one click is enough.</summary>
    protected virtual bool NeedsNoChoice => false;

    public void OnPointerClick(PointerEvent e)
    {
        var isPutBack = DragStartArea.DraggableItem.IsDragging;
        if ((_wasSelected || NeedsNoChoice) && !isPutBack && DragStartArea.CanDrag()) DragStartArea.UseOnce();
    }

    public BaseDragStartArea GetDragStartArea() => DragStartArea;

    /// <summary>Fills the sentence that says when it comes: its card shows no name.</summary>
    public string[] TellLevel(int level) =>
        ["item", _goodsNames.Of(ItemType), "level", level.ToString(CultureInfo.InvariantCulture)];

    public Vector3 GetIconPosition() => Icon.Transform.Position;
    public Vector3 GetArrowPosition() => SelectionArrow.Position;
    public void SetArrowPosition(Vector3 position) => SelectionArrow.Position = position;

    /// <summary>Turns the arrow in this direction.</summary>
    public void PointArrow(Vector2 way) => ArcItemParts.Turn(SelectionArrow, way, ArcBuilders.ItemSize);

    /// <summary>Degrees; it points down by itself.</summary>
    public void SetArrowAngle(float degrees) => SelectionArrow.LocalEulerAngles = new(0, 0, degrees);
}
