/*
 * Answers questions about map events as if none ran: the map name is null, and no quest is active
 * or completed.
 */
using BrindleCove.Game.Common.Live;

namespace BrindleCove.Game.Common.StandIns;

/// <summary>No event runs.</summary>
public sealed class NoMapEvents : StandIn<IMapEventManager>, IMapEventManager
{
    public string? GetCurrentEventMapName() => null;
    public bool IsQuestCompleted(int questId) => false;
    public bool IsQuestInActivatedState(int questId) => false;
}
