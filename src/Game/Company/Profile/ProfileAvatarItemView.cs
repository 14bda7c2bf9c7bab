using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Profile;

public sealed record ProfileAvatarViewData(ProfileAvatarInfo AvatarInfo);

/// <summary>What the cells of the grid share.</summary>
public sealed class ProfileAvatarViewContext
{
    public int SelectedIndex { get; set; } = -1;
    public Action<int> OnCellClicked { get; set; } = _ => { };
}

/// <summary>A face that can be chosen, or is still to be earned.</summary>
public sealed class ProfileAvatarItemView : Cell<ProfileAvatarViewData, ProfileAvatarViewContext>
{
    private const float LockedAlpha = 0.6f;

    [Inject] private readonly IProfileManager _profileManager = null!;

    public Image Card { get; set; } = null!; // all of these are set by the template
    public Image AvatarIcon { get; set; } = null!;
    public VelButton SelectButton { get; set; } = null!;
    public SceneObject InUseIconGo { get; set; } = null!;

    private Image InUseIcon => field ??= InUseIconGo.Get<Image>()!;

    public override void UpdateContent(ProfileAvatarViewData item)
    {
        var type = item.AvatarInfo.Type;
        var (isOwned, isSelected) = (_profileManager.IsAvatarBought(type), Context.SelectedIndex == Index);
        Object.Name = string.Create(CultureInfo.InvariantCulture, $"Avatar_{type}");
        Card.Sprite = Pictures.Ui(isSelected ? "card-chosen" : isOwned ? "card" : "inset");
        AvatarIcon.ShowGrey(!isOwned, LockedAlpha);
        _profileManager.SetImageSprite(AvatarIcon, type);
        InUseIconGo.SetActive(type == _profileManager.GetAvatarType()); // it isn't changed before they accept ..
        InUseIcon.ShowGrey(!isSelected); // .. but two in green would look chosen
        SelectButton.Clicked.Replace(() => Context.OnCellClicked(Index));
    }
}
