using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Loading;

/// <summary>A picture file that is read when somebody first wants to draw it, or ahead of that.</summary>
internal sealed class FileTexture : Texture
{
    private readonly TextureLoader _loader = GameLoop.Current.Get<TextureLoader>();
    private readonly Lazy<Vector2I> _size;
    private SKImage? _image;
    private bool _isAskedFor;

    public FileTexture(string path)
    {
        Path = path;
        _size = new(() => SizeOf(path));
    }

    public string Path { get; }
    public override Vector2I Size => _size.Value;

    /// <summary>The frame in which somebody last wanted to draw it.</summary>
    public int LastWanted { get; private set; }

    public override SKImage? Image
    {
        get
        {
            LastWanted = _loader.Frame;
            if (_image == null) Ask();
            return _image;
        }
    }

    /// <summary>It stays empty, even if its picture is on its way.</summary>
    public bool IsDisposed { get; private set; }

    /// <summary>Lets it be read now.</summary>
    public void Ask()
    {
        if (_isAskedFor || IsDisposed) return;
        _isAskedFor = true;
        _loader.Load(this);
    }

    /// <summary>Its pixels have been read already.</summary>
    public void Take(SKImage decoded)
    {
        _isAskedFor = true;
        _loader.Upload(this, decoded);
    }

    internal void Arrive(SKImage image) => _image = image;

    internal void LetGo()
    {
        _image?.Dispose();
        _image = null;
        _isAskedFor = false;
    }

    protected override void Dispose(bool disposing)
    {
        LetGo();
        IsDisposed = true;
    }

    private static Vector2I SizeOf(string path)
    {
        using var codec = SKCodec.Create(path) ?? throw new InvalidDataException($"No picture in {path}");
        return new(codec.Info.Width, codec.Info.Height);
    }
}
