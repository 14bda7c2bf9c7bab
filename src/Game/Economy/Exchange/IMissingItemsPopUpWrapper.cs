using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Exchange;

/// <summary>Tells the player that something is missing, and offers it where it can be bought.</summary>
public interface IMissingItemsPopUpWrapper
{
    void Show(IReadOnlyList<ExchangeData> requirements);
}
