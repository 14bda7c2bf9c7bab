using System.Collections;
using BrindleCove.Engine.Graphics.Loading;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Graphics;

/// <summary>What is drawn asks for its pictures, and they arrive some frames later. Behind a curtain one can wait for them.</summary>
public static class PicturesInView
{
    /// <summary>Some things show themselves, and ask, only when others have arrived.</summary>
    private const int QuietFrames = 3;

    /// <summary>The last frame missed none.</summary>
    public static bool AreThere => !GameLoop.Current.Get<TextureLoader>().IsMissed;

    /// <summary>Ends when nothing misses its picture any more. The player must see none of it: frames may take long.</summary>
    /// <param name="look">Asks for them, where no frame draws them yet.</param>
    public static IEnumerator Wait(Action? look = null)
    {
        var loader = GameLoop.Current.Get<TextureLoader>();
        loader.IsHidden = true;
        try
        {
            for (var quiet = 0; quiet < QuietFrames; quiet = loader.IsMissed ? 0 : quiet + 1)
            {
                look?.Invoke();
                yield return null;
            }
        }
        finally
        {
            loader.IsHidden = false;
        }
    }
}
