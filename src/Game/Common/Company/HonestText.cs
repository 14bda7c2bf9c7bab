using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Common.Company;

/// <summary>On a text that says who these people are: where other players are among them, it says that instead.</summary>
public sealed class HonestText : Component
{
    [Inject] private readonly UserManager _userManager = null!;

    /// <summary>What it says where others are.</summary>
    public string SharedKey { get; set; } = "company.shared";

    protected override void OnStart()
    {
        if (_userManager.IsBackendShared()) Object.Get<LocalizedLabelUI>()!.SetLocalizationTextKey(SharedKey);
    }
}
