using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Live;

namespace BrindleCove.Game.Company.Profile;

/// <summary>
/// Somebody's face in a ring: wood, teal for the player themselves, gold for whoever has the pass of the season. It follows what
/// becomes known of them. Build it with <see cref="FaceBuilders.Face"/>.
/// </summary>
public class Avatar : Component
{
    [Inject] private readonly IProfileManager _profileManager = null!;
    [Inject] private readonly IGoldPassManager _goldPassManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private string? _userId;

    public Image AvatarImage { get; set; } = null!; // all of these are set by the builder
    public SceneObject DefaultFrame { get; set; } = null!;
    public SceneObject SelfFrame { get; set; } = null!;
    public SceneObject GoldPassFrame { get; set; } = null!;

    /// <summary>The player themselves.</summary>
    public bool Self { get; private set; }
    public bool IsGoldPassActive { get; private set; }

    protected AvatarInfo AvatarInfo { get; private set; }

    // The player's own id changes when somebody who began without the backend gets their account.
    protected string UserId => Self ? _userManager.GetWispAppUID() : _userId ?? "";

    /// <summary>Shows somebody, from now on. May be called again for another.</summary>
    public void Init(string userId)
    {
        (_userId, Self) = (userId, userId == _userManager.GetWispAppUID());
        Listen();
        Refresh();
    }

    /// <summary>Shows a picture that isn't known by a user.</summary>
    public void SetAvatar(Sprite? sprite)
    {
        if (sprite != null) AvatarImage.Sprite = sprite;
    }

    protected virtual void Refresh()
    {
        if (_userId == null) return;
        RefreshAvatar();
        RefreshFrame();
    }

    protected virtual void RefreshAvatar()
    {
        AvatarInfo = _profileManager.GetUserAvatarInfo(UserId);
        // In a list it may still show somebody else.
        if (AvatarInfo.AvatarId == 0) _profileManager.SetImageSpriteToNobody(AvatarImage);
        else _profileManager.SetImageSprite(AvatarImage, FindFace(AvatarInfo.AvatarId), AvatarInfo.FacebookId, UserId);
    }

    protected virtual void RefreshFrame()
    {
        IsGoldPassActive = _goldPassManager.IsReady() && _goldPassManager.IsEventActive() && _goldPassManager.IsGoldPassActivated
            && (Self || AvatarInfo.LastGoldPassId == _goldPassManager.CurrentGoldPassId);
        DefaultFrame.SetActive(!IsGoldPassActive && !Self);
        SelfFrame.SetActive(!IsGoldPassActive && Self);
        GoldPassFrame.SetActive(IsGoldPassActive);
    }

    protected virtual void AvatarChanged(UserAvatarChangedSignal signal)
    {
        if (signal.UserId == UserId) Refresh();
    }

    protected override void OnDestroy() => StopListening();

    protected override void OnStart()
    {
        if (!_profileManager.IsReady() || !_goldPassManager.IsReady()) StartRoutine(RefreshOnceReady());
    }

    /// <summary>Others may play a newer game: whose face this one doesn't have gets another, as if their own picture couldn't be had.</summary>
    private int FindFace(int avatarId) =>
        _profileManager.GetAllAvatarInfoList().Any(avatar => avatar.Type == avatarId) ? avatarId : _profileManager.GetFacebookAvatarType();

    private IEnumerator RefreshOnceReady()
    {
        while (!_profileManager.IsReady()) yield return null;
        Refresh();
        while (!_goldPassManager.IsReady()) yield return null;
        Refresh();
    }

    private void Listen()
    {
        StopListening();
        _signalBus.Subscribe<UserAvatarChangedSignal>(AvatarChanged);
        _signalBus.Subscribe<GoldPassEventTicketActivatedSignal>(Refresh);
        _signalBus.Subscribe<GoldPassEventFinishSignal>(Refresh);
    }

    private void StopListening()
    {
        _signalBus.TryUnsubscribe<UserAvatarChangedSignal>(AvatarChanged);
        _signalBus.TryUnsubscribe<GoldPassEventTicketActivatedSignal>(Refresh);
        _signalBus.TryUnsubscribe<GoldPassEventFinishSignal>(Refresh);
    }
}
