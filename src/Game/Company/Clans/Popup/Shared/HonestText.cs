using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Company.Clans.Popup.Shared;

/// <summary>On a text that says who these people are: where other players are among them, it says that instead.</summary>
public sealed class HonestText : Component
{
    [Inject] private readonly UserManager _userManager = null!;

    protected override void OnStart()
    {
        if (ClanKeys.IsShared(_userManager)) Object.Get<LocalizedLabelUI>()!.localizationKey = "company.shared";
    }
}
