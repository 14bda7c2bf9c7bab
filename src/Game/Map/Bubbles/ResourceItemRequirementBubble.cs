/*
 * Shows how much of one good the player holds beside the amount asked for, and colours the held
 * amount by whether it suffices. Init has to come first: it keeps the requirement and sets the
 * icon but writes no amounts, so a call to RefreshInventoryAmountText must follow. From then on
 * RefreshInventoryWrapper takes inventory signals and refreshes only for those about this good.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts.Colors;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Map.Bubbles;

/// <summary>A price in goods: how many the player has, and how many are asked for.</summary>
public sealed class ResourceItemRequirementBubble : Component
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly TextColorInfoProvider _textColorInfoProvider = null!;

    private ExchangeData? _itemRequirement;

    // Set by the template.
    public Image ResourceItemImage { get; set; } = null!;
    public Label ResourceItemInventoryAmountText { get; set; } = null!;
    public Label ResourceItemAmountText { get; set; } = null!;

    public void Init(ExchangeData itemRequirement)
    {
        _itemRequirement = itemRequirement;
        _inventoryInfoProvider.SetIcon(ResourceItemImage, itemRequirement);
    }

    public void RefreshInventoryAmountText()
    {
        // Without a requirement there is nothing to compare with, so the labels stay as they are.
        if (_itemRequirement == null)
        {
            App.Log(LogKind.Error, "ResourceItemRequirementBubble must be called Init() first");
            return;
        }

        var held = _inventoryManager.GetValue(_itemRequirement.Type, _itemRequirement.SubType);
        HeldAmount.Write(held, ResourceItemInventoryAmountText, _itemRequirement.Value, ResourceItemAmountText);
        // Holding exactly the amount is enough: with 5 asked for, 5 held gives green and 4 gives
        // red.
        _textColorInfoProvider.SetTextColor(
            ResourceItemInventoryAmountText, held >= _itemRequirement.Value ? TextColorType.Green : TextColorType.Red);
    }

    public void RefreshInventoryWrapper(InventoryUpdatedSignal update)
    {
        if (_itemRequirement?.Type == update.Type && _itemRequirement.SubType == update.SubType) RefreshInventoryAmountText();
    }
}
