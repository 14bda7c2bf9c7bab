/*
 * Puts a character made of sprites into a place of the user interface and plays clips on it. Show
 * builds the figure and returns its player, which the caller keeps and hands to Play for each
 * clip.
 */
using BrindleCove.Game.Map.Characters.Views;

namespace BrindleCove.Tools.Designer.People;

/// <summary>Shows somebody who is only pictures, all of them equally large.</summary>
internal static class FlatFigure
{
    private const float Size = 250;

    public static StatePlayer Show(SpriteCharacterView view, RectTransform place, float heading)
    {
        var sprite = view.Renderer.Sprite!;
        // The longer side decides. With 500 by 300 pixels at 100 per unit it is 5 units, and the
        // scale below becomes 250 / 5 = 50.
        var units = MathF.Max(sprite.Size.X, sprite.Size.Y) / sprite.PixelsPerUnit; // those of the map, in which clips move them
        var player = new Template<StatePlayer>("FlatFigure", b =>
        {
            var figure = b.New<RectTransform>("FlatFigure").Sized(units, units).At(Align.LowerCenter);
            b.Picture(figure, sprite, units).Named(view.Renderer.Object.Name).Sized(units, units).At(Align.LowerCenter);
            return figure.Object.Add<StatePlayer>();
        }).Create(place);
        player.Pictures = view.Looks;
        var scale = Size / units;
        // A negative width mirrors the picture for headings that look right.
        player.Transform.LocalScale = new(SpriteCharacterView.LooksRight(heading) ? -scale : scale, scale, 1);
        return player;
    }

    public static void Play(StatePlayer figure, Clip clip)
    {
        // A new graph holds this clip alone, so those of earlier calls don't pile up.
        figure.Graph = new();
        figure.Graph.Add(clip.Name, clip);
        figure.Speed = 1;
        figure.Play(clip.Name, from: 0);
    }
}
