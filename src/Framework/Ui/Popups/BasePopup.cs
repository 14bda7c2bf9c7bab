using System.Collections;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Framework.Ui.Sounds;

namespace BrindleCove.Framework.Ui.Popups;

/// <summary>
/// A window over the game, at the root of a template under "Popups/". It is opened and closed by the
/// <see cref="Popups.PopupManager"/> only, which gives it its data between creation and start.
/// </summary>
public abstract class BasePopup : Component
{
    private const double MostSecondsForPictures = 0.3;

    /// <summary>Frames that show their middle only while the popup moves.</summary>
    public List<Image> fillCenterImages = [];

    /// <summary>Plays "Popup_Enter" and "Popup_Exit". A popup without one appears and goes at once.</summary>
    public StatePlayer? Animator;
    public BasePopupData Data = null!; // these three are set by the popup service
    public PopupManager PopupManager = null!;
    public SoundManager SoundManager = null!;

    private bool _safeDestroyed;

    /// <summary>Where the template puts the contents and the buttons.</summary>
    public RectTransform Body { get; set; } = null!; // set by the template
    public RectTransform Footer { get; set; } = null!;

    /// <summary>The button that the Enter key presses while nothing else has that key. It mustn't spend what is dear.</summary>
    public Button? AcceptButton { get; set; }

    /// <summary>The button with the cross, if it has one.</summary>
    public Button? Cross { get; internal set; }

    /// <summary>
    /// Beside the cross: what the player may want to click next when the window leaves without them. They need a moment to notice that.
    /// </summary>
    public virtual IEnumerable<RectTransform> LikelyNext => [];

    /// <summary>It has been told to close, or has been destroyed.</summary>
    public bool IsClosing => _safeDestroyed || IsLeaving;

    /// <summary>Whoever has opened it has closed it in the same call: it ends as soon as it has begun.</summary>
    internal bool IsLeaving { get; set; }
    internal bool HasBegun => HasStarted;

    /// <summary>It was destroyed without being hidden first.</summary>
    public bool IsDestroying { get; private set; }

    /// <summary>The player may be about to click or press a key for something else when it comes.</summary>
    public virtual bool ComesByItself => Data.ComesByItself || Data.IsFestive || Data is { ComesUnasked: true, IsCalledIn: false };

    /// <summary>The first click beside it puts it away once it is noticed, even if it came by itself: nothing is lost by that.</summary>
    public virtual bool HeedsFirstClickBeside => false;

    /// <summary>
    /// A card at the rim of the game: it blocks nothing, no click beside it closes it, and all other windows come as if it weren't there.
    /// </summary>
    public virtual bool StandsAside => false;

    /// <summary>It waits aside until it is answered there. No key is meant for it.</summary>
    public virtual bool IsPatient => false;

    /// <summary>The player couldn't foresee it: what they click or press at first was meant for something else.</summary>
    internal bool IsSurprise { get; set; }

    /// <summary>False: there is none, and a touch beside the popup reaches the map.</summary>
    public virtual bool IsBlockerVisible => true;

    /// <summary>At 0 nobody sees the blocker, but a touch on it counts as one outside.</summary>
    public virtual float BlockerTransparency => BackgroundBlocker.DefaultBlockerAlpha;

    /// <summary>None keeps the colour that the blocker has, be it that of the popup beneath.</summary>
    public virtual Color? BlockerColor => null;
    public virtual bool PlayOpenCloseSound => true;

    /// <summary>The start callback gets the length of the animation and always comes before the end callback.</summary>
    public virtual void PlayShowAnimation(Action<float> startCallback, Action endCallback, string animationName)
    {
        if (PlayOpenCloseSound) PlayPopupOpenSound();
        PlayAnimation(startCallback, endCallback, animationName, nameof(PlayShowAnimation));
        if (App.IsSeen && Animator.IsAlive()) StartRoutine(AwaitPictures(Animator));
    }

    /// <inheritdoc cref="PlayShowAnimation"/>
    public virtual void PlayHideAnimation(Action<float> startCallback, Action endCallback, string animationName)
    {
        if (PlayOpenCloseSound) PlayPopupCloseSound();
        PlayAnimation(startCallback, endCallback, animationName, nameof(PlayHideAnimation));
    }

    public virtual void PlayPopupOpenSound() => SoundManager.PlaySoundOnceAFrame("popupOpen");
    public virtual void PlayPopupCloseSound() => SoundManager.PlaySoundOnceAFrame("popupClose");

    /// <summary>It can be opened with this data. With other data the popup service doesn't open it.</summary>
    protected internal virtual bool Takes(BasePopupData data) => true;

    /// <summary>The cross at its corner.</summary>
    public virtual void OnCrossPressed() => PopupManager.Hide(this);

    /// <summary>The back key.</summary>
    public virtual void OnEscapePressed() => PopupManager.Hide(this);

    /// <summary>Called while nothing else has the Enter key. A button that isn't to be seen means nothing.</summary>
    public virtual void OnEnterPressed()
    {
        if (AcceptButton.Alive() is { Object.ActiveInHierarchy: true } button) button.OnSubmit();
    }

    /// <summary>
    /// Called once when it begins to close, in whatever way. Overrides call the base, pay out what is still owed and then
    /// call the data's callback. Also called when the player quits. Not called when the game starts again, nor for a card that
    /// stands aside and goes with its scene.
    /// </summary>
    public virtual void OnClose() => _safeDestroyed = true;

    /// <summary>A press on the dimmed background.</summary>
    public virtual void OnOutsideClick() { }

    /// <summary>For whoever can't know whether somebody else has closed it meanwhile.</summary>
    public void CloseIfOpen()
    {
        if (this.IsAlive() && !IsClosing) PopupManager.Hide(this);
    }

    protected override void OnDestroy()
    {
        // A popup that the service never got, or whose service is gone with the whole game, has nobody to tell.
        // Nor has one that stands aside: it goes with its scene, and what it hasn't paid yet is owed still.
        if (_safeDestroyed || StandsAside || PopupManager is not { IsDisposed: false }) return;
        if (!IsLeaving && !QuitHelper.GetInstance().IsQuitting) // the end of the game takes all windows along
            App.Log(LogKind.Error, Object.Name + " destroyed with Destroy or DestroyImmediate");
        IsLeaving = false;
        IsDestroying = true;
        OnClose();
        PopupManager.RestoreState();
    }

    /// <summary>Stays unseen until it is complete. Most windows choose some of their pictures as they start.</summary>
    private IEnumerator AwaitPictures(StatePlayer animator)
    {
        animator.Speed = 0;
        yield return null;
        yield return PicturesInView.WaitBelow(Object, MostSecondsForPictures);
        animator.Speed = 1;
    }

    private void PlayAnimation(Action<float> startCallback, Action endCallback, string animationName, string caller)
    {
        if (!Animator.IsAlive())
        {
            App.Log(LogKind.Warning, $"{Object.Name} doest have animator. Override {caller} if you dont want default popup animation.");
            startCallback(0);
            endCallback();
            return;
        }

        Animator.PlayOnce(animationName, _ =>
        {
            FillCenters(false);
            endCallback();
        });
        Animator.Advance(0);
        FillCenters(true);
        startCallback(Animator.Current().Length);
    }

    private void FillCenters(bool on)
    {
        foreach (var image in fillCenterImages) image.FillCenter = on;
    }
}
