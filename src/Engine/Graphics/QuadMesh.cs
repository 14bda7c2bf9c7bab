using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Graphics;

/// <summary>Many standing pictures drawn as one thing in the order given: the ground, the clouds.</summary>
public sealed class QuadMesh : Renderer
{
    private float _transition = 1;

    /// <summary>0 shows the old sprite of every quad, 1 the new one.</summary>
    public float Transition { get => _transition; set => Change(ref _transition, value); }

    public override Bounds Bounds => throw new NotImplementedException();

    public void SetQuads(ReadOnlySpan<Quad> quads) => Invalidate();
}
