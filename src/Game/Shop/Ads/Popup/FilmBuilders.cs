using BrindleCove.Framework.Ui.Kit;

namespace BrindleCove.Game.Shop.Ads.Popup;

public static class FilmBuilders
{
    /// <summary>Leads to a film: wood with the clapper.</summary>
    public static T FilmButton<T>(this Builder b, Component parent, float width = 260, float height = ButtonBuilders.Height) where T : Button
    {
        var button = b.Button<T>(parent, ButtonColor.Wood, "verb.watch", width, height);
        var clapper = b.Icon(button.Face().Content, "video", height * 0.56f);
        var room = clapper.Object.Add<LayoutElement>();
        (room.MinWidth, room.PreferredWidth) = (height * 0.56f, height * 0.56f);
        clapper.Transform.SiblingIndex = 0;
        button.Face().Content.Object.Get<Row>()!.Spacing = 16;
        return button;
    }
}
