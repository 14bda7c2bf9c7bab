namespace BrindleCove.Game.Common.Moments;

/// <summary>One scripted lesson. No other runs beside it.</summary>
public abstract class TutorialStep
{
    /// <summary>Its time has come.</summary>
    public abstract bool CanActivate();

    /// <summary>Holds cutscenes back.</summary>
    public abstract void LockCutscene();
    public abstract void UnlockCutscene();

    /// <param name="onComplete">To be called once, when the player has done what was asked.</param>
    public abstract void OnStartTutorial(Action onComplete);

    /// <summary>The quests it belongs to.</summary>
    public abstract IReadOnlyList<int> GetRelatedQuestIds();

    /// <summary>Its quest enters the list as any other. The lesson waits until nothing has gone on for a while.</summary>
    public virtual bool ComesWhenQuiet => false;

    /// <summary>Takes everything back that the lesson has changed.</summary>
    public abstract void OnReset();

    public void StartTutorial(Action onComplete)
    {
        LockCutscene();
        OnStartTutorial(onComplete);
    }

    public void Reset()
    {
        UnlockCutscene();
        OnReset();
    }
}
