using System.Text.RegularExpressions;

namespace BrindleCove.Tools.Cheats.Overlay;

/// <summary>An entry in the list.</summary>
public sealed partial class CheatButtonItem : Component
{
    public BaseCheat Cheat { get; private set; } = null!; // set before it is shown
    public Label Label { get; set; } = null!; // these are set by the template
    public Button Button { get; set; } = null!;
    public Image Icon { get; set; } = null!;
    public Image StarImage { get; set; } = null!;
    public Image ChosenImage { get; set; } = null!;

    public void SetCheat(BaseCheat cheat, Action<CheatButtonItem> choose)
    {
        Cheat = cheat;
        Label.Text = WordEnds().Replace(cheat.GetCheatName(), "$1 $2");
        Icon.Sprite = Pictures.Icon(cheat.Icon);
        StarImage.Object.SetActive(cheat.IsStarred());
        Object.Name = cheat.GetCheatName();
        Button.Clicked.Replace(() => choose(this));
    }

    public void ShowChosen(bool isChosen) => ChosenImage.Object.SetActive(isChosen);

    [GeneratedRegex("([a-z])([A-Z])")]
    private static partial Regex WordEnds();
}
