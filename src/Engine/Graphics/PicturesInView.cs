using System.Collections;
using BrindleCove.Engine.Graphics.Loading;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Graphics;

/// <summary>What is drawn asks for its pictures, and they arrive some frames later. Behind a curtain one can wait for them.</summary>
public static class PicturesInView
{
    /// <summary>Some things show themselves, and ask, only when others have arrived.</summary>
    private const int QuietFrames = 3;

    /// <summary>The last frame missed none.</summary>
    public static bool AreThere => !GameLoop.Current.Get<TextureLoader>().IsMissed;

    /// <summary>
    /// Has the pictures of a part of the interface read, and ends as soon as all are there. Large ones are only held while they are seen:
    /// without this they would follow some frames after the rest.
    /// </summary>
    /// <param name="root">Above all of them. It may still be hidden.</param>
    /// <param name="mostSeconds">Then it ends in any case.</param>
    public static IEnumerator WaitBelow(SceneObject root, double mostSeconds)
    {
        for (var end = Time.RealNow + mostSeconds; Time.RealNow < end && !AreThereBelow(root);) yield return null;
    }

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

    private static bool AreThereBelow(SceneObject root)
    {
        if (!App.IsSeen) return true;
        var images = new List<Image>();
        root.GetAll(images, below: true, inactive: !root.ActiveSelf);
        var areThere = true;
        foreach (var image in images) areThere &= image.Sprite is not { IsOnItsWay: true };
        return areThere;
    }
}
