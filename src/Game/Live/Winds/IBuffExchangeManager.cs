using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Live.Winds;

/// <summary>Turns a reward of the type Buff into a buff that ends: its subtype says which one, its value for how many seconds.</summary>
public interface IBuffExchangeManager : IService
{
    void OnExchangeBuffAdded(ExchangeBuffAddedSignal signal);
    void AddExchangeBuff(ExchangeData exchangeData);

    /// <param name="image">Gets the picture.</param>
    /// <param name="exchangeData">Whose.</param>
    /// <param name="callback">Told whether there is one.</param>
    void SetThumbnailSprite(Image image, ExchangeData exchangeData, Action<bool>? callback = null);

    /// <summary>None for a subtype that nobody knows.</summary>
    BuffInfo? GetBuffInfo(int buffKey);

    /// <summary>The subtype that brings this buff; none if it can't be given.</summary>
    int? FindKey(BuffInfo info);
}
