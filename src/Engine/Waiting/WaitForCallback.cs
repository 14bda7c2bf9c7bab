namespace BrindleCove.Engine.Waiting;

/// <summary>Begins something at once, and waits until it says that it is done.</summary>
public sealed class WaitForCallback : CustomWait
{
    private bool _done;

    public WaitForCallback(Action<Action> begin) => begin(() => _done = true);

    public override bool keepWaiting => !_done;
}
