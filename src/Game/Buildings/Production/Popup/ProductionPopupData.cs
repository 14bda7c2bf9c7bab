using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Production.Popup;

/// <param name="mapItem">The workshop.</param>
public sealed class ProductionPopupData(MapItem mapItem) : PopupData(nameof(ProductionPopup))
{
    public MapItem MapItem { get; } = mapItem;
}

/// <summary>Offers to end for gems what takes time.</summary>
/// <param name="deed">What it costs, and what it does.</param>
/// <param name="isSourceActive">Whoever asks is still there.</param>
public sealed class GemAccelerationPopupData(GemDeed deed, Func<bool> isSourceActive) : PopupData(nameof(GemAccelerationPopup))
{
    public GemDeed Deed { get; } = deed;
    public bool IsSourceActive() => isSourceActive();
}

/// <param name="Product">What is being made.</param>
/// <param name="Amount">How many.</param>
/// <param name="Whole">Seconds from beginning to end.</param>
/// <param name="Remaining">Seconds that are left.</param>
/// <param name="IsPending">It isn't done yet.</param>
/// <param name="Price">In gems, before any discount.</param>
/// <param name="Finish">The player agrees to pay so many. False if it is done already, or they have too few.</param>
public sealed record GemDeed(
    int Product, int Amount, Func<float> Whole, Func<float> Remaining, Func<bool> IsPending, Func<int> Price, Func<int, bool> Finish)
    : Growth(Whole, Remaining, Price);
