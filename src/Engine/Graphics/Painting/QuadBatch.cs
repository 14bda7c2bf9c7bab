using System.Numerics;
using System.Runtime.Intrinsics;
using BrindleCove.Engine.Graphics.Effects;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>
/// Draws pieces of textures in the order given. All go into one buffer and reach the canvas in a single call, unless
/// they come from more textures than one paint can hold.
/// </summary>
internal sealed unsafe class QuadBatch : IDisposable
{
    private const int Room = 16384; // indices have 16 bits, a quad has four corners

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    private readonly float[] _corners = GC.AllocateUninitializedArray<float>(Room * 8, pinned: true);
    private readonly float[] _picks = GC.AllocateUninitializedArray<float>(Room * 8, pinned: true);
    private readonly uint[] _tints = GC.AllocateUninitializedArray<uint>(Room * 4, pinned: true);
    private readonly ushort[] _indices = GC.AllocateUninitializedArray<ushort>(Room * 6, pinned: true);
    private readonly MotionTable _motions = new();
    private readonly Texture?[] _pages = new Texture?[PagePaints.Pages];
    private readonly PagePaints _paints;
    private readonly int _mostPages;

    private SKCanvas _canvas = null!; // set by Begin
    private StillFloor? _floor;
    private int _count;
    private int _pageCount;
    private bool _hasEffects;
    private bool _hasLessMotion;
    private int _glint;

    /// <param name="mostPages">From so many textures one call may read, <see cref="PagePaints.Pages"/> at most.</param>
    /// <param name="copiesPixels">What is drawn has its own size, pixel by pixel, so nothing needs to be smoothed.</param>
    public QuadBatch(int mostPages, bool copiesPixels = false)
    {
        _mostPages = mostPages;
        _paints = new(copiesPixels ? SKSamplingOptions.Default : Smooth);
        ReadOnlySpan<byte> corners = [0, 1, 3, 1, 2, 3];
        for (var i = 0; i < _indices.Length; i++) _indices[i] = (ushort)((i / 6 * 4) + corners[i % 6]);
    }

    /// <summary>How often something was handed to the canvas since <see cref="Begin"/>.</summary>
    public int Calls { get; private set; }

    /// <summary>How many quads that were.</summary>
    public int Quads { get; private set; }

    /// <param name="canvas">Takes what is drawn.</param>
    /// <param name="seconds">The time that decides where things that move by themselves are.</param>
    /// <param name="hasLessMotion">What comes and goes stays away.</param>
    /// <param name="floor">Gets what comes before everything that moves.</param>
    public void Begin(SKCanvas canvas, double seconds, bool hasLessMotion = false, StillFloor? floor = null)
    {
        (_canvas, Calls, Quads, _hasLessMotion, _floor) = (canvas, 0, 0, hasLessMotion, floor);
        var glint = Glint.StepAt(seconds);
        _glint = glint == 0 ? 0 : (int)ColorLook.Shine + glint;
        _motions.Set(seconds);
    }

    public void Add(in PaintedQuad quad)
    {
        if (_hasLessMotion && quad.Fades) return;
        if (_floor != null)
        {
            if (_floor.Take(quad)) return;
            LayFloor(_floor);
        }

        var page = PageOf(quad.Texture);
        if (page < 0) return;

        var look = quad.Look == ColorLook.Shine ? _glint : (int)quad.Look;
        _hasEffects |= look != 0;
        var state = _motions.States[quad.State];
        quad.CornersAt(state).StoreUnsafe(ref _corners[_count * 8]);
        (quad.Picks + (PaintedQuad.FourTimes(new(page, look)) * PagePaints.Step)).StoreUnsafe(ref _picks[_count * 8]);
        Vector128.Create(quad.Fades ? Fade(quad.Tint, state.Share) : quad.Tint).StoreUnsafe(ref _tints[_count * 4]);
        if (++_count == Room) Flush();
    }

    /// <summary>Draws what is still waiting. Whoever uses the canvas in between calls it first.</summary>
    public void Flush()
    {
        if (_floor != null) LayFloor(_floor);
        if (_count > 0)
        {
            var paint = _paints.Get(new(_pages[0]!.Image!, _pages[1]?.Image, _pages[2]?.Image, _pages[3]?.Image, _hasEffects));
            fixed (float* corners = _corners, picks = _picks)
            fixed (uint* tints = _tints)
            fixed (ushort* indices = _indices)
            {
                Vertices.Draw(_canvas, paint, _count * 4, corners, picks, tints, _count * 6, indices);
            }
            Calls++;
            Quads += _count;
        }
        Array.Clear(_pages);
        (_count, _pageCount, _hasEffects) = (0, 0, false);
    }

    /// <summary>Something for another canvas, while nothing waits for this one.</summary>
    public void DrawApart(SKCanvas canvas, Action<QuadBatch> draw)
    {
        var own = _canvas;
        _canvas = canvas;
        draw(this);
        Flush();
        _canvas = own;
    }

    /// <summary>Lets go of all textures. They are found again when they are next drawn.</summary>
    public void ForgetPaints() => _paints.Clear();

    public void Dispose() => _paints.Clear();

    private void LayFloor(StillFloor floor)
    {
        _floor = null;
        if (!floor.End(this))
        {
            floor.AddTo(this);
            return;
        }

        floor.Draw(_canvas);
        Calls++;
        Quads += floor.Count;
    }

    private static uint Fade(uint tint, float share) => (tint & 0xffffff) | ((uint)((tint >> 24) * share) << 24);

    private int PageOf(Texture? texture)
    {
        if (texture == null) return -1;
        for (var i = 0; i < _pageCount; i++)
        {
            if (ReferenceEquals(_pages[i], texture)) return i;
        }
        if (texture.Image == null) return -1;
        if (_pageCount == _mostPages) Flush();
        _pages[_pageCount] = texture;
        return _pageCount++;
    }
}
