namespace BrindleCove.Game.Common.Live;

/// <summary>Greets whoever was away for long.</summary>
public interface IComebackManager : IService
{
    /// <summary>
    /// They were away so long that nobody should tell them how things ended meanwhile. What they have earned is paid all the same.
    /// </summary>
    bool IsIgnoreRewardPopups();
}
