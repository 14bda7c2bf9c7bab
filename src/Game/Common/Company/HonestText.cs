using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Common.Company;

/// <summary>On a text that says who these people are: where other players are among them, it says that instead.</summary>
public sealed class HonestText : Component
{
    private const string ToldKey = "Company.Honest";

    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly UserManager _userManager = null!;

    /// <summary>
    /// The player has to know that they are made up, but not to hear it in every window: the first one that says so is the last.
    /// </summary>
    public bool IsOnce { get; set; }

    /// <summary>What it says where others are.</summary>
    public string SharedKey { get; set; } = "company.shared";

    protected override void OnStart()
    {
        if (_userManager.IsBackendShared()) Object.Get<LocalizedLabelUI>()!.SetLocalizationTextKey(SharedKey);
        else if (IsOnce && _playerPreferences.Has(ToldKey)) Object.SetActive(false);
        else if (IsOnce) _playerPreferences.Set(ToldKey, 1);
    }
}
