using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Inventory;

/// <summary>Knows how everything looks that can be given or taken.</summary>
public interface IInventoryInfoProvider
{
    void SetIcon(Image image, ExchangeData exchange);
}
