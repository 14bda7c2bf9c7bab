/*
 * Advances each added emitter by the frame's time, once per animation step, and drops it when
 * Advance answers false; only another Add sets it going again.
 */
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>Moves the particles of all emitters that play, after the clips of the same step.</summary>
internal sealed class ParticleRunner : EngineSystem
{
    private readonly List<ParticleEmitter> _playing = [];

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Animation];
    public override int Order => 100;

    public void Add(ParticleEmitter emitter)
    {
        // Listed twice, an emitter would advance twice per step.
        if (!_playing.Contains(emitter)) _playing.Add(emitter);
    }

    public override void Run(FrameStep step)
    {
        if (_playing.Count == 0) return;
        var seconds = Time.Delta;
        // Backwards, so that a removal shifts only emitters already advanced and none is skipped.
        for (var i = _playing.Count - 1; i >= 0; i--)
        {
            if (!_playing[i].Advance(seconds)) _playing.RemoveAt(i);
        }
    }
}
