/*
 * Reports that no tutorial is running, due or tied to a quest. The generic lookups return null for
 * whatever class is asked for, in line with the false from the activity checks.
 */
using BrindleCove.Game.Common.Tutorial;

namespace BrindleCove.Tools.Designer.Idle.Story;

/// <summary>Nobody learns anything.</summary>
public sealed class MapDesignerTutorialManager : IdleManager, ITutorialManager
{
    public void CheckTutorials() { }
    public bool IsTutorialActive<T>() => false;
    public bool IsAnyTutorialActive() => false;
    public bool IsAnyTutorialDue() => false;
    public T? GetActiveTutorial<T>() where T : class => null;
    public T? FindOpenLesson<T>() where T : class => null;
    public bool IsAnyTutorialStepRelatedToQuestId(int questId) => false;
    public bool IsIntroducedByLesson(int questId) => false;
}
