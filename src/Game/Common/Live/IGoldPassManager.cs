using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Common.Live;

/// <summary>The season and its rewards.</summary>
public interface IGoldPassManager : IService
{
    /// <summary>The player has the pass of this season.</summary>
    bool IsGoldPassActivated { get; }

    /// <summary>Of this season; 0: none runs.</summary>
    int CurrentGoldPassId { get; }

    bool IsEventActive();

    /// <summary>Seconds until the season ends.</summary>
    float GetRemainingTime();

    /// <summary>This season has an advantage of that name, be it a gift or of the pass.</summary>
    bool HasBuff(string buffName);

    /// <summary>Gives the pass of this season, to make up for a fault. Nothing happens if no season runs or the player has it.</summary>
    void CompensationActivateGoldPass();

    /// <summary>What sells the pass now. None if no season runs, or the player has it or wants no offers.</summary>
    Package? GetPassOnSale();

    /// <summary>Shows what the pass brings and what it costs, if it is on sale.</summary>
    /// <param name="logActionId">Who leads there: one of <see cref="LogConstants"/>.</param>
    void ShowOffer(int logActionId);
}
