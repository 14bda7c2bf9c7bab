using System.Numerics;
using System.Runtime.Intrinsics;
using BrindleCove.Engine.Graphics.Effects;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>
/// Draws pieces of textures in the order given. All go into one buffer and reach the canvas in a single call, unless
/// they come from more textures than one call may read, or fill the buffer.
/// </summary>
internal sealed unsafe class QuadBatch : IDisposable
{
    private const int Room = 16384; // indices have 16 bits, a quad has four corners

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>What has to be added to a quad's picks for each look and page: two numbers as one.</summary>
    private static readonly double[] PlacesOfPages = [.. Enumerable.Range(0, ((int)ColorLook.Shine + Glint.Steps + 1) * PagePaints.Pages)
        .Select(i => new Vector2(i % PagePaints.Pages, i / PagePaints.Pages) * PagePaints.Step)
        .Select(place => place.AsVector128().AsDouble().ToScalar())];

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

    /// <summary>Not all that comes is for the canvas: it has to be asked for each quad.</summary>
    private bool _isChoosy;
    private int _glint;
    private Vector256<float> _lowest;
    private Vector256<float> _highest;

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
    /// <param name="view">What roams isn't drawn while it is outside. None: all is.</param>
    public void Begin(SKCanvas canvas, double seconds, bool hasLessMotion = false, StillFloor? floor = null, PlaneBox? view = null)
    {
        var (min, max) = view is { } seen ? (seen.Min, seen.Max) : (new(float.NegativeInfinity), new(float.PositiveInfinity));
        (_lowest, _highest) = (PaintedQuad.FourTimes(min), PaintedQuad.FourTimes(max));
        (_canvas, Calls, Quads, _hasLessMotion, _floor) = (canvas, 0, 0, hasLessMotion, floor);
        _isChoosy = hasLessMotion || floor != null;
        var glint = Glint.StepAt(seconds);
        _glint = glint == 0 ? 0 : (int)ColorLook.Shine + glint;
        _motions.Set(seconds);
    }

    public void Add(in PaintedQuad quad)
    {
        if (_isChoosy && !Wants(quad)) return;
        if (FindPage(quad.Texture)) Copy(new(in quad), [0]);
    }

    /// <summary>Adds one after the other.</summary>
    /// <param name="quads">All that there are.</param>
    /// <param name="chosen">The places of those that are meant.</param>
    public void Add(ReadOnlySpan<PaintedQuad> quads, ReadOnlySpan<int> chosen)
    {
        for (var i = 0; i < chosen.Length; i++)
        {
            if (!_isChoosy) i += Copy(quads, chosen[i..]);
            if (i < chosen.Length) Add(quads[chosen[i]]);
        }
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

    /// <summary>Something for another canvas, while nothing waits for this one. It isn't counted.</summary>
    public void DrawApart(SKCanvas canvas, Action<QuadBatch> draw)
    {
        var own = (_canvas, Calls, Quads);
        _canvas = canvas;
        draw(this);
        Flush();
        (_canvas, Calls, Quads) = own;
    }

    /// <summary>Lets go of all textures. They are found again when they are next drawn.</summary>
    public void ForgetPaints() => _paints.Clear();

    public void Dispose() => ForgetPaints();

    private bool Wants(in PaintedQuad quad)
    {
        if (_hasLessMotion && quad.Fades) return false;
        if (_floor == null) return true;
        if (_floor.Take(quad)) return false;
        LayFloor(_floor);
        return true;
    }

    private void LayFloor(StillFloor floor)
    {
        (_floor, _isChoosy) = (null, _hasLessMotion);
        if (!floor.End(this))
        {
            _canvas.Clear(floor.Background);
            floor.AddTo(this);
            return;
        }

        floor.Draw(_canvas);
        Calls++;
        Quads += floor.Count;
    }

    /// <summary>
    /// The busiest lines of a frame. They stop at one whose texture this call doesn't read yet, or when there is no more room. Answers how
    /// many those before it were.
    /// </summary>
    private int Copy(ReadOnlySpan<PaintedQuad> quads, ReadOnlySpan<int> chosen)
    {
        var (next, count, looks) = (0, 0, 0);
        var (most, pages, glint) = (Math.Min(chosen.Length, Room - _count), _pages, _glint);
        var (lowest, highest) = (_lowest, _highest);
        var states = _motions.States;
        ref var corners = ref _corners[_count * 8];
        ref var picks = ref _picks[_count * 8];
        ref var tints = ref _tints[_count * 4];
        for (; next < most; next++)
        {
            ref readonly var quad = ref quads[chosen[next]];
            if (quad.Texture is not { Page: var page } texture || pages[page] != texture) break;

            ref readonly var state = ref states[quad.State];
            var shape = quad.KeepsShape ? quad.Corners : quad.TurnedCorners(state.Share);
            var placed = shape + (quad.Way * state.Shift);
            if (quad.Roams && IsOutside(placed, lowest, highest)) continue;

            var look = quad.Look == ColorLook.Shine ? glint : (int)quad.Look;
            looks |= look;
            placed.StoreUnsafe(ref corners, (nuint)count * 8);
            (quad.Picks + Vector256.Create(PlacesOfPages[(look * PagePaints.Pages) + page]).AsSingle())
                .StoreUnsafe(ref picks, (nuint)count * 8);
            Vector128.Create(Fade(quad.Tint, state.Opacity)).StoreUnsafe(ref tints, (nuint)count * 4);
            count++;
        }

        _count += count;
        _hasEffects |= looks != 0;
        if (_count == Room) Flush();
        return next;
    }

    /// <summary>All four corners lie beyond the same side.</summary>
    private static bool IsOutside(Vector256<float> corners, Vector256<float> lowest, Vector256<float> highest)
    {
        const uint across = 0b01010101, upwards = 0b10101010; // x and y of each corner take turns
        var below = Vector256.LessThan(corners, lowest).ExtractMostSignificantBits();
        var above = Vector256.GreaterThan(corners, highest).ExtractMostSignificantBits();
        return (below & across) == across || (below & upwards) == upwards || (above & across) == across || (above & upwards) == upwards;
    }

    private static uint Fade(uint tint, uint opacity) => (tint & 0xffffff) | ((((tint >> 24) * opacity) << 16) & 0xff000000);

    /// <summary>Lets this call read the texture. Answers false while there is no picture of it.</summary>
    private bool FindPage(Texture? texture)
    {
        if (texture == null || _pages[texture.Page] == texture) return texture != null;
        var page = Array.IndexOf(_pages, texture, 0, _pageCount);
        if (page < 0)
        {
            if (texture.Image == null) return false;
            if (_pageCount == _mostPages) Flush();
            page = _pageCount++;
        }

        _pages[page] = texture;
        texture.Page = page;
        return true;
    }
}
