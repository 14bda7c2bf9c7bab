using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Profile;

/// <summary>Asks for a name before others get to see the player. The callback of its data runs only if they have one then.</summary>
public sealed class NameEditPopup : BrcBasePopup
{
    [Inject] private readonly IProfileManager _profileManager = null!;

    public NameForm Name { get; set; } = null!; // both are set by the template
    public Image Face { get; set; } = null!;

    /// <summary>For what shows the player to others: it begins once they have a name.</summary>
    public static void AskFirst(IProfileManager profileManager, PopupManager popupManager, Action begin)
    {
        if (profileManager.ShouldChangeName()) popupManager.Show(new PopupData(nameof(NameEditPopup), begin));
        else begin();
    }

    protected override void OnStart()
    {
        Name.Field.Placeholder = _profileManager.GetShownName();
        Name.Field.Submitted.Add(_ => Accept());
        _profileManager.SetImageSpriteToCurrentAvatar(Face);
        AcceptButton!.Clicked.Add(Accept);
        Name.FocusIn(this);
    }

    private void Accept()
    {
        if (!Name.Accept()) return;
        PopupManager.Hide(this);
        Data.Callback?.Invoke();
    }
}
