/*
 * Reports an inbox without messages: syncing starts and stops nothing, and the support list is
 * empty, not null.
 */
using BrindleCove.Game.Messages;

namespace BrindleCove.Game.StandIns;

/// <summary>No letters.</summary>
public sealed class EmptyInbox : StandIn<IMessageManager>, IMessageManager
{
    public void StartMessageSync() { }
    public void StopMessageSync() { }
    public IReadOnlyList<object> GetSupportMessages() => [];
}
