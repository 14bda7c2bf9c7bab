using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Effects;

internal static class Shaders
{
    /// <exception cref="InvalidOperationException">The text is wrong; the message says where.</exception>
    public static SKRuntimeEffect Compile(string text) =>
        SKRuntimeEffect.CreateShader(text, out var errors) ?? throw new InvalidOperationException(errors);
}
