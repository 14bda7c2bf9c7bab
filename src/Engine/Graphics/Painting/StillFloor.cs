using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>
/// What lies still below everything that moves: the ground. It comes from more textures than all that stands on it, so while the camera
/// rests too, it is painted once and copied from then on. Each frame says anew what there is, and is compared with the last one.
/// </summary>
internal sealed class StillFloor(GRContext? graphics) : IDisposable
{
    private const int FramesToStand = 8;
    private const int MostPieces = 128;

    private readonly Piece[] _pieces = new Piece[MostPieces];
    private readonly RenderTexture _picture = new(1, 1);
    private View _view;
    private int _countBefore;
    private int _frames;
    private bool _isWorthIt;
    private bool _isPainted;

    /// <summary>On what and how it is drawn.</summary>
    public readonly record struct View(int Width, int Height, SKMatrix Matrix, SKColor Background);

    private readonly record struct Piece(PaintedQuad Quad, SKImage? Image);

    /// <summary>What is to be seen where it has no piece.</summary>
    public SKColor Background => _view.Background;

    /// <summary>How many pieces it has.</summary>
    public int Count { get; private set; }

    public void Begin(in View view)
    {
        if (_view != view) _frames = 0;
        (_view, Count) = (view, 0);
    }

    /// <summary>Answers false for the first piece that moves, or has no room: it and all that follows lies above the floor.</summary>
    public bool Take(in PaintedQuad quad)
    {
        if (!quad.IsStill || Count == MostPieces) return false;
        ref var piece = ref _pieces[Count++];
        var image = quad.Texture?.Image; // in each frame, or whoever keeps the textures would let go of them
        if (piece.Image == image && piece.Quad.LooksLike(quad)) return true;
        piece = new(quad, image);
        _frames = 0;
        return true;
    }

    /// <summary>Nothing more comes. Answers whether there is a picture of it.</summary>
    public bool End(QuadBatch batch)
    {
        if (Count != _countBefore) _frames = 0;
        if (Count < _countBefore) Array.Clear(_pieces, Count, _countBefore - Count); // or their textures would never go
        _countBefore = Count;
        if (_frames == 0) _isPainted = false;
        if (_frames < FramesToStand && ++_frames == FramesToStand) _isWorthIt = FillsCall();
        if (_frames < FramesToStand || !_isWorthIt) return false;
        if (!_isPainted) Paint(batch);
        return true;
    }

    /// <summary>Piece by piece.</summary>
    public void AddTo(QuadBatch batch)
    {
        for (var i = 0; i < Count; i++) batch.Add(_pieces[i].Quad);
    }

    /// <summary>The picture of it, which fills the canvas.</summary>
    public void Draw(SKCanvas canvas)
    {
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(_picture.Image, 0, 0, SKSamplingOptions.Default);
        canvas.Restore();
    }

    public void Dispose() => _picture.Dispose();

    /// <summary>Fewer textures are read together with those of the things above.</summary>
    private bool FillsCall() =>
        _pieces.Take(Count).Select(piece => piece.Image).OfType<SKImage>().Distinct().Skip(PagePaints.Pages - 1).Any();

    private void Paint(QuadBatch batch)
    {
        _picture.Resize(_view.Width, _view.Height);
        _picture.Draw(graphics, canvas =>
        {
            canvas.Clear(_view.Background);
            canvas.SetMatrix(_view.Matrix);
            batch.DrawApart(canvas, AddTo);
        });
        _isPainted = true;
    }
}
