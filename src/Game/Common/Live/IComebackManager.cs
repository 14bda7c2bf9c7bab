namespace BrindleCove.Game.Common.Live;

/// <summary>Greets whoever was away for long.</summary>
public interface IComebackManager : IService
{
    /// <summary>
    /// He was away so long that nobody should tell him how things ended meanwhile. What he has earned is paid all the same.
    /// </summary>
    bool IsIgnoreRewardPopups();
}
