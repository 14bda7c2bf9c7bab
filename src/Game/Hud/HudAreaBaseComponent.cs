using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Hud;

/// <summary>
/// A counter or button at the edge of the screen. Features hide, keep or freeze it by name; what is seen follows a frame
/// later, so that any number of changes in one frame lead to one transition.
/// </summary>
public abstract class HudAreaBaseComponent : Component, IAnimatedTweenReach, IMouseRest
{
    /// <summary>The lock that hides what can't be used yet.</summary>
    public const string NotYet = "NotYet";

    private const string TestHide = nameof(TestHide);
    private const string TestShow = nameof(TestShow);
    private const string TestInteractable = nameof(TestInteractable);

    private bool _isShown = true;
    private Routine? _checkLockBinsRoutine;

    /// <summary>Where flying rewards land.</summary>
    public RectTransform TweenTarget = null!; // these three are set by the scene
    public StatePlayer Animator = null!;
    public CanvasGroup CanvasGroup = null!;

    /// <summary>
    /// For an area that a layout places, which has to set <see cref="LayoutElement.Ignore"/> itself when it vanishes. There is none today.
    /// </summary>
    public LayoutElement? LayoutElement;

    /// <summary>Counters that fade while they have nothing to tell.</summary>
    public QuietCounter? Quiet;

    public HudAreaType HudAreaType { get; set; }

    /// <summary>The text that names it to a mouse that rests on it. Empty: it speaks for itself, as the coins do.</summary>
    public string NameKey { get; set; } = "";

    /// <summary>While locked it can't be shown.</summary>
    public StringLockBin HideLockBin { get; } = new();

    /// <summary>While locked it can't be hidden, if it is shown.</summary>
    public StringLockBin ShowLockBin { get; } = new();

    /// <summary>While locked it takes no touches.</summary>
    public StringLockBin InteractableLockBin { get; } = new();

    public bool IsShown() => _isShown;

    /// <summary>It hangs elsewhere for now: in a window, or in front of one while something flies to it.</summary>
    public bool IsLent => Transform.Parent?.Object.Get<HudController>() == null;

    /// <summary>It is shown, or will be as soon as it looks at its locks again.</summary>
    public bool MaySeeIt => WantsToBeSeen && !HideLockBin.IsLocked();

    /// <summary>It stays while something else is played over the map: what the player wins there flies to it.</summary>
    public virtual bool IsCounter => false;

    /// <summary>Whether it lands here when the player gets it.</summary>
    public virtual bool Takes(ExchangeData exchange) => false;

    /// <summary>It stands still and in full sight.</summary>
    public bool IsCompletelyShown() => Animator.Current().Name == HudClips.Shown;

    /// <summary>Nobody has to hide what doesn't want to be seen. Call <see cref="CheckLocks"/> when it changes its mind.</summary>
    protected virtual bool WantsToBeSeen => true;

    /// <summary>What a resting mouse is told: mostly the name of the window to which it leads. Empty: nothing.</summary>
    public virtual string FindName(LocalizationManager texts) => NameKey.Length > 0 ? texts.GetLocalizedString(NameKey) : "";

    public virtual void OnMouseRest() => Object.GetAbove<AreaRemark>()?.ShowName(this);
    public virtual void OnMouseLeave() => Object.GetAbove<AreaRemark>()?.HideName();

    /// <summary>Draws everything anew.</summary>
    public abstract void RefreshView();

    /// <summary>It can't be used yet. Whether players see it with a lock until then, or not at all, is a setting.</summary>
    protected void HideWhile(bool isShut, ConfigurationManager configuration)
    {
        if (isShut && !configuration.GetBoolConfiguration("Hud.ShowsLockedButtons", true)) HideLockBin.Add(NotYet);
        else HideLockBin.Remove(NotYet);
    }

    /// <summary>Answers beside this button with the text of a key.</summary>
    protected void Remark(string localizationKey) => Object.GetAbove<AreaRemark>()?.SayText(this, localizationKey);

    public void SetShown() => Show(HudClips.Shown);
    public void AnimateShow() => Show(HudClips.AnimateShow);
    public void SetHidden() => Hide(HudClips.Hidden);

    public void AnimateHide() => Leave(HudClips.AnimateHide);

    /// <summary>The same without a transition.</summary>
    public void LeaveAtOnce() => Leave(HudClips.Hidden);

    /// <summary>The player should see it, though nothing changes just now.</summary>
    public virtual bool HasNews => false;

    /// <summary>The player needs it now, or somebody points at it.</summary>
    public virtual void SpeakUp() => Quiet?.Speak();

    /// <summary>What flies needs to see where to.</summary>
    public virtual void AwaitTweens() => Quiet?.TellChange();

    public virtual void AnimateTweenReach()
    {
        if (!_isShown) return;
        Quiet?.TellChange();
        Animator.Play(HudClips.TweenReach, from: 0);
        OnAnimateTweenReach();
    }

    public virtual void TellFlying(ExchangeData thing) { }

    public void CheckLocks()
    {
        ApplyInteractableLock(InteractableLockBin.IsLocked());
        CheckShowHideLocksBin();
    }

    /// <summary>These and the following are for makers, who want to see how it comes, goes and takes clicks.</summary>
    public void AddTestHideLock() => HideLockBin.Add(TestHide);
    public void RemoveTestHideLock() => HideLockBin.Remove(TestHide);
    public void AddTestShowLock() => ShowLockBin.Add(TestShow);
    public void RemoveTestShowLock() => ShowLockBin.Remove(TestShow);
    public void AddTestInteractableLock() => InteractableLockBin.Add(TestInteractable);
    public void RemoveTestInteractableLock() => InteractableLockBin.Remove(TestInteractable);

    /// <summary>A lock that has gone within the frame is never seen.</summary>
    public void Test()
    {
        AddTestHideLock();
        RemoveTestHideLock();
    }

    protected override void OnStart()
    {
        CheckLocks();
        HideLockBin.AddLockChangedListener(_ => CheckShowHideLocksBin());
        ShowLockBin.AddLockChangedListener(_ => CheckShowHideLocksBin());
        InteractableLockBin.AddLockChangedListener(ApplyInteractableLock);
    }

    // A check that ended with the inactive object would keep later ones from starting.
    protected override void OnDisable() => _checkLockBinsRoutine = null;

    /// <summary>It begins to leave.</summary>
    protected virtual void OnAnimateHide() { }

    /// <summary>A reward has arrived in sight of the player.</summary>
    protected virtual void OnAnimateTweenReach() { }

    private void Show(string state)
    {
        if (_isShown || !MaySeeIt) return;
        (_isShown, CanvasGroup.BlocksTouches) = (true, true);
        Animator.Play(state, from: 0);
    }

    private void Leave(string state)
    {
        if (_isShown && !ShowLockBin.IsLocked()) OnAnimateHide();
        Hide(state);
    }

    private void Hide(string state)
    {
        if (!_isShown || ShowLockBin.IsLocked()) return;
        (_isShown, CanvasGroup.BlocksTouches) = (false, false); // what can't be seen must not catch the finger
        Animator.Play(state, from: 0);
    }

    private void ApplyInteractableLock(bool isLocked) => CanvasGroup.Interactable = !isLocked;

    private void CheckShowHideLocksBin()
    {
        if (!Object.ActiveInHierarchy) return;
        // A quick hand is there first, and doesn't mean the island behind it. Through a scene, which locks all of them, people only click.
        if (!_isShown) CanvasGroup.BlocksTouches = MaySeeIt && !InteractableLockBin.IsLocked();
        _checkLockBinsRoutine ??= StartRoutine(FollowLocks());
    }

    private IEnumerator FollowLocks()
    {
        yield return null;
        _checkLockBinsRoutine = null;
        if (!_isShown) AnimateShow();
        else if (!MaySeeIt) AnimateHide();
    }
}
