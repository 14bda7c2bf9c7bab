using BrindleCove.Framework.Core.Lifecycle;

namespace BrindleCove.Game.Messages;

/// <summary>Letters from the server.</summary>
public interface IMessageManager : IService
{
    void StartMessageSync();
    void StopMessageSync();
}
