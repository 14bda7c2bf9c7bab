namespace BrindleCove.MergeGame.Lesson;

/// <summary>One thing that the lesson shows and waits for.</summary>
public interface ITutorialStep
{
    bool IsComplete { get; }
    void Start();

    /// <summary>Points at what is to be done.</summary>
    void SetInfoPointer();
}

public interface ITutorialSubscriber
{
    void OnTutorialComplete();
}
