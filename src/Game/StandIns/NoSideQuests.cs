/*
 * Sets up no side quests for a map and leaves their activation status untouched.
 */
using BrindleCove.Game.Quests.Side;

namespace BrindleCove.Game.StandIns;

/// <summary>Maps have no small tasks.</summary>
public sealed class NoSideQuests : StandIn<IMapSideQuestManager>, IMapSideQuestManager
{
    public void InitMapQuests(string mapIndex) { }
    public void FixMapSideQuestActivationStatusOfMaps() { }
}
