using System.Collections.Concurrent;
using BrindleCove.Engine.Hosting;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Loading;

/// <summary>
/// Reads pictures on workers and brings one of them to the graphics card per frame, since a large one takes a while.
/// Without a card, as in tests, all are read in order at the next frame, so that a run repeats exactly.
/// </summary>
internal sealed class TextureLoader : EngineSystem
{
    private readonly ConcurrentQueue<(FileTexture Texture, SKImage? Picture, Exception? Error)> _decoded = new();
    private readonly Queue<FileTexture> _waiting = new();
    private readonly List<WeakReference<FileTexture>> _arrived = [];

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Arrivals];

    /// <summary>Pictures that were asked for and aren't there yet.</summary>
    public int Missing { get; private set; }

    private GRContext? Graphics => Loop.Host.Surface?.Graphics;

    /// <summary>For any thread.</summary>
    public static SKImage Decode(string path)
    {
        using var file = SKImage.FromEncodedData(path) ?? throw new InvalidDataException($"No picture in {path}");
        return file.ToRasterImage(ensurePixelData: true);
    }

    public void Load(FileTexture texture)
    {
        if (Loop.Host.Surface == null) return;
        Missing++;
        if (Graphics == null) _waiting.Enqueue(texture);
        else _ = Task.Run(() => TryDecode(texture));
    }

    public void Upload(FileTexture texture, SKImage decoded)
    {
        if (Loop.Host.Surface == null)
        {
            decoded.Dispose();
            return;
        }

        Missing++;
        _decoded.Enqueue((texture, decoded, null));
    }

    public override void Run(FrameStep step)
    {
        while (_waiting.TryDequeue(out var texture)) TryDecode(texture);
        while (_decoded.TryDequeue(out var next))
        {
            Missing--;
            if (next.Error != null) App.Log(next.Error, $"reading {next.Texture.Path}");
            if (next.Picture == null) continue;
            Arrive(next.Texture, next.Picture);
            if (Graphics != null) return;
        }
    }

    public override void OnShutdown()
    {
        foreach (var texture in _arrived)
        {
            if (texture.TryGetTarget(out var living)) living.Dispose(); // before the graphics card is let go
        }
    }

    private void TryDecode(FileTexture texture)
    {
        try
        {
            _decoded.Enqueue((texture, Decode(texture.Path), null));
        }
        catch (Exception error)
        {
            _decoded.Enqueue((texture, null, error));
        }
    }

    private void Arrive(FileTexture texture, SKImage picture)
    {
        if (Graphics == null)
        {
            texture.Arrive(picture);
        }
        else
        {
            texture.Arrive(picture.ToTextureImage(Graphics, mipmapped: true));
            picture.Dispose();
        }
        _arrived.Add(new(texture));
    }
}
