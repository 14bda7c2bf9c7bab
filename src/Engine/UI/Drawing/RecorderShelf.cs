using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>Keeps recorders for the next canvas that has changed: a new one costs more than many a recording.</summary>
internal sealed class RecorderShelf : EngineSystem
{
    private readonly Stack<TreeRecorder> _idle = new();

    /// <inheritdoc cref="TreeRecorder.RecordTree"/>
    public void Record(RectTransform root, (List<CanvasRecording.Part> Parts, List<DrawState> States) drawing, RecordingWatch watch, float ownScale, float rootScale)
    {
        if (!_idle.TryPop(out var recorder)) recorder = new();
        recorder.RecordTree(root, drawing, watch, ownScale, rootScale);
        _idle.Push(recorder); // after an error it stays away: nobody knows what is half done
    }

    public override void OnShutdown()
    {
        foreach (var recorder in _idle) recorder.Dispose();
    }
}
