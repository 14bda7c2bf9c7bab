using BrindleCove.Engine.Graphics.Effects;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>
/// The paints that pick a sprite's pixels from several textures at once. A texture is told by the column of the point
/// that is asked for, an effect by its row; both are <see cref="Step"/> pixels wide.
/// </summary>
/// <param name="sampling">How all textures are read.</param>
internal sealed class PagePaints(SKSamplingOptions sampling)
{
    /// <summary>The world's own pages and the one of its people. More would make each pixel dearer: all pages are read for it.</summary>
    public const int Pages = 4;

    /// <summary>No texture is larger.</summary>
    public const float Step = 8192;

    private const int KeptPaints = 24;
    private static readonly SKRuntimeEffect Plain = Compile(effects: false);
    private static readonly SKRuntimeEffect Colored = Compile(effects: true);

    private readonly List<Entry> _entries = [];
    private int _lookedAt;

    /// <summary>What a paint reads from. Only the first picture is always there.</summary>
    public readonly record struct Sources(SKImage A, SKImage? B, SKImage? C, SKImage? D, bool HasEffects)
    {
        public bool AreOutdated => A.Handle == 0 || B?.Handle == 0 || C?.Handle == 0 || D?.Handle == 0;
    }

    private readonly record struct Entry(Sources Sources, SKPaint Paint);

    public SKPaint Get(in Sources sources)
    {
        LookAtNext();
        foreach (var entry in _entries)
        {
            if (entry.Sources == sources) return entry.Paint;
        }
        return Add(sources);
    }

    /// <summary>One that isn't kept.</summary>
    public SKPaint Make(in Sources sources)
    {
        using var shader = sources is { B: null, HasEffects: false } ? Picture(sources.A) : Combine(sources);
        return new SKPaint { Shader = shader };
    }

    public void Clear()
    {
        foreach (var entry in _entries) Release(entry);
        _entries.Clear();
    }

    private SKPaint Add(in Sources sources)
    {
        if (_entries.Count == KeptPaints) Remove(_entries[0]);

        var paint = Make(sources);
        _entries.Add(new(sources, paint));
        return paint;
    }

    /// <summary>A paint would keep pictures that everybody else has let go. To look at one of them each time is enough.</summary>
    private void LookAtNext()
    {
        if (_entries.Count == 0) return;
        _lookedAt = (_lookedAt + 1) % _entries.Count;
        if (_entries[_lookedAt].Sources.AreOutdated) Remove(_entries[_lookedAt]);
    }

    private void Remove(Entry entry)
    {
        _entries.Remove(entry);
        Release(entry);
    }

    private static void Release(Entry entry) => entry.Paint.Dispose();

    private SKShader Picture(SKImage image) => image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, sampling);

    private SKShader Combine(in Sources sources)
    {
        var effect = sources.HasEffects ? Colored : Plain;
        using var children = new SKRuntimeEffectChildren(effect);
        using var first = Picture(sources.A);
        using var second = sources.B == null ? null : Picture(sources.B);
        using var third = sources.C == null ? null : Picture(sources.C);
        using var fourth = sources.D == null ? null : Picture(sources.D);
        children["a"] = first;
        if (second != null) children["b"] = second;
        if (third != null) children["c"] = third;
        if (fourth != null) children["d"] = fourth;
        using var uniforms = new SKRuntimeEffectUniforms(effect);
        return effect.ToShader(uniforms, children);
    }

    // Reading a picture inside a branch would break its mipmaps. Graphics cards round: at its upper and left edge a piece of the ground
    // may be asked for a hair outside, and a line of another piece would show there. So each column and row begins a pixel early.
    private static SKRuntimeEffect Compile(bool effects)
    {
        const int shine = (int)ColorLook.Shine;
        var answer = effects
            ? $"if (kind > {shine}) return color + half4(half3(color.a * glint(p, kind - {shine})), 0); return look(color, kind);"
            : "return color;";
        return Shaders.Compile($$"""
            uniform shader a; uniform shader b; uniform shader c; uniform shader d;
            const float s = {{Step}};
            {{(effects ? ColorLooks.ShaderText() + Glint.ShaderText : "")}}
            half4 main(float2 p) {
                {{(effects ? "float kind = floor((p.y + 1) / s); p.y -= kind * s;" : "")}}
                half4 x = a.eval(p), y = b.eval(p - float2(s, 0)), z = c.eval(p - float2(2 * s, 0)), w = d.eval(p - float2(3 * s, 0));
                half4 color = p.x + 1 < s ? x : p.x + 1 < 2 * s ? y : p.x + 1 < 3 * s ? z : w;
                {{answer}}
            }
            """);
    }
}
