using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>
/// Things that are left out of an island's first picture: what its lower edge would cut, such as a ship without a hull, what stands before
/// the party, and what a composed picture has no use for, such as the seventh fern.
/// </summary>
public sealed class ThingsInTheWay
{
    /// <summary>Somebody of the party, from their feet on, in units.</summary>
    private static readonly Rect Body = new(-0.45f, 0.1f, 0.9f, 1.9f);

    /// <summary>Whatever is wider has mostly air where its picture meets somebody, as a sail has.</summary>
    private const float WidestSmallThing = 3.2f;

    /// <summary>So much below the edge nobody misses, in units.</summary>
    private const float Unseen = 0.15f;

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    private readonly List<Renderer> _hidden = [];

    /// <param name="edge">The lower one, in units of the screen, as all here.</param>
    /// <param name="party">Where everybody's feet are.</param>
    /// <param name="vista">The picture, if it is a composed one.</param>
    public void Hide(float edge, IReadOnlyList<Vector2> party, Vista? vista)
    {
        Show(0);
        foreach (var item in _mapLoadManager.GetActiveMap()!.MapItemsController.GetAllMapItems())
        {
            if (!item.IsValidObj() || !item.Object.ActiveInHierarchy || item.ViewState != MapItemViewState.Normal) continue;
            var cells = item.Definition.Rect;
            if (vista != null && cells.Contains(vista.Subject)) continue;
            if (vista?.Shows(cells) != false && !item.Renderers.OfType<SpriteRenderer>().Any(picture => IsInTheWay(picture, edge, party))) continue;
            _hidden.AddRange(item.Renderers);
            _hidden.AddRange(item.Shadows);
        }

        foreach (var renderer in _hidden) Paint(renderer, MapConstants.TransparentColor);
    }

    public void Show(float seconds)
    {
        foreach (var renderer in _hidden.Where(renderer => renderer.IsAlive()))
        {
            if (seconds > 0) renderer.ColorTo(Color.White, seconds);
            else Paint(renderer, Color.White);
        }

        _hidden.Clear();
    }

    private static void Paint(Renderer renderer, Color tint)
    {
        Tween.Kill(renderer);
        renderer.Tint = tint;
    }

    private static bool IsInTheWay(SpriteRenderer picture, float edge, IReadOnlyList<Vector2> party)
    {
        if (!picture.IsAlive() || picture.Sprite is not { } sprite) return false;
        var place = IsometricHelper.WorldToIsometric(picture.Transform.Position) / MathF.Sqrt(2);
        var area = sprite.Area with { X = sprite.Area.X + place.X, Y = sprite.Area.Y + place.Y };
        if (area.Y < edge - Unseen && area.Y + area.Height > edge) return true;
        return area.Width < WidestSmallThing && party.Any(feet => place.Y < feet.Y && area.Overlaps(Body with { X = Body.X + feet.X, Y = Body.Y + feet.Y }));
    }
}
