/*
 * Shows the pictures and texts of a feature that the player has touched too early. Register stores
 * a template that builds the window with its elements still unfilled. LockedFeatures then asks for
 * the popup with a FeatureUnlockPopupData, and OnStart fills the elements from it. Sprite names
 * and text keys come from FeatureTypeHelper, while the short description arrives finished, because
 * the caller has already put the level or another value into it.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Economy.Unlocks.Popup;

/// <summary>Whets the appetite for something that the player has touched before its time.</summary>
public sealed class FeatureUnlockPopup : GamePopup<FeatureUnlockPopupData>
{
    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public Image Background { get; set; } = null!; // all of these are set by the template
    public Image FeatureIcon { get; set; } = null!;
    public Image RequirementIcon { get; set; } = null!;
    public Image ShortDescBackground { get; set; } = null!;
    public Label TitleText { get; set; } = null!;
    public Label ShortDescText { get; set; } = null!;
    public Label DescText { get; set; } = null!;

    /// <summary>
    /// The template's key ends in the same nameof that FeatureUnlockPopupData hands to PopupData,
    /// so a rename of the class keeps the two in step.
    /// </summary>
    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(FeatureUnlockPopup), b =>
    {
        var popup = b.Popup<FeatureUnlockPopup>(760, 790, footer: false);
        popup.TitleText = popup.Frame().Title;
        popup.Background = b.Picture(popup.Body, null, 400).Sized(560, 400).At(Align.UpperCenter, 0, 0);
        popup.FeatureIcon = b.Picture(popup.Body, null, 360).Sized(480, 360).At(Align.UpperCenter, 0, -14);
        // Offsets count down from the top of the body: the background takes 400, this strip begins
        // at 410 and ends at 506, and the description follows at 524. Whoever changes one height
        // has to move what lies below it.
        popup.ShortDescBackground = b.Slice(popup.Body, "panel-parchment", 600, 96).At(Align.UpperCenter, 0, -410);
        // This icon is replaced in OnStart, for decorations by one of their own.
        popup.RequirementIcon = b.Icon(popup.ShortDescBackground, "experience", 70).CenteredAt(Align.MiddleLeft, 64, 2);
        popup.ShortDescText = b.Label(popup.ShortDescBackground, TextStyle.Heading, "", 410, 60).At(Align.MiddleCenter, 25, 2);
        popup.DescText = b.Label(popup.Body, TextStyle.Body, "", 600, 90).At(Align.UpperCenter, 0, -524);
        return popup;
    });

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        // For Tavern the four sprites are Background_Tavern, Feature_Tavern,
        // Requirement_Experience and ShortDescBackground_Common.
        var type = Data.FeatureType;
        Show(Background, FeatureTypeHelper.GetBackgroundSpriteName(type));
        Show(FeatureIcon, FeatureTypeHelper.GetFeatureIconSpriteName(type));
        Show(RequirementIcon, FeatureTypeHelper.GetRequirementSpriteName(type));
        Show(ShortDescBackground, FeatureTypeHelper.GetShortDescBackgroundSpriteName(type));
        TitleText.Text = _localizationManager.GetLocalizedString(FeatureTypeHelper.GetTitleTranslationKey(type));
        // Already in the player's language, so it must not go through GetLocalizedString, which
        // takes keys.
        ShortDescText.Text = Data.ShortDescText;
        DescText.Text = _localizationManager.GetLocalizedString(FeatureTypeHelper.GetDescription(type));
    }

    /// <summary>
    /// The four sprites come from one bundle under names made of the enum member, so renaming a
    /// member means renaming its pictures too.
    /// </summary>
    private void Show(Image image, string spriteName) =>
        _thumbnailProvider.SetSprite(image, DynamicSpriteBundleNames.FEATURE_UNLOCK_THUMBNAILS_BUNDLENAME, spriteName);
}

/// <param name="featureType">What was touched too early.</param>
/// <param name="shortDescText">What it waits for, in the player's language.</param>
public sealed class FeatureUnlockPopupData(FeatureType featureType, string shortDescText) : PopupData(nameof(FeatureUnlockPopup))
{
    public FeatureType FeatureType => featureType;
    public string ShortDescText => shortDescText;
}
