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
    /// <summary>The lesson is over, or none comes on this visit. It may be told more than once.</summary>
    void OnTutorialComplete();
}
