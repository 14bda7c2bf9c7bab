using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.Game.Company.Clans.Popup.Shared;

/// <summary>What members are called on the screen.</summary>
public sealed class MemberNames
{
    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    /// <param name="written">For who is no member any more.</param>
    public string Of(string userId, string? written) =>
        Show(_clanManager.GetClanMemberName(userId, written ?? UsernameValidityChecker.DefaultName));

    public string Show(string? name) => PlayerLook.NameOf(name, _localizationManager);
}
