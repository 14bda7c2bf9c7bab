using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buildings.Merchant.Popup;

/// <summary>Shows below the chest what may be in it. How much is a surprise.</summary>
public sealed class MerchantOrderChestPopup : Component
{
    private const float Seconds = 0.18f;

    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    // Set by the template.
    public VelButton CloseButton { get; set; } = null!;

    /// <summary>A touch elsewhere in the market closes the panel. On these buttons it doesn't: they close it themselves.</summary>
    public IReadOnlyList<Component> Openers { get; set; } = [];
    public RectTransform MainRoot { get; set; } = null!;
    public Component Window { get; set; } = null!;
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
        _tooltip.MakeRoom();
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

    protected override void OnCreate() => CloseButton.Clicked.Add(Close);

    protected override void OnUpdate()
    {
        if (InputHelper.NewTouch is { } touch) CloseIfBeside(touch.Position);
    }

    /// <summary>A touch elsewhere in the window closes it, and does all the same what it is meant for.</summary>
    private void CloseIfBeside(Vector2 place)
    {
        if (EventSystem.TopUiAt(place)?.Transform is { } touched && touched.IsWithin(Window.Transform)
            && !touched.IsWithin(Transform) && !Openers.Any(opener => touched.IsWithin(opener.Transform))) Close();
    }
}
