namespace BrindleCove.Framework.Core.SceneObjects;

/// <summary>Waits for a number of frames, counted from its construction.</summary>
public sealed class WaitForFrame(int numberOfFrame) : CustomWait
{
    private readonly int waitFrame = Time.Frame + numberOfFrame;

    public override bool keepWaiting => waitFrame > Time.Frame;
}
