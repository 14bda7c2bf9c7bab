namespace BrindleCove.Framework.Ui.Pools;

/// <summary>Holds a texture that still shows the last user's picture, also when it is resized.</summary>
public sealed class Texture2DPoolable(int width, int height) : WrappedPoolable<Texture2D>(new(width, height));

/// <summary>Textures that have no size before somebody gives them one.</summary>
public sealed class Texture2DPool(int initialSize, int maxSize)
    : WrappedObjectPool<Texture2DPoolable>(initialSize, maxSize, new Generator())
{
    private sealed class Generator : IGenerator<Texture2DPoolable>
    {
        public Texture2DPoolable Generate() => new(0, 0);
    }
}
