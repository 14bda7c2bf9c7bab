using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Game.Map.Characters.Views;

namespace BrindleCove.Tools.Designer.People;

/// <summary>Shows somebody who is only pictures, as large as there is room.</summary>
internal static class FlatFigure
{
    private const float Size = 250;

    public static StatePlayer Show(SpriteCharacterView view, RectTransform place, float heading)
    {
        var player = new Template<StatePlayer>("FlatFigure", b =>
        {
            var figure = b.New<RectTransform>("FlatFigure").Filling();
            var picture = b.Picture(figure, view.Renderer.Sprite, Size).Named(view.Renderer.Object.Name);
            picture.Sized(Size, Size).At(Align.LowerCenter);
            return figure.Object.Add<StatePlayer>();
        }).Create(place);
        player.Pictures = view.Looks;
        player.Transform.LocalScale = new(SpriteCharacterView.LooksRight(heading) ? -1 : 1, 1, 1);
        return player;
    }

    public static void Play(StatePlayer figure, Clip clip)
    {
        figure.Graph = new();
        figure.Graph.Add(clip.Name, clip);
        figure.Speed = 1;
        figure.Play(clip.Name, from: 0);
    }
}
