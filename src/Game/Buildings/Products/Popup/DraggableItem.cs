using BrindleCove.Framework.Ui.Effects;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>Goods or a tool under the finger.</summary>
public sealed class DraggableItem : Component
{
    private const float Size = 128;

    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    public Image Icon { get; set; } = null!; // set by the template
    public RectTransform RectTransform => (RectTransform)Transform;
    public int ResourceItemType { get; private set; }

    /// <summary>With a picture that <see cref="Init"/> or <see cref="SetIcon"/> chooses.</summary>
    public static Template<DraggableItem> Template { get; } = new(nameof(DraggableItem), b => Make(b, null));

    /// <summary>A tool that always looks the same.</summary>
    public static Template<DraggableItem> TemplateWith(string icon) => new(nameof(DraggableItem), b => Make(b, Pictures.Icon(icon)));

    public void Init(int resourceItemType)
    {
        ResourceItemType = resourceItemType;
        _inventoryInfoProvider.SetIcon(Icon, resourceItemType);
    }

    public void SetIcon(Sprite? icon) => Icon.Sprite = icon;

    private static DraggableItem Make(Builder b, Sprite? picture)
    {
        // A canvas of its own: it moves in every frame, and nothing else is to be drawn anew for it.
        var item = b.New<Canvas>(nameof(DraggableItem)).Sized(Size, Size).Object.Add<DraggableItem>();
        item.Icon = b.Picture(item, picture, Size).Filling();
        item.Object.Add<GrayscaleChangerUI>().Image = item.Icon;
        return item;
    }
}
