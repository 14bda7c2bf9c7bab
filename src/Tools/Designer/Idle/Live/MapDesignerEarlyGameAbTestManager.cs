/*
 * Puts everybody in the default group: the tutorial is the default one, the group key agrees with
 * that, and both quest lists are empty, in line with the checks that tie no quest to either path.
 */
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Tutorial;

namespace BrindleCove.Tools.Designer.Idle.Live;

/// <summary>Everybody takes the usual opening.</summary>
public sealed class MapDesignerEarlyGameAbTestManager : IdleManager, IEarlyGameAbTestManager
{
    public bool IsDefaultTutorial() => true;
    public string GetGroupKey() => OpeningPaths.DefaultGroup;
    public IReadOnlyList<int> GetDefaultQuests() => [];
    public IReadOnlyList<int> GetAlternativeQuests() => [];
    public void RemoveAbTestMapItems(string mapIndex) { }
    public bool IsABRelatedQuest(int questId) => false;
    public bool IsOppositeQuestline(int questId) => false;
}
