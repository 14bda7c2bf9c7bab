/*
 * Brings cave tokens to players who spend energy. SetExpectedTypesData reads the numbers from the
 * configuration and tells the base listener what to count; CanAddToCounter allows counting only
 * while the cave's door is open, GetReward adds the event bonus, and GiveRewards books the tokens
 * and shows them. The numbers are 0 until SetExpectedTypesData has run, so it has to come before
 * the level check, the rewards and the texts that use them.
 */
using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.SpendGains;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Live.Cave.Tokens;

/// <summary>Whoever spends energy, wherever it is, finds tokens for the cave.</summary>
public sealed class SlotSpendGainListener : BaseSpendGainListener
{
    internal const string LevelKey = "SpendGain.Slot.Level.Requirement";

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly KeptDoors _keptDoors = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    private int _levelRequirement;
    private int _energyCounterLimit;
    private int _rewardPerEnergyLimitComplete;
    private int _eventBonus;

    /// <summary>So much spent brings tokens once: for the texts that say so.</summary>
    public string[] EnergyInText => ["energy", _energyCounterLimit.ToString(CultureInfo.InvariantCulture)];

    /// <summary>
    /// Empty at first, so no type is expected until SetExpectedTypesData replaces it.
    /// </summary>
    protected override IReadOnlyDictionary<ExchangeTypeTuple, SpendGainData> ExpectedTypesData { get; set; } =
        new Dictionary<ExchangeTypeTuple, SpendGainData>();
    protected override ExchangeTypeTuple RewardDataType => new(ExchangeType.Score, ScoreType.SlotToken);
    protected override int LogConstant => LogConstants.SPEND_GAIN_SLOT_REWARD;
    protected override string DataPrefix => "Slot";

    /// <summary>
    /// Added to the base's own dependencies, not put in their place: the overrides here read from
    /// these three.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() =>
        [.. base.GetDependencies(), _configurationManager, _keptDoors, _mapLoadManager];

    /// <summary>
    /// The signal itself plays no part: only the door and the required level decide.
    /// </summary>
    protected override bool CanAddToCounter(ExchangeTransactionSignal signal) => _keptDoors.IsOpen(LiveDoor.Cave, _levelRequirement);

    protected override void SetExpectedTypesData()
    {
        _levelRequirement = _configurationManager.GetIntConfiguration(LevelKey, 8);
        _energyCounterLimit = _configurationManager.GetIntConfiguration("SpendGain.Slot.Limit", 10);
        _rewardPerEnergyLimitComplete = _configurationManager.GetIntConfiguration("SpendGain.Slot.RewardCount", 10);
        _eventBonus = _configurationManager.GetIntConfiguration("SpendGain.Slot.Event.Bonus.RewardCount", 0);
        // Built from the values just read, so the table and EnergyInText go by the same limit.
        ExpectedTypesData = new Dictionary<ExchangeTypeTuple, SpendGainData>
        {
            [new(ExchangeType.Score, ScoreType.Energy)] = new(_energyCounterLimit, _rewardPerEnergyLimitComplete),
        };
    }

    protected override ExchangeData GetReward(ExchangeTypeTuple tuple, int cycles)
    {
        var reward = base.GetReward(tuple, cycles);
        // Added once for each call, not for each cycle: if the base gives 20 for two cycles, a
        // bonus of 5 makes it 25, not 30.
        if (IsOnEventMap) reward.Value += _eventBonus;
        return reward;
    }

    protected override void GiveRewards(ExchangeData reward, IReadOnlyDictionary<string, object?>? spendGainInfos)
    {
        // Booking comes first; if it is refused, no tween may promise tokens.
        if (!_exchangeManagerWrapper.ProcessAtomic(reward, LogConstant)) return;
        // The bonus is already part of the reward. This only decides whether the extra tween is
        // shown.
        var isBonus = IsOnEventMap && _eventBonus != 0;
        // Tokens fly from the item on which the energy was spent. Without infos, without an item
        // among them, or with one that is no longer valid, they start from the middle of the
        // screen below.
        if (spendGainInfos?.GetValueOrDefault(SpendGainInfoConstants.MAP_ITEM) is MapItem item && item.IsValidObj())
        {
            var place = item.GetRectCenterWorldPosition();
            if (isBonus)
            {
                // Gets a clone, so that the two tweens don't share one reward object, and makes no
                // sound of its own.
                _tweenManager.CreateNonOverlappingSpendTweenFromWorldPosition<BonusRewardFloatingExchangeTween>(
                    place, new BaseExchangeTweenData(reward.Clone()), playSound: false);
            }

            _tweenManager.CreateRewardTweenFromWorldPosition<UIRewardTween>(place, new(reward));
            return;
        }

        // Half the screen each way: 1920 by 1080 gives 960 and 540. Dividing by 2f keeps the half
        // of an odd size.
        var middle = new Vector3(Screen.Size.X / 2f, Screen.Size.Y / 2f, 0);
        if (isBonus)
            _tweenManager.CreateSpendTweenToTarget<BonusRewardFloatingExchangeTween>(middle, new(reward.Clone()), playSound: false);
        _tweenManager.CreateRewardTweenToTarget<UIRewardTween>(middle, new(reward));
    }

    /// <summary>
    /// Also false while no map is active.
    /// </summary>
    private bool IsOnEventMap => _mapLoadManager.GetActiveMap() is { IsEventMap: true };
}
