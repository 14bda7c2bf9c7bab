using System.Globalization;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Economy.Levels.Popup;

/// <summary>Something that the new level opens: a building, goods, or more of something.</summary>
public sealed class LevelUpUnlockedItem : Component
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;

    // Set by the template.
    public Image Icon { get; set; } = null!;
    public Label AmountText { get; set; } = null!;
    public SceneObject NewIndicator { get; set; } = null!;

    public void Init(int resourceItemType)
    {
        _inventoryInfoProvider.SetIcon(Icon, resourceItemType);
        ShowAmount(null);
    }

    public void InitNewBuilding(string bundle, string spriteName)
    {
        _thumbnailProvider.SetSprite(Icon, bundle, spriteName);
        ShowAmount(null);
    }

    public void InitLimitItem(string bundle, string limitType, int amount)
    {
        _thumbnailProvider.SetSprite(Icon, bundle, limitType);
        ShowAmount(amount);
    }

    private void ShowAmount(int? amount)
    {
        AmountText.Text = string.Create(CultureInfo.InvariantCulture, $"+{amount}");
        AmountText.Object.SetActive(amount != null);
        NewIndicator.SetActive(amount == null);
    }
}
