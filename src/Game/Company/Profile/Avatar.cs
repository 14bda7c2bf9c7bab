using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Live;

namespace BrindleCove.Game.Company.Profile;

/// <summary>
/// Somebody's face in a ring: wood, teal for the player themselves, gold for whoever has the pass of the season, as soon as the player
/// has it, too. It follows what becomes known of them. Build it with <see cref="FaceBuilders.Face"/>.
/// </summary>
public sealed class Avatar : Component
{
    [Inject] private readonly IProfileManager _profileManager = null!;
    [Inject] private readonly IGoldPassManager _goldPassManager = null!;
    [Inject] private readonly UserManager _userManager = null!;

    private string? _userId;

    public Image AvatarImage { get; set; } = null!; // all of these are set by the builder
    public SceneObject DefaultFrame { get; set; } = null!;
    public SceneObject SelfFrame { get; set; } = null!;
    public SceneObject GoldPassFrame { get; set; } = null!;

    /// <summary>What is known of them, as it was last read.</summary>
    public AvatarInfo AvatarInfo { get; private set; }

    /// <summary>The player themselves.</summary>
    public bool Self { get; private set; }
    public bool IsGoldPassActive { get; private set; }

    // The player's own id changes when somebody who began without the backend gets their account.
    private string UserId => Self ? _userManager.GetWispAppUID() : _userId ?? "";

    /// <summary>They have chosen a picture of their own but have none. Players know that choice by this name.</summary>
    private bool IsIncognito =>
        AvatarInfo.AvatarId == _profileManager.GetFacebookAvatarType() && string.IsNullOrEmpty(AvatarInfo.FacebookId);

    /// <summary>Shows somebody, from now on. May be called again for another.</summary>
    public void Init(string userId)
    {
        (_userId, Self) = (userId, userId == _userManager.GetWispAppUID());
        Refresh();
    }

    /// <summary>Shows a picture that belongs to no player.</summary>
    public void SetAvatar(Sprite? sprite)
    {
        if (sprite != null) AvatarImage.Sprite = sprite;
    }

    protected override void OnCreate()
    {
        Listen<UserAvatarChangedSignal>(AvatarChanged);
        Listen<GoldPassEventStartSignal>(Refresh); // a season that is taken up again has its pass already
        Listen<GoldPassEventTicketActivatedSignal>(Refresh);
        Listen<GoldPassEventFinishSignal>(Refresh);
    }

    protected override void OnStart()
    {
        if (!_profileManager.IsReady() || !_goldPassManager.IsReady()) StartRoutine(RefreshOnceReady());
    }

    private void AvatarChanged(UserAvatarChangedSignal signal)
    {
        if (signal.UserId == UserId) Refresh();
    }

    private void Refresh()
    {
        if (_userId == null) return;
        RefreshAvatar();
        RefreshFrame();
    }

    private void RefreshAvatar()
    {
        AvatarInfo = _profileManager.GetUserAvatarInfo(UserId);
        // In a list it may still show somebody else.
        if (AvatarInfo.AvatarId == 0 || IsIncognito) _profileManager.SetImageSpriteToNobody(AvatarImage);
        else _profileManager.SetImageSprite(AvatarImage, FindFace(AvatarInfo.AvatarId), AvatarInfo.FacebookId, UserId);
    }

    private void RefreshFrame()
    {
        IsGoldPassActive = _goldPassManager.IsReady() && _goldPassManager.IsEventActive() && _goldPassManager.IsGoldPassActivated
            && (Self || AvatarInfo.LastGoldPassId == _goldPassManager.CurrentGoldPassId);
        DefaultFrame.SetActive(!IsGoldPassActive && !Self);
        SelfFrame.SetActive(!IsGoldPassActive && Self);
        GoldPassFrame.SetActive(IsGoldPassActive);
    }

    /// <summary>
    /// Others may play a newer game: whose face this one doesn't have gets another, as if their own picture couldn't be had.
    /// </summary>
    private int FindFace(int avatarId) =>
        _profileManager.GetAllAvatarInfoList().Any(avatar => avatar.Type == avatarId) ? avatarId : _profileManager.GetFacebookAvatarType();

    private IEnumerator RefreshOnceReady()
    {
        while (!_profileManager.IsReady()) yield return null;
        Refresh();
        while (!_goldPassManager.IsReady()) yield return null;
        Refresh();
    }
}
