using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.MergeGame.Lesson;

/// <summary>Waits until a certain button is pressed. If it isn't there, nobody waits for it.</summary>
public abstract class ButtonStep(ITutorialPointer pointer, string buttonName) : ITutorialStep
{
    public bool IsComplete { get; private set; }

    public void Start() { }

    public void SetInfoPointer()
    {
        if (Scenes.Find(buttonName) is not { } place || place.GetBelow<MiniBaseButton>() is not { } button)
        {
            IsComplete = true;
            return;
        }

        InteractionManager.Instance.TriggerDeactivate();
        ClickManager.Instance.DisableAllButtonsExceptOne(button);
        pointer.PointAt(place);
        button.Clicked.Add(Complete);

        void Complete()
        {
            button.Clicked.Remove(Complete);
            IsComplete = true;
        }
    }
}

/// <summary>Take something out of the trunk.</summary>
public sealed class GeneratorStep(ITutorialPointer pointer) : ButtonStep(pointer, Button)
{
    /// <summary>The host's name for it, or for what holds it.</summary>
    public const string Button = "GeneratorBg";
}

/// <summary>Hand the first order over.</summary>
public sealed class CompleteOrderStep(ITutorialPointer pointer) : ButtonStep(pointer, Button)
{
    /// <summary>The host's name for it.</summary>
    public const string Button = "MergeOrderCompleteButton";
}

/// <summary>For lessons that end with a gift. It comes by itself, so nobody waits for it.</summary>
public sealed class GetRewardStep : ITutorialStep
{
    public bool IsComplete { get; private set; }

    public void Start() => IsComplete = true;
    public void SetInfoPointer() { }
}
