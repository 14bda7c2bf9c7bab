using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Popup;

/// <summary>Shows what is in an offer.</summary>
public abstract class OfferRewardsUILayout : Component
{
    [Inject] protected readonly InventoryInfoProvider Icons = null!;

    protected PackageAppData _packageAttributes = null!; // both are set by Init
    protected IReadOnlyList<ExchangeData> _packageExchanges = [];

    /// <summary>Called once, when the window opens.</summary>
    public void Init(PackageAppData packageAttributes, IReadOnlyList<ExchangeData> packageExchanges)
    {
        (_packageAttributes, _packageExchanges) = (packageAttributes, packageExchanges);
        ApplyLayout();
    }

    protected abstract void ApplyLayout();

    protected static void AddReward(RectTransform place, ExchangeData reward, Template<RewardUIElement> template) =>
        template.Create(place).Init(reward);

    /// <summary>Where many have to share the width, they shrink.</summary>
    protected static void Fit(RectTransform place, float width)
    {
        Layout.RebuildNow(place);
        place.LocalScale = new(Math.Min(1, width / place.Rect.Width));
    }
}
