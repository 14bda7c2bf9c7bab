/*
 * Runs the calls of the cave, from the check of level and remote switch to the booking of what
 * comes back. TryCall draws, spends, counts and books in one go, so the caller has only to show
 * the result. If the heist token is among the rewards, nothing is paid; vault tokens are promised
 * instead, until EndHeist breaks the promise or TakeWaitingHeist turns it into a new one.
 * InitializeManager reads the settings on which all this rests, so it has to run before the first
 * call.
 */
using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Live.Cave.Cards;

namespace BrindleCove.Game.Live.Cave.Calls;

public sealed class SlotManager : Manager, ISlotManager
{
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly SlotInfoManager _slotInfoManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly KeptDoors _keptDoors = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly ISlotRewardManager _slotRewardManager = null!;
    [Inject] private readonly CascadeManager _cascadeManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>
    /// The vault tokens of the cards that lie open; null while nothing is promised.
    /// </summary>
    private PromisedReward? _promisedHeist;
    private int _heistTokenSubtype;
    private bool _slotAvailableOnRemote;

    /// <summary>
    /// Factors of 1 leave the weights as they are, until InitializeManager reads the settings.
    /// </summary>
    public SlotDraw Chances { get; private set; } = new(1, 1);
    public int SpinAmountInCurrentSession { get; private set; }

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_configurationManager, _slotInfoManager, _levelManager, _keptDoors, _remoteConfig];

    public bool IsSlotAvailable() => IsSlotAvailableOnRemote() && IsSlotLevelAvailable();
    public bool IsSlotAvailableOnRemote() => _slotAvailableOnRemote;
    public bool IsSlotLevelAvailable() => _keptDoors.IsOpen(LiveDoor.Cave, GetUnlockLevel());
    public int GetUnlockLevel() => _configurationManager.GetIntConfiguration(SlotConstants.SLOT_BUILDING_UNLOCK_LEVEL_KEY, 18);
    public void SetSlotActiveOnRemote() => _slotAvailableOnRemote = true;

    public IReadOnlyList<SlotRewardInfo>? GetRewardInfoPool() => _slotInfoManager.GetSlotRewardInfos(_levelManager.GetLevel());
    /// <summary>
    /// None in two cases: the level has no pool, or the draw finds nothing in it.
    /// </summary>
    public IReadOnlyList<SlotRewardInfo>? DecideSlotRewards() => GetRewardInfoPool() is { } pool ? Chances.Draw(pool) : null;

    public List<ExchangeData> GetFinalRewards(IReadOnlyList<SlotRewardInfo> rewardInfos, int multiplier) =>
        _slotRewardManager.GetFinalRewards(rewardInfos, multiplier);

    /// <summary>
    /// One such reward among several is enough, and only its subtype is compared.
    /// </summary>
    public bool IsHeistReward(IReadOnlyList<ExchangeData> rewards) => rewards.Any(reward => reward.SubType == _heistTokenSubtype);

    public int GetTokens() => _inventoryManager.GetValue(ExchangeType.Score, ScoreType.SlotToken);
    public bool IsTokensAvailable(int tokenMultiplier) => GetTokens() >= tokenMultiplier;

    public SlotCall? TryCall(int tokenMultiplier)
    {
        // Draws before it spends, so a level without a pool costs no token. Amounts below 1 are
        // turned away first: spending books the negated amount, so -2 would add 2 tokens.
        if (tokenMultiplier < 1 || !IsTokensAvailable(tokenMultiplier) || DecideSlotRewards() is not { } picks) return null;
        // Nothing is counted, reported or booked until the spending has succeeded.
        if (!SpendToken(tokenMultiplier)) return null;
        IncreaseSpinAmount(tokenMultiplier);
        // Quests advance by the loudness: a call with 3 tokens counts as 3.
        _taskNotifyService.NotifyProgress(TaskType.PlaySlot, new KeyValueParameters(), tokenMultiplier, QuestNotifyStrategy.Adding);
        var rewards = GetFinalRewards(picks, tokenMultiplier);
        // Taken out before the booking, so that the gifts don't contain it. It is booked below,
        // and only if no cards open.
        var token = _cascadeManager.ExtractCascadeRewardFromList(rewards, CascadeFeatureConstants.CASCADE_SLOT_FEATURE);
        if (TryGiveRewards(rewards) is not { } gifts) // the cards take the place of all else, also of the token of the song
        {
            PromiseHeist(tokenMultiplier);
            return new(picks, PromisedReward.Kept(rewards), tokenMultiplier, IsHeist: true);
        }

        if (token != null) SubmitCascadeRewards(token);
        return new(picks, gifts, tokenMultiplier, IsHeist: false);
    }

    public IReadOnlyList<PromisedReward>? TryGiveRewards(IReadOnlyList<ExchangeData> allRewards) => IsHeistReward(allRewards)
        ? null
        : _exchangeManagerWrapper.HandleConditionalExchange(allRewards, LogConstants.SLOT_REWARD_EARNED);

    public void CreateRewardTweens(IReadOnlyList<PromisedReward> rewards, Vector3 position) => _flyingRewards.FlyAndSave(rewards, position);

    /// <summary>
    /// The height varies by up to 15 percent: a Y of 400 becomes something from 340 to 460.
    /// </summary>
    public void CreateFloatingExchangeTween(ExchangeData reward, Vector3 position, float positionXValue) =>
        _tweenManager.CreateSpendTweenToTarget<SlotFloatingExchangeTween>(
            new(position.X + positionXValue, position.Y * Chance.Looks.Next(0.85f, 1.15f), position.Z), new(reward.Clone()));

    public void StartHeist(int rewardMultiplier) => _signalBus.Fire(new HeistStartSignal(HeistType.Default, rewardMultiplier));

    /// <summary>
    /// Breaking the promise keeps its vault tokens from reaching the player once the cards are
    /// over. Without a promise it does nothing, so it may run twice, by the signal of matched cards
    /// and by a direct call.
    /// </summary>
    public void EndHeist()
    {
        _promisedHeist?.Break();
        _promisedHeist = null;
    }

    /// <summary>
    /// Turns vault tokens left in the inventory back into a promise. After a torn call of loudness
    /// 3 the player holds 3: they are spent, promised anew and returned as 3. If none are held or
    /// the spending fails, it returns 0 and no new promise is made.
    /// </summary>
    public int TakeWaitingHeist()
    {
        // Comes before the inventory is read, so that tokens still promised are counted as well.
        _promisedHeist?.Keep(); // their window was closed by somebody else
        var waiting = _inventoryManager.GetValue(ExchangeType.ResourceItem, _heistTokenSubtype);
        if (waiting < 1 || !_exchangeManagerWrapper.ProcessAtomic(
            new ExchangeData(ExchangeType.ResourceItem, _heistTokenSubtype, -waiting), LogConstants.SLOT_TOKEN_SPEND)) return 0;
        // Promised again, so that these cards also survive another end of the game.
        PromiseHeist(waiting);
        return waiting;
    }

    public void IncreaseSpinAmount(int spinAmount) => SpinAmountInCurrentSession += spinAmount;
    public void ResetSpinAmount() => SpinAmountInCurrentSession = 0;

    /// <summary>
    /// Draws that give nothing are left out, so the list can be shorter than count. Rewards are
    /// worked out for a loudness of 1.
    /// </summary>
    public List<SlotOrderAnalyzeModel> GenerateBulkOrders(int count) =>
        [.. Enumerable.Range(0, count).Select(_ => DecideSlotRewards()).OfType<IReadOnlyList<SlotRewardInfo>>()
            .Select(picks => new SlotOrderAnalyzeModel([.. picks.Select(pick => pick.Reward)], GetFinalRewards(picks, 1)))];

    protected override IEnumerator InitializeManager()
    {
        _heistTokenSubtype = _configurationManager.GetIntConfiguration("Slot.Heist.Token.Subtype", GoodsIds.VaultToken);
        Chances = new(
            _configurationManager.GetFloatConfiguration("Slot.Second.Pick.Multiplier", 1),
            _configurationManager.GetFloatConfiguration("Slot.Third.Pick.Multiplier", 1));
        // Without a remote value the cave stays shut.
        _slotAvailableOnRemote = _remoteConfig.GetBool(SlotConstants.SLOT_REMOTE_LOCK_KEY, false);
        // Matched cards end the promise without a call from outside.
        Listen<HeistCardsMatchedSignal>(EndHeist);
        SetManagerReady();
        yield break;
    }

    private bool SpendToken(int tokenMultiplier) => _exchangeManagerWrapper.ProcessAtomic(
        new ExchangeData(ExchangeType.Score, ScoreType.SlotToken, -tokenMultiplier), LogConstants.SLOT_TOKEN_SPEND);

    /// <summary>
    /// While the cards lie open their vault tokens are promised: if the game ends, the player finds them at the next start.
    /// </summary>
    private void PromiseHeist(int multiplier) => _promisedHeist = _exchangeManagerWrapper.Commit(
        new ExchangeData(ExchangeType.ResourceItem, _heistTokenSubtype, multiplier), LogConstants.SLOT_REWARD_EARNED);

    /// <summary>The song counts on when its token arrives; nobody keeps the token itself.</summary>
    private void SubmitCascadeRewards(ExchangeData token)
    {
        // Booked first, so that the song counts it, and only then cleared from the inventory.
        _exchangeManagerWrapper.ProcessAtomic(token, LogConstants.SLOT_REWARD_EARNED);
        ClearCascadeRewardsForBoundary(token);
    }

    private void ClearCascadeRewardsForBoundary(ExchangeData token)
    {
        // Takes away the whole amount held, not just this token: with 5 held after booking 2, all
        // 5 go.
        var held = _inventoryManager.GetValue(token.Type, token.SubType);
        if (held > 0)
            _exchangeManagerWrapper.ProcessAtomic(new ExchangeData(token.Type, token.SubType, -held), LogConstants.SLOT_REWARD_EARNED);
    }
}
