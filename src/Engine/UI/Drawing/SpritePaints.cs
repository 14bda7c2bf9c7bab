using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Graphics.Painting;
using BrindleCove.Engine.Hosting;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>The paints with which sprites are drawn on the interface. Few textures hold them all.</summary>
internal sealed class SpritePaints : EngineSystem
{
    private readonly PagePaints _usual = new(new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.None));
    private readonly PagePaints _shrunk = new(new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));

    /// <param name="canvas">Takes what is drawn.</param>
    /// <param name="mesh">The pieces of the sprite.</param>
    /// <param name="texture">Has a picture.</param>
    /// <param name="isShrunk">Mipmaps blur what is shown nearly at its own size, and without them small pictures flicker.</param>
    /// <param name="tint">Of all of it.</param>
    /// <param name="withoutMiddle">Only the border is drawn.</param>
    public void Draw(SKCanvas canvas, SpriteMesh mesh, Texture texture, bool isShrunk, Color tint, bool withoutMiddle)
    {
        var paints = isShrunk ? _shrunk : _usual;
        var sources = new PagePaints.Sources(texture.Image!, null, null, null, HasEffects: false);
        if (texture is RenderTexture)
        {
            using var own = paints.Make(sources); // a kept one would still read it when it is next drawn on, so that it had to be copied
            mesh.Draw(canvas, own, tint, withoutMiddle);
            return;
        }

        mesh.Draw(canvas, paints.Get(sources), tint, withoutMiddle);
    }

    public override void OnShutdown()
    {
        _usual.Clear();
        _shrunk.Clear();
    }
}
