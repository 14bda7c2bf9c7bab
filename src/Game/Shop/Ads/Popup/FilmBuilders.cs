namespace BrindleCove.Game.Shop.Ads.Popup;

public static class FilmBuilders
{
    private const float FaceShare = 0.68f; // of the height of a button

    /// <summary>The face of her who tells something for a gift.</summary>
    public static Sprite? Teller => Pictures.FindPortrait("pella");

    /// <summary>Where the gift is there already, and she only joins in. No sum stands on it: a neighbour isn't a bargain.</summary>
    public static T ChatButton<T>(this Builder b, Component parent) where T : Button =>
        b.FilmButton<T>(parent, 360, 76, "film.pella.chat");

    /// <summary>Leads to a film: wood with the face of its teller.</summary>
    public static T FilmButton<T>(this Builder b, Component parent, float width, float height, string key = "verb.watch") where T : Button
    {
        var button = b.Button<T>(parent, ButtonColor.Wood, key, width, height);
        var face = b.Picture(button.Face().Content, Teller, height * FaceShare).KeepingWidth(height * FaceShare);
        face.Transform.SiblingIndex = 0;
        button.Face().Content.Object.Get<Row>()!.Spacing = 8;
        return button;
    }
}
