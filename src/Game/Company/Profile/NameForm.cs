using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Profile;

/// <summary>A field for the player's name, and a line beside it that says why one can't be.</summary>
public sealed class NameForm : Component
{
    private const float ShakeSeconds = 0.45f;
    private static readonly Vector3 ShakeAngle = new(0, 0, 3);

    [Inject] private readonly IProfileManager _profileManager = null!;

    public InputField Field { get; set; } = null!; // both are set by the template
    public LocalizedLabelUI Remark { get; set; } = null!;

    /// <summary>
    /// What the player has typed, without blanks at its ends: nobody sees those, but they part words in every sentence about them.
    /// </summary>
    public string Typed => Field.Text.Trim();

    /// <summary>
    /// For a window that has come for the name: nobody needs to click the field first, nor to leave it before the window, unless they have
    /// typed something.
    /// </summary>
    public void FocusIn(BasePopup window)
    {
        var before = Field.Text;
        Field.Focus();
        Field.Escaped.Add(() =>
        {
            if (Field.Text == before && !window.IsClosing) window.OnEscapePressed();
        });
    }

    protected override void OnStart()
    {
        var usual = Remark.localizationKey;
        Field.Changed.Add(_ =>
        {
            if (Remark.localizationKey != usual) Remark.SetLocalizationTextKey(usual);
        });
        Field.Overfilled.Add(() => Remark.SetLocalizationTextKey("profile.name.long"));
    }

    /// <summary>Takes the name. False: it can't be one. The field says why, and waits for another.</summary>
    public bool Accept()
    {
        var answer = UsernameValidityChecker.IsUsernameValid(Typed, _profileManager.GetUsername());
        if (answer == UsernameValidityResponseType.Success) _profileManager.ChangeUsername(Typed);
        if (answer is UsernameValidityResponseType.Success or UsernameValidityResponseType.NoChange) return true;
        Remark.SetLocalizationTextKey(answer == UsernameValidityResponseType.Reserved ? "profile.name.reserved" : "profile.name.empty");
        Field.Transform.PunchRotation(ShakeAngle, ShakeSeconds, vibrato: 7);
        StartRoutine(FocusField());
        return false;
    }

    /// <summary>Enter takes the keyboard from the field only after everybody has heard of it.</summary>
    private IEnumerator FocusField()
    {
        yield return null;
        Field.Focus();
    }
}
