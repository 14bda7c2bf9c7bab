using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Economy.Rewards.Popup;

/// <summary>A window with rewards. However it closes, the player has taken them.</summary>
public abstract class RewardWindow<TData> : GamePopup<TData> where TData : BasePopupData
{
    [Inject] private readonly IHudController HUDController = null!;

    public VelButton ClaimButton { get; set; } = null!; // both are set by the template
    public ParticleEmitter Confetti { get; set; } = null!;

    /// <summary>It has come so far that the player may take them.</summary>
    protected virtual bool CanClaim => true;

    private string HudLock => GetType().Name;

    public override void OnOutsideClick() => OnClaimButtonClick();
    public override void OnEscapePressed() => OnClaimButtonClick();

    public void OnClaimButtonClick()
    {
        if (CanClaim) CloseIfOpen();
    }

    public override void OnClose()
    {
        base.OnClose();
        HUDController.RemoveHideLockFromAll(HudLock);
        Claim();
        Data.Callback?.Invoke();
    }

    /// <summary>Sends the rewards on their way. Called once.</summary>
    protected abstract void Claim();

    protected override void OnStart()
    {
        HUDController.AddHideLockToAll(HudLock);
        ClaimButton.Clicked.Add(OnClaimButtonClick);
    }
}
