namespace BrindleCove.Framework.Ui.Pools;

/// <summary>A picture to draw on. At rest it holds no memory.</summary>
public sealed class RenderTexturePoolable(int width, int height) : RenderTexture(width, height), IDisposablePoolable
{
    public void Reset() => Release();
}

/// <summary>Pictures of the size that the screen has when they are made.</summary>
public sealed class RenderTexturePool(int initialSize, int maxSize)
    : ObjectPool<RenderTexturePoolable>(initialSize, maxSize, new Generator())
{
    private sealed class Generator : IGenerator<RenderTexturePoolable>
    {
        public RenderTexturePoolable Generate() => new((int)Screen.Size.X, (int)Screen.Size.Y);
    }
}
