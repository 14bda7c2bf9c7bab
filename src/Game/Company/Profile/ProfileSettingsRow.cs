/*
 * Builds the settings row with the player's face and name, which opens ProfileEditPopup and has
 * buttons for sharing and rating. Template makes the row and fills its properties; OnStart then
 * wires the buttons and hides the one for rating where there is no store link. ShowName runs at
 * the start, when the language changes and when the popup closes. ProfileInSettings is what puts
 * the row into a list.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Program.State;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Company.Profile;

/// <summary>Who plays here, and how they tell others of it. The rest of the row leads to their profile.</summary>
public sealed class ProfileSettingsRow : Component
{
    /// <summary>
    /// Width of the name while the rating button is shown beside the other two; without it the
    /// label keeps the 218 from the template.
    /// </summary>
    private const float NameWidthBesideThree = 130;

    [Inject] private readonly IProfileManager _profileManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public static Template<ProfileSettingsRow> Template { get; } = new("Player", b =>
    {
        var ground = b.Slice(null, "list-row-own", ISettingsRow.Width, 112).Named("Player");
        var row = ground.Object.Add<ProfileSettingsRow>();
        // The button lies on the ground of the row, so a tap that neither of the round buttons
        // takes opens the profile. The pencil is only a picture.
        row.EditProfileButton = ground.Object.Add<VelButton>();
        row.Avatar = b.Face(ground, 94).CenteredAt(Align.MiddleLeft, 70, 5);
        row.NameText = b.Label(ground, TextStyle.Heading.Colored(Ink.OnWood).Aligned(Align.MiddleLeft).OneLine, "", 218, 46).AsName()
            .At(Align.MiddleLeft, 136, 4);
        var pencil = b.Picture(ground, Pictures.Ui("round"), 76).CenteredAt(Align.MiddleRight, -56, 4);
        b.Icon(pencil, "pencil", 44).CenteredAt(Align.MiddleCenter, 0, 3);
        row.ShareButton = b.RoundButton<VelButton>(ground, "share", 73).CenteredAt(Align.MiddleRight, -144, 4).Named("ShareButton");
        row.RateUsButton = b.RoundButton<VelButton>(ground, "star", 73).CenteredAt(Align.MiddleRight, -232, 4).Named("RateUsButton");
        return row;
    });

    public VelButton EditProfileButton { get; set; } = null!; // these are set by the template
    public VelButton ShareButton { get; set; } = null!;

    /// <summary>Only where the game has a page that takes opinions.</summary>
    public VelButton RateUsButton { get; set; } = null!;
    public Avatar Avatar { get; set; } = null!;
    public Label NameText { get; set; } = null!;

    protected override void OnStart()
    {
        Avatar.Init(_userManager.GetWispAppUID());
        ShowName();
        // The default name is stored as a text key, so what is shown for it depends on the
        // language.
        Listen<LanguageChangedSignal>(ShowName);
        ShareButton.Clicked.Add(Share);
        var hasPage = StoreHelper.HasStoreLink(_userManager);
        RateUsButton.Object.SetActive(hasPage);
        if (hasPage) NameText.Rect().SetSize(new(NameWidthBesideThree, NameText.Rect().Rect.Height));
        RateUsButton.Clicked.Add(() =>
        {
            LogManager.LogAction(LogConstants.SETTINGS_RATEUS);
            StoreHelper.OpenStoreLink(_userManager);
        });
        // ShowName goes along as the callback that the popup runs on closing, so a new name
        // appears in the row. With isForName the popup puts the focus into the name field.
        EditProfileButton.Clicked.Add(() => _popupManager.Show(new ProfileEditPopupData(ShowName, isForName: true)));
    }

    /// <summary>They paste it wherever they like.</summary>
    private void Share() => _tooltip.SayBeside(this, CopiedWords.CopyInvitation(_localizationManager));

    private void ShowName()
    {
        // The popup may close when the row, and the label with it, is already gone.
        if (NameText.IsAlive()) NameText.Text = _profileManager.GetShownName();
    }
}

/// <summary>
/// A row can be made only once there is a list to hold it, so this small object is bound in its
/// place and creates the row when asked.
/// </summary>
public sealed class ProfileInSettings : ISettingsRow
{
    public Component AddTo(RectTransform list) => ProfileSettingsRow.Template.Create(list);
}
