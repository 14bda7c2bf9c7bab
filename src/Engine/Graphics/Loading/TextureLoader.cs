using BrindleCove.Engine.Hosting;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Loading;

/// <summary>
/// Lets workers read pictures and brings one of them to the graphics card per frame, since a large one takes a while. Nobody minds
/// that while a curtain hides the frame.
/// </summary>
internal sealed class TextureLoader : EngineSystem
{
    /// <summary>Of pages that come and go: what a wide window shows at once of the ground, and twice as much around it.</summary>
    private const int MostPassing = 48;

    /// <summary>One that nobody has drawn for so long goes, at the latest after twice that time.</summary>
    private const double IdleSeconds = 15;

    /// <summary>
    /// Skia keeps the memory of what was let go, and of layers for windows that fade in, in case that it is needed again.
    /// </summary>
    private const long KeptIdle = 60_000; // milliseconds

    private readonly Queue<(FileTexture Texture, SKImage Picture)> _decoded = new();

    /// <summary>
    /// Pictures that stay, and the textures that show them. When nobody has such a texture any more, its picture must leave the graphics
    /// card on the thread that draws: the collector must never come first.
    /// </summary>
    private readonly List<(WeakReference<FileTexture> Texture, SKImage Picture)> _arrived = [];
    private readonly HashSet<FileTexture> _underWay = [];

    /// <summary>Each frame would fail anew, so they rest for a while. Some were only missing or held for a moment.</summary>
    private readonly List<FileTexture> _unreadable = [];
    private readonly List<FileTexture> _passing = [];

    private bool _rests;
    private double _lookedAt;
    private int _frameOfLook;

    /// <summary>The frame that drew what is on the screen. In a hurry, most draw nothing.</summary>
    private int _shown;
    private bool _isDrawing;

    /// <summary>The last frame with the world in it. Behind a large window, a picture of it takes its place.</summary>
    private int _withWorld;

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Arrivals];

    /// <summary>Somebody will see the pictures. Where nothing is drawn, none is read.</summary>
    public bool IsNeeded => Loop.Host.Surface != null;

    /// <summary>The last frame lacked a picture that is on its way.</summary>
    public bool IsMissed => _underWay.Any(WasWanted) || _decoded.Any(next => WasWanted(next.Texture));

    /// <summary>Nobody sees the frames, so that they may take long.</summary>
    public bool IsHidden { get; set; }

    private GRContext? Graphics => Loop.Host.Surface?.Graphics;

    public int Frame => Loop.Clocks.Frame;

    /// <summary>Whatever was wanted since then is seen, or will be as soon as a window closes.</summary>
    private int SeenSince => Math.Min(_shown, _withWorld);

    /// <summary>For any thread.</summary>
    public SKImage Decode(string path) => Loop.Host.ReadPicture(path);

    public void Load(FileTexture texture)
    {
        if (!IsNeeded) return;
        _underWay.Add(texture);
        Loop.Get<Workers>().Run(() => Decode(texture.Path), (picture, error) =>
        {
            _underWay.Remove(texture);
            if (picture != null)
            {
                Upload(texture, picture);
                return;
            }

            _unreadable.Add(texture);
            App.Log(LogKind.Error, $"The picture {texture.Path} can't be read: {error!.Message}");
        }, takesLong: true);
    }

    /// <summary>The frame shows the world itself.</summary>
    public void NoteWorld() => _withWorld = Frame;

    /// <summary>The next frame has enough to do.</summary>
    public void Rest() => _rests = true;

    public void Upload(FileTexture texture, SKImage decoded) => _decoded.Enqueue((texture, decoded));

    public override void Run(FrameStep step)
    {
        if (_isDrawing) _shown = Frame - 1;
        _isDrawing = Loop.IsDrawing;
        LetIdleGo();
        var rests = _rests && Graphics != null && !IsHidden;
        _rests = false;
        if (rests) return;
        while (_decoded.TryDequeue(out var next))
        {
            Arrive(next.Texture, next.Picture);
            if (Graphics != null && !(IsHidden && IsMissed)) return;
        }
    }

    /// <summary>Pictures outlive the run, but what a worker has in hand now will never be delivered.</summary>
    public override void OnRunEnd()
    {
        if (Loop.IsQuitting) return;
        foreach (var texture in _underWay.ToList()) Load(texture);
        LetUnreadableGo();
    }

    public override void OnShutdown()
    {
        foreach (var texture in _passing) texture.Dispose();
        foreach (var (texture, picture) in _arrived) // before the graphics card is let go
        {
            if (texture.TryGetTarget(out var living)) living.Dispose();
            else picture.Dispose();
        }
    }

    private bool WasWanted(FileTexture texture) => texture.LastWanted >= Frame - 1;

    private void LetIdleGo()
    {
        if (Loop.Clocks.RealNow - _lookedAt < IdleSeconds) return;
        for (var i = _passing.Count - 1; i >= 0; i--)
        {
            if (_passing[i].LastWanted >= Math.Min(_frameOfLook, SeenSince)) continue;
            _passing[i].LetGo();
            _passing.RemoveAt(i);
        }

        LetForgottenGo();
        LetUnreadableGo();
        Graphics?.PurgeUnusedResources(KeptIdle);
        (_lookedAt, _frameOfLook) = (Loop.Clocks.RealNow, Frame);
    }

    private void LetForgottenGo() => _arrived.RemoveAll(static one =>
    {
        if (one.Texture.TryGetTarget(out _)) return false;
        one.Picture.Dispose();
        return true;
    });

    /// <summary>Whoever draws them next asks for them again.</summary>
    private void LetUnreadableGo()
    {
        foreach (var texture in _unreadable) texture.LetGo();
        _unreadable.Clear();
    }

    private void Keep(FileTexture texture)
    {
        _passing.Add(texture);
        while (_passing.Count > MostPassing)
        {
            var oldest = _passing.MinBy(one => one.LastWanted)!;
            if (oldest.LastWanted >= Math.Min(SeenSince, texture.LastWanted)) return; // all of them are on the screen
            _passing.Remove(oldest);
            oldest.LetGo();
        }
    }

    private void Arrive(FileTexture texture, SKImage decoded)
    {
        if (texture.IsDisposed)
        {
            decoded.Dispose();
            return;
        }

        // Without a share in Skia's budget: they would use up all of it, and then each frame would make its layers anew.
        var picture = decoded;
        if (Graphics != null && decoded.ToTextureImage(Graphics, mipmapped: true, budgeted: false) is { } onCard) // none: it has no room
        {
            picture = onCard;
            decoded.Dispose();
        }

        texture.Arrive(picture);
        if (texture.IsPassing) Keep(texture);
        else _arrived.Add((new(texture), picture));
    }
}
