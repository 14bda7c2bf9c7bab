namespace BrindleCove.Game.Live.Season;

/// <summary>Dresses windows for a season. What its theme says nothing of stays as it is, but for guests and large pictures.</summary>
public sealed class GoldPassThemeApplier
{
    private const string StandIn = "Character_Tobo";

    [Inject] private readonly GoldPassThemeProvider _provider = null!;
    [Inject] private readonly IAcquaintances _acquaintances = null!;

    public static void SetFrame(PopupFrame frame, GoldPassThemeData? theme)
    {
        if (theme == null) return;
        frame.SetRibbon(theme.Ribbon);
        SetTitle(frame, theme.GoldPassPopupThemeInfo.TitleTranslationKey);
    }

    public static void SetTitle(PopupFrame frame, string? key)
    {
        if (!string.IsNullOrEmpty(key)) frame.Title.Write(key);
    }

    /// <summary>Tobo stands in for whom the player hasn't met yet.</summary>
    /// <param name="image">In the window.</param>
    /// <param name="character">"Character_" and their name.</param>
    public void SetGuest(Image image, string character)
    {
        var isKnown = _acquaintances.HaveMet(character[(character.IndexOf('_', StringComparison.Ordinal) + 1)..]);
        SetImage(image, _provider.GetSprite(isKnown ? character : StandIn));
    }

    public void SetToken(Image image) => SetImage(image, _provider.GetGoldPassTokenIcon(GoldPassTokenIconType.Default));

    public void SetImage(Image image, GoldPassThemeData? theme, ThemeOverrideComponent component)
    {
        if (theme != null) SetImage(image, _provider.GetOverrideSprite(theme.Id, component));
    }

    /// <summary>One of the large pictures. Without a name nothing is shown there.</summary>
    public static void SetScene(Image image, string? name)
    {
        var scene = Pictures.FindScene(name ?? "");
        image.Sprite = scene;
        image.Enabled = scene != null;
    }

    private static void SetImage(Image image, Sprite? sprite)
    {
        if (sprite != null) image.Sprite = sprite;
    }
}
