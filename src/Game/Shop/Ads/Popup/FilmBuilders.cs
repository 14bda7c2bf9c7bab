using BrindleCove.Framework.Ui.Kit;

namespace BrindleCove.Game.Shop.Ads.Popup;

public static class FilmBuilders
{
    private const float FaceShare = 0.68f; // of the height of a button

    /// <summary>The face of her who tells something for a gift.</summary>
    public static Sprite? Teller => Pictures.FindPortrait("pella");

    /// <summary>Leads to a film: wood with the face of its teller.</summary>
    public static T FilmButton<T>(this Builder b, Component parent, float width = 260, float height = ButtonBuilders.Height)
        where T : Button
    {
        var button = b.Button<T>(parent, ButtonColor.Wood, "verb.watch", width, height);
        var face = b.Picture(button.Face().Content, Teller, height * FaceShare);
        var room = face.Object.Add<LayoutElement>();
        (room.MinWidth, room.PreferredWidth) = (height * FaceShare, height * FaceShare);
        face.Transform.SiblingIndex = 0;
        button.Face().Content.Object.Get<Row>()!.Spacing = 16;
        return button;
    }
}
