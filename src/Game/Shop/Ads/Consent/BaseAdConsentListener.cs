using System.Collections;
using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Game.Shop.Ads.Consent;

/// <summary>Does something while the player is asked what they allow, if a server setting wants it.</summary>
public abstract class BaseAdConsentListener : Service
{
    [Inject] private readonly UserManager _userManager = null!;

    /// <summary>The setting.</summary>
    protected abstract string AdConsentListenerKey { get; }

    public override IReadOnlyList<IService?> GetDependencies() => [_userManager];

    protected abstract void OnAdConsentShown();
    protected abstract void OnAdConsentHidden();

    protected override IEnumerator InitializeManager()
    {
        if (_userManager.IsSettingOn(AdConsentListenerKey))
        {
            Listen<AdConsentShownSignal>(OnAdConsentShown);
            Listen<AdConsentHiddenSignal>(OnAdConsentHidden);
        }

        SetManagerReady();
        yield break;
    }
}

/// <summary>The island waits for their answer.</summary>
public sealed class PauseOnConsentListener : BaseAdConsentListener
{
    /// <summary>None while it doesn't wait.</summary>
    private float? _formerScale;

    protected override string AdConsentListenerKey => "EnableAdConsentPauseListener";

    /// <summary>The game may begin anew before they have answered, and time must not stand still then.</summary>
    public override void Dispose() => OnAdConsentHidden();

    protected override void OnAdConsentShown()
    {
        _formerScale ??= Time.Scale;
        Time.Scale = 0;
    }

    protected override void OnAdConsentHidden()
    {
        Time.Scale = _formerScale ?? Time.Scale;
        _formerScale = null;
    }
}
