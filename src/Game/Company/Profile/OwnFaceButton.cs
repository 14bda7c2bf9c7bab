/*
 * Puts the player's avatar into the experience area of the HUD and opens the profile editor on a
 * click. AddTo builds the face with a clickable layer over it and hands both to the component,
 * which needs them by OnStart. The face is filled only once the profile manager is ready, at the
 * start and again after an unlock.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;

namespace BrindleCove.Game.Company.Profile;

/// <summary>The player's own face beside their level. It leads to their profile.</summary>
public sealed class OwnFaceButton : Component, IInterruptible
{
    private const float Size = 76;

    [Inject] private readonly IProfileManager _profileManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private Avatar _avatar = null!; // both are set by the builder
    private VelButton _button = null!;

    public static void AddTo(SceneBuilder b, HudController hud)
    {
        var area = hud.Object.GetBelow<ExperienceArea>()!;
        var avatar = b.Face(area, Size).CenteredAt(Align.MiddleRight, -4, 5);
        area.Quiet?.Sights.Add(avatar.Object.Add<CanvasGroup>());
        // Invisible, but it fills the whole avatar and so gives the button its area.
        var ground = b.New<Image>("ProfileButton", avatar.Transform).Filling();
        ground.Color = Color.Clear;
        var face = avatar.Object.Add<OwnFaceButton>();
        (face._avatar, face._button) = (avatar, ground.Object.Add<VelButton>());
    }

    /// <summary>Over a small game the counters stay, but nothing that opens a window of the island.</summary>
    public void LockInterrupt() => Object.SetActive(false);

    public void UnlockInterrupt()
    {
        Object.SetActive(true);
        // Waits anew, as the lock may have come before the face was filled. Avatar.Init may be
        // repeated, so a second run only refreshes it.
        StartRoutine(ShowOnceReady());
    }

    protected override void OnStart()
    {
        _button.Clicked.Add(Open);
        StartRoutine(ShowOnceReady());
    }

    private IEnumerator ShowOnceReady()
    {
        while (!_profileManager.IsReady()) yield return null;
        _avatar.Init(_userManager.GetWispAppUID());
    }

    private void Open()
    {
        // A click while a popup is open is dropped, not remembered for later.
        if (!_popupManager.IsAnyPopupOpen()) _popupManager.Show(new ProfileEditPopupData());
    }
}
