/*
 * Answers each buff lookup with null and ignores requests to add one, so a caller that looks up a
 * buff must be ready to find none.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Live.Winds;

namespace BrindleCove.Tools.Designer.Idle.Live;

/// <summary>No wind helps.</summary>
public sealed class MapDesignerBuffExchangeManager : IdleManager, IBuffExchangeManager
{
    public void OnExchangeBuffAdded(ExchangeBuffAddedSignal signal) { }
    public void AddExchangeBuff(ExchangeData exchangeData) { }
    /// <summary>
    /// The image stays as it is and the callback is not invoked, so no step may depend on it.
    /// </summary>
    public void SetThumbnailSprite(Image image, ExchangeData exchangeData, Action<bool>? callback = null) { }
    public BuffInfo? GetBuffInfo(int buffKey) => null;
    public int? FindKey(BuffInfo info) => null;
}
