using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Common.Company;

/// <summary>
/// Whether the cove has company: clubs with their chat, races against others, and parcels from friends. Most players are alone, and the
/// computer would play all of these people, so nobody hears of them who hasn't asked for it. Whoever has a club keeps it, and where real
/// players share a backend they meet.
/// </summary>
public sealed class CompanySwitch
{
    public const string COMPANY_KEY = "CompanyKey";

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly PlayerChoices _playerChoices = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    public bool IsOn
    {
        get => _playerChoices.IsOn(COMPANY_KEY, usual: _userManager.IsBackendShared());
        set
        {
            var wasOn = IsOn;
            _playerChoices.Set(COMPANY_KEY, value);
            TellIfNot(wasOn);
        }
    }

    /// <summary>They are alone, and have never said whether they want to be.</summary>
    public bool IsUndecided => !IsOn && !_playerChoices.Has(COMPANY_KEY);

    /// <summary>The player has a club. That counts as a wish for company, unless they have said what they want.</summary>
    public void NoteClub()
    {
        if (_playerChoices.Has(COMPANY_KEY)) return;
        var wasOn = IsOn;
        _playerChoices.Assume(COMPANY_KEY, isOn: true);
        TellIfNot(wasOn);
    }

    private void TellIfNot(bool before)
    {
        if (IsOn != before) _signalBus.Fire<CompanySwitchedSignal>();
    }
}

/// <summary>The player has switched company on or off, or has a club now.</summary>
public sealed record CompanySwitchedSignal;
