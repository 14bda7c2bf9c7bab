namespace BrindleCove.Game.SeasonPass;

/// <summary>The season and its rewards.</summary>
public interface IGoldPassManager : IService
{
    bool IsEventActive();
}
