namespace BrindleCove.Framework.Ui.Pools;

/// <summary>A texture that keeps its picture until the next user resizes it.</summary>
public sealed class Texture2DPoolable(int width, int height) : Texture2D(width, height), IDisposablePoolable
{
    public void Reset() { }
}

/// <summary>Textures without a size.</summary>
public sealed class Texture2DPool(int initialSize, int maxSize) : ObjectPool<Texture2DPoolable>(initialSize, maxSize, new Generator())
{
    private sealed class Generator : IGenerator<Texture2DPoolable>
    {
        public Texture2DPoolable Generate() => new(0, 0);
    }
}
