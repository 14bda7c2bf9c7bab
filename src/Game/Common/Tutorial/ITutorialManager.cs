namespace BrindleCove.Game.Common.Tutorial;

/// <summary>The scripted lessons of the first hours.</summary>
public interface ITutorialManager : IService
{
    /// <summary>The key of what is said of anything that must wait for a lesson.</summary>
    const string ThisFirst = "tutorial.first";

    /// <summary>Starts the next lesson whose time has come.</summary>
    void CheckTutorials();
    bool IsTutorialActive<T>();
    bool IsAnyTutorialActive();

    /// <summary>The time of one has come, but it may still have to wait for what is on the screen.</summary>
    bool IsAnyTutorialDue();

    /// <exception cref="InvalidCastException">Another lesson runs.</exception>
    T? GetActiveTutorial<T>() where T : class;

    /// <summary>
    /// The lesson of that kind whose quest is open. It may have begun or not, or the player may have left it for a while: what it promises
    /// holds.
    /// </summary>
    T? FindOpenLesson<T>() where T : class;
    bool IsAnyTutorialStepRelatedToQuestId(int questId);

    /// <summary>The quest needs no card: its lesson says what it is about.</summary>
    bool IsIntroducedByLesson(int questId);
}
