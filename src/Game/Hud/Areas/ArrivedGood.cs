using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Storage;

namespace BrindleCove.Game.Hud.Areas;

/// <summary>
/// Wood, stone and whatever else takes no room leave the number of the storage as it is. So its counter says for a moment how many of them
/// the player has now, and fades with that where it fades.
/// </summary>
public sealed class ArrivedGood : Component
{
    private const float StaysSeconds = 3;

    [Inject] private readonly IInventoryCapacityBoundChecker _boundChecker = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private double _leavesAt;

    public QuietCounter Counter { get; set; } = null!; // all of these are set by the scene
    public Image Picture { get; set; } = null!;
    public Label Count { get; set; } = null!;

    /// <summary>What says how full the storage is, and makes way meanwhile.</summary>
    public IReadOnlyList<Graphic> Room { get; set; } = [];

    public void Tell(ExchangeData good)
    {
        var takesRoom = _boundChecker.IsCapacityBoundExchange(good.Type, good.SubType);
        Show(!takesRoom);
        if (takesRoom) return;
        _inventoryInfoProvider.SetIcon(Picture, good);
        Count.Text = _localizationManager.GetLocalizedNumber(_inventoryManager.GetValue(good.Type, good.SubType));
        _leavesAt = Time.UnscaledNow + StaysSeconds;
    }

    protected override void OnUpdate()
    {
        if (Picture.Enabled && Time.UnscaledNow >= _leavesAt && !Counter.IsLeaving) Show(false);
    }

    private void Show(bool isShown)
    {
        (Picture.Enabled, Count.Enabled) = (isShown, isShown);
        foreach (var part in Room) part.Enabled = !isShown;
    }
}
