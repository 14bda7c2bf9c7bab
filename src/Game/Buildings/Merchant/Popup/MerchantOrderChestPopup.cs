using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buildings.Merchant.Popup;

/// <summary>Shows below the chest what may be in it. How much is a surprise.</summary>
public sealed class MerchantOrderChestPopup : Component
{
    private const float Seconds = 0.18f;

    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    // Set by the template.
    public VelButton CloseButton { get; set; } = null!;
    public Button Background { get; set; } = null!;
    public RectTransform MainRoot { get; set; } = null!;
    public IReadOnlyList<Image> Icons { get; set; } = [];

    public bool IsOpen => Object.ActiveSelf;

    public void Init(IReadOnlyList<ExchangeData> contents)
    {
        for (var i = 0; i < Icons.Count; i++)
        {
            Icons[i].Object.SetActive(i < contents.Count);
            if (i < contents.Count) _inventoryInfoProvider.SetIcon(Icons[i], contents[i]);
        }
    }

    public void Open()
    {
        Object.SetActive(true);
        MainRoot.LocalScale = Vector3.Zero;
        MainRoot.ScaleTo(1, Seconds).Eased(Ease.OutBack).On(MainRoot);
    }

    public void Close()
    {
        if (!IsOpen) return;
        Tween.Kill(MainRoot);
        Object.SetActive(false);
    }

    protected override void OnCreate()
    {
        CloseButton.Clicked.Add(Close);
        Background.Clicked.Add(Close);
    }
}
