using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>Keeps recorders for the next canvas that has changed: a new one costs more than many a recording.</summary>
internal sealed class RecorderShelf : EngineSystem
{
    private readonly Stack<TreeRecorder> _idle = new();
    private int _count;

    /// <inheritdoc cref="TreeRecorder.RecordTree"/>
    /// <returns>The number of the recording; later ones have higher numbers.</returns>
    public int Record(RectTransform root, (List<CanvasRecording.Part> Parts, List<DrawState> States) drawing, RecordingWatch watch,
        float ownScale, float rootScale)
    {
        if (!_idle.TryPop(out var recorder)) recorder = new();
        recorder.RecordTree(root, drawing, watch, ownScale, rootScale);
        _idle.Push(recorder); // after an error it stays away: nobody knows what is half done
        return ++_count;
    }

    public override void OnShutdown()
    {
        foreach (var recorder in _idle) recorder.Dispose();
    }
}
