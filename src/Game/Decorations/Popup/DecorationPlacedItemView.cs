using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Decorations.Items;

namespace BrindleCove.Game.Decorations.Popup;

/// <summary>The card of what stands on the slot. It is empty while nothing does.</summary>
public sealed class DecorationPlacedItemView : Component
{
    [Inject] private readonly DecorationItemIconProvider _iconProvider = null!;

    public Image Bg { get; set; } = null!; // all of these are set by the template
    public Image Icon { get; set; } = null!;
    public VelButton Button { get; set; } = null!;

    public void Show(DecorationItemViewData? item, bool isSelected)
    {
        Bg.Sprite = Pictures.Ui(isSelected ? "card-chosen" : "card");
        Icon.Object.SetActive(item != null);
        Button.Interactable = item != null;
        if (item != null) _iconProvider.SetAndCacheIcon(Icon, item.DecorationItemInfo.ThumbnailName);
    }
}
