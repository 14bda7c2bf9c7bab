using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Tools.Bot.Hands;

/// <summary>Finds where on the screen a thing of the map can be touched.</summary>
public static class KeenEye
{
    private const int MostLooks = 100;
    private const float PixelsPerLook = 1.5f;

    public static Vector2 MiddleOf(MapItem item) =>
        Camera.Main!.WorldToScreen(item.Renderers is [var picture, ..] ? picture.Bounds.Center : item.Transform.Position);

    /// <summary>Brings it into the middle of the view. None: it is hidden there, too.</summary>
    public static async ValueTask<Vector2?> LookFor(this PlayerHands game, MapItem item)
    {
        game.Get<CameraController>().SetPositionAndZoom(item.Definition.Rect.Position, 0);
        await game.Frames(2);
        return FindVisiblePart(item);
    }

    /// <summary>Clouds and other things may lie over the middle, so the eye wanders from there. None: it is hidden.</summary>
    public static Vector2? FindVisiblePart(MapItem item)
    {
        if (!item.IsAlive() || Camera.Main is not { } camera) return null; // the island has just gone
        var middle = MiddleOf(item);
        for (var look = 0; look < MostLooks; look++)
        {
            var place = middle + (PixelsPerLook * look * new Vector2(MathF.Cos(look), MathF.Sin(look)));
            if (camera.TryHit(place, out var hit) && hit.Collider.Transform.IsWithin(item.Transform))
                return place;
        }

        return null;
    }
}
