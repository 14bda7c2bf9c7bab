/*
 * Turns energy spent on basic map items into season score by filling in the hooks of
 * BaseSpendGainListener. SetExpectedTypesData supplies the rate, CanAddToCounter decides which
 * transactions count, and GiveRewards books the points before any tween starts. The map item
 * travels in the info dictionaries under a single key, where FindItem looks it up for both the
 * check and the tweens.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.SpendGains;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Live.Season;

/// <summary>Energy spent on clearing brings points of the season. What is too little for one counts for the next.</summary>
public sealed class GoldPassSpendGainListener : BaseSpendGainListener
{
    [Inject] private readonly GoldPassManager _goldPassManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    private int _energyCounterLimit; // both are set by SetExpectedTypesData
    private int _rewardPerEnergyLimitComplete;

    /// <summary>
    /// Empty until SetExpectedTypesData replaces it, so no exchange type is expected before then.
    /// </summary>
    protected override IReadOnlyDictionary<ExchangeTypeTuple, SpendGainData> ExpectedTypesData { get; set; } =
        new Dictionary<ExchangeTypeTuple, SpendGainData>();
    protected override ExchangeTypeTuple RewardDataType => new(ExchangeType.Score, ScoreType.GoldPassEventScore);
    protected override int LogConstant => LogConstants.GOLD_PASS_SPEND_GAIN_REWARD;
    protected override string DataPrefix => "GoldPass";

    /// <summary>
    /// Zero until SetExpectedTypesData has run.
    /// </summary>
    public int EnergyForPoint => _energyCounterLimit;

    public override IReadOnlyList<IService?> GetDependencies() => [.. base.GetDependencies(), _goldPassManager, _configurationManager];

    protected override void SetExpectedTypesData()
    {
        _energyCounterLimit = _configurationManager.GetIntConfiguration("SpendGain.GoldPass.Energy.CounterLimit", 25);
        _rewardPerEnergyLimitComplete =
            _configurationManager.GetIntConfiguration("SpendGain.GoldPass.Energy.RewardAmountPerEnergyLimit", 1);
        // Built only after both settings are read, since the entry takes their values; with the
        // defaults it pairs a limit of 25 energy with a reward of 1.
        ExpectedTypesData = new Dictionary<ExchangeTypeTuple, SpendGainData>
        {
            [new(ExchangeType.Score, ScoreType.Energy)] = new(_energyCounterLimit, _rewardPerEnergyLimitComplete),
        };
    }

    /// <summary>
    /// Without a map item the chain yields null, and the comparison with true makes that a refusal.
    /// </summary>
    protected override bool CanAddToCounter(ExchangeTransactionSignal signal) =>
        _goldPassManager.IsEventActive() && FindItem(signal.ExchangeTransactionInfos)?.Definition.ItemType.IsBasicMapItem() == true;

    /// <summary>The points are the player's at once; only their pictures fly.</summary>
    protected override void GiveRewards(ExchangeData reward, IReadOnlyDictionary<string, object?>? spendGainInfos)
    {
        // A failed exchange shows no tween, so the player never sees points they did not get.
        if (_exchangeManagerWrapper.ProcessAtomic(reward, LogConstant)) CreateTween(reward, spendGainInfos);
    }

    private void CreateTween(ExchangeData reward, IReadOnlyDictionary<string, object?>? spendGainInfos)
    {
        // The points are already booked here, so a missing item costs only the animation.
        if (FindItem(spendGainInfos) is not { } item) return;
        var place = item.GetRectCenterWorldPosition();
        _tweenManager.CreateRewardTweenFromWorldPosition<MapItemRewardTween>(place, new(reward.Clone()), maxTweenCount: 1);
        _tweenManager.CreateNonOverlappingSpendTweenFromWorldPosition<BonusRewardFloatingExchangeTween>(place, new(reward.Clone()));
    }

    /// <summary>
    /// A null dictionary, a missing key and a value of another type all give null.
    /// </summary>
    private static MapItem? FindItem(IReadOnlyDictionary<string, object?>? infos) =>
        infos?.GetValueOrDefault(SpendGainInfoConstants.MAP_ITEM) as MapItem;
}
