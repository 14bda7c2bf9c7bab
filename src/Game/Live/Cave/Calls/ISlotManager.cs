using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Live.Cave.Calls;

/// <summary>The cave that answers: one token, one call.</summary>
public interface ISlotManager : IService
{
    /// <summary>How loudly the player has called since its window opened. Quests don't count by it.</summary>
    int SpinAmountInCurrentSession { get; }

    /// <summary>Switched on, and the player has the level.</summary>
    bool IsSlotAvailable();
    bool IsSlotAvailableOnRemote();
    bool IsSlotLevelAvailable();
    int GetUnlockLevel();

    /// <summary>For the makers: on until the game ends.</summary>
    void SetSlotActiveOnRemote();

    /// <summary>The symbols for the player's level; none: nobody of this level may call.</summary>
    IReadOnlyList<SlotRewardInfo>? GetRewardInfoPool();

    /// <summary>What one would hear now. Nothing is paid or given.</summary>
    IReadOnlyList<SlotRewardInfo>? DecideSlotRewards();

    /// <summary>What these symbols bring, with the token of the song.</summary>
    List<ExchangeData> GetFinalRewards(IReadOnlyList<SlotRewardInfo> rewardInfos, int multiplier);

    /// <summary>These open the cards.</summary>
    bool IsHeistReward(IReadOnlyList<ExchangeData> rewards);

    /// <summary>For the second and third of a kind; see <see cref="SlotDraw"/>.</summary>
    SlotDraw Chances { get; }

    int GetTokens();
    bool IsTokensAvailable(int tokenMultiplier);

    /// <summary>
    /// Takes the tokens, draws and books what comes back, all in one call: whoever ends the game afterwards has called once and got
    /// everything once, and their quests know of it. None, and nothing was taken, if they can't call.
    /// </summary>
    SlotCall? TryCall(int tokenMultiplier);

    /// <summary>Books what a call brings. None: it opens the cards instead.</summary>
    IReadOnlyList<PromisedReward>? TryGiveRewards(IReadOnlyList<ExchangeData> allRewards);

    /// <summary>Lets what a call brought fly to its counters.</summary>
    void CreateRewardTweens(IReadOnlyList<PromisedReward> rewards, Vector3 position);

    /// <summary>Only shows an amount, which rises beside this place on the screen, each time at another height.</summary>
    void CreateFloatingExchangeTween(ExchangeData reward, Vector3 position, float positionXValue);

    /// <summary>Opens the cards.</summary>
    void StartHeist(int rewardMultiplier);

    /// <summary>The cards that a call has opened are over, won or left.</summary>
    void EndHeist();

    /// <summary>
    /// How loud the call was whose cards were torn from the player, as by the end of the game; 0 for none. The caller opens them again.
    /// </summary>
    int TakeWaitingHeist();

    /// <summary>Counts on; <see cref="TryCall"/> does so itself.</summary>
    void IncreaseSpinAmount(int spinAmount);
    void ResetSpinAmount();

    /// <summary>For designers: so many calls on trial. Nothing is spent or given.</summary>
    List<SlotOrderAnalyzeModel> GenerateBulkOrders(int count);
}
