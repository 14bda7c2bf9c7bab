namespace BrindleCove.Game.Gifts;

/// <summary>Welcomes those who were away for long.</summary>
public interface IComebackManager : IService
{
    /// <summary>So long away that the results of old events would only confuse.</summary>
    bool IsIgnoreRewardPopups();
    void AskForComebackReward();
}
