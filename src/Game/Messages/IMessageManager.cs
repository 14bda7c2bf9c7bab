namespace BrindleCove.Game.Messages;

/// <summary>Letters from the server.</summary>
public interface IMessageManager : IService
{
    void StartMessageSync();
    void StopMessageSync();

    /// <summary>What the people who help players wrote to this one, but for what he deleted.</summary>
    IReadOnlyList<object> GetSupportMessages();
}
