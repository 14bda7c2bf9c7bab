using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Economy.SpendGains;

/// <summary>
/// Base of a feature's service that rewards spending, such as a point for every 25 energy. The feature says what counts and
/// pays the reward; the counters are kept here and outlive the game.
/// </summary>
public abstract class BaseSpendGainListener : Manager
{
    private const string SPEND_GAIN_DATA_SEPARATOR = "_";

    [Inject] private readonly SpendGainManager _spendGainManager = null!;

    /// <summary>What is counted.</summary>
    protected abstract IReadOnlyDictionary<ExchangeTypeTuple, SpendGainData> ExpectedTypesData { get; set; }

    protected abstract ExchangeTypeTuple RewardDataType { get; }

    /// <summary>Why the reward is given, for the log.</summary>
    protected abstract int LogConstant { get; }

    /// <summary>Tells the counters of this feature from those of others. Saves know it.</summary>
    protected abstract string DataPrefix { get; }

    protected override bool IsUseAssetLoader => false;

    /// <summary>A feature that waits for more adds it to these.</summary>
    public override IReadOnlyList<IService?> GetDependencies() => [_spendGainManager];

    /// <summary>Fills <see cref="ExpectedTypesData"/>; runs once everything it depends on is ready.</summary>
    protected abstract void SetExpectedTypesData();

    /// <param name="spendGainInfos">What the transaction said about itself: see <see cref="SpendGainInfoConstants"/>.</param>
    protected abstract void GiveRewards(ExchangeData reward, IReadOnlyDictionary<string, object?>? spendGainInfos);

    /// <summary>Whether a transaction counts at all.</summary>
    protected virtual bool CanAddToCounter(ExchangeTransactionSignal signal) => true;

    protected virtual ExchangeData GetReward(ExchangeTypeTuple tuple, int cycles) =>
        new(RewardDataType.Type, RewardDataType.SubType, cycles * ExpectedTypesData[tuple].RewardPerLimitComplete);

    protected bool IsExchangeRelated(ExchangeData exchange) => ExpectedTypesData.ContainsKey(new(exchange));

    protected int GetExpectedTypeCounterLimit(ExchangeData exchange) => ExpectedTypesData[new(exchange)].CounterLimit;

    protected override IEnumerator InitializeManager()
    {
        SetExpectedTypesData();
        Listen<ExchangeTransactionSignal>(OnSpendGainReceived);
        SetManagerReady();
        yield break;
    }

    /// <summary>Only the spending at the head of a transaction counts: the first other entry ends it.</summary>
    protected void OnSpendGainReceived(ExchangeTransactionSignal signal)
    {
        if (!CanAddToCounter(signal)) return;
        foreach (var spent in signal.ExchangeDatas.TakeWhile(exchange => IsExchangeRelated(exchange) && exchange.Value < 0))
            AddToCounter(spent, signal.ExchangeTransactionInfos);
    }

    protected void AddToCounter(ExchangeData exchange, IReadOnlyDictionary<string, object?>? spendGainInfos)
    {
        var key = DataPrefix + SPEND_GAIN_DATA_SEPARATOR + ExchangeKeyGenerator.Generate(exchange);
        var cycles = _spendGainManager.AddAndGetCompleteCount(key, Math.Abs(exchange.Value), GetExpectedTypeCounterLimit(exchange));
        if (cycles > 0) GiveRewards(GetReward(new(exchange), cycles), spendGainInfos);
    }
}
