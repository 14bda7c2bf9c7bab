using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Company.Profile;

/// <summary>Who plays here. The whole row leads to his profile.</summary>
public sealed class ProfileSettingsRow : Component
{
    private const float Width = 540;

    [Inject] private readonly IProfileManager _profileManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    public static Template<ProfileSettingsRow> Template { get; } = new("Player", b =>
    {
        var ground = b.New<Image>("Player").Sized(Width, 112);
        (ground.Sprite, ground.Kind) = (Pictures.Ui("list-row-own"), ImageKind.NineSlice);
        var row = ground.Object.Add<ProfileSettingsRow>();
        row.EditProfileButton = ground.Object.Add<VelButton>();
        row.Avatar = b.Face(ground, 94).CenteredAt(Align.MiddleLeft, 70, 5);
        row.NameText = b.Label(ground, TextStyle.Heading.Colored(Ink.OnWood).Aligned(Align.MiddleLeft), "", 290, 46).At(Align.MiddleLeft, 136, 4);
        row.NameText.Markup = false;
        var pencil = b.Picture(ground, Pictures.Ui("round"), 76).CenteredAt(Align.MiddleRight, -56, 4);
        b.Icon(pencil, "pencil", 44).CenteredAt(Align.MiddleCenter, 0, 3);
        return row;
    });

    public VelButton EditProfileButton { get; set; } = null!; // these are set by the template
    public Avatar Avatar { get; set; } = null!;
    public Label NameText { get; set; } = null!;

    protected override void OnStart()
    {
        Avatar.Init(_userManager.GetWispAppUID());
        ShowName();
        Listen<LanguageChangedSignal>(ShowName);
        EditProfileButton.Clicked.Add(() => _popupManager.Show(new ProfileEditPopupData(ShowName)));
    }

    private void ShowName()
    {
        if (NameText.IsAlive()) NameText.Text = _profileManager.GetShownName();
    }
}

public sealed class ProfileInSettings : ISettingsRow
{
    public Component AddTo(RectTransform list) => ProfileSettingsRow.Template.Create(list);
}
