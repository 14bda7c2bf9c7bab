/*
 * Turns rewards of type Buff into running buffs. The table read in PreloadAssets maps the subtype
 * of a reward to a BuffInfo; a signal for an added reward leads to AddExchangeBuff, which starts a
 * clock and adds the buff through IBuffManager. Pictures of such rewards come from the same table.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Live.Winds;

public sealed class BuffExchangeManager : Manager, IBuffExchangeManager, IExchangeLook
{
    [Inject] private readonly IBuffManager _buffManager = null!;

    private BuffInfoExchangeMapCollection _buffInfoCollection = new();

    public int Type => ExchangeType.Buff;

    public override IReadOnlyList<IService?> GetDependencies() => [_buffManager];

    public void OnExchangeBuffAdded(ExchangeBuffAddedSignal signal) => AddExchangeBuff(signal.ExchangeData);

    public void AddExchangeBuff(ExchangeData exchangeData)
    {
        // An unknown subtype has been logged by Find and grants nothing.
        if (Find(exchangeData) is not { } info) return;
        var granted = new BuffInfo(info.BuffName, info.BuffParameters, info.Value); // it gets a name of its own
        // The reward's value is the duration in seconds. The clock starts before the buff is
        // added, so whoever hears of the new buff can ask how long it lasts.
        _buffManager.StartTimerAndPreventDuplicate(granted, exchangeData.Value);
        _buffManager.AddBuff(granted);
    }

    public void SetThumbnailSprite(Image image, ExchangeData exchangeData, Action<bool>? callback = null)
    {
        if (Find(exchangeData) is { } info) _buffManager.SetThumbnailSprite(image, info, callback);
        else callback?.Invoke(false);
    }

    public BuffInfo? GetBuffInfo(int buffKey) => _buffInfoCollection.GetBuffInfoDictionary().GetValueOrDefault(buffKey);
    /// <summary>
    /// Compares the whole BuffInfo and takes the first equal entry, so a buff whose value differs
    /// from the table's has no key.
    /// </summary>
    public int? FindKey(BuffInfo info) => _buffInfoCollection.Buffs.Find(buff => buff.BuffInfo.Equals(info))?.BuffKey;

    bool IExchangeLook.TrySetIcon(Image image, ExchangeData exchange)
    {
        SetThumbnailSprite(image, exchange);
        return true;
    }

    protected override IEnumerator PreloadAssets() => ReadTable<BuffInfoExchangeMapCollection>(infos => _buffInfoCollection = infos);

    protected override IEnumerator InitializeManager()
    {
        Listen<ExchangeBuffAddedSignal>(OnExchangeBuffAdded);
        SetManagerReady();
        yield break;
    }

    private BuffInfo? Find(ExchangeData exchange)
    {
        var info = GetBuffInfo(exchange.SubType);
        if (info == null) App.Log(LogKind.Error, $"Buff exchange type not found: {exchange.SubType}");
        return info;
    }
}
