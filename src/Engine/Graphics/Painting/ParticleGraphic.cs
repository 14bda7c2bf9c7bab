using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.UI;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>Shows an emitter that belongs to the interface, at its place among the other things of its canvas.</summary>
internal sealed class ParticleGraphic : Graphic
{
    public ParticleGraphic() => TakesTouches = false;

    public ParticleEmitter? Emitter { get; set; }

    public void Redraw() => Invalidate();

    protected internal override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        if (Emitter == null) return;
        canvas.Save();
        canvas.Scale(1, -1); // particles count upwards
        GameLoop.Current.Get<WorldPainter>().DrawApart(canvas, batch => Emitter.DrawOnCanvas(batch));
        canvas.Restore();
    }
}
