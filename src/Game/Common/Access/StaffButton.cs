using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Game.Common.Access;

/// <summary>A button that only the makers see, while they have switched their view on.</summary>
public sealed class StaffButton : Component
{
    [Inject] private readonly CheatAccessController _accessController = null!;

    public VelButton Button { get; set; } = null!; // set by the template

    /// <param name="deed">What it does.</param>
    public void Init(Action deed)
    {
        Object.SetActive(_accessController.ShowsStaffView());
        Button.Clicked.Add(deed);
    }
}

public static class StaffButtonBuilders
{
    /// <summary>Hidden until <see cref="StaffButton.Init"/> finds a maker.</summary>
    public static StaffButton StaffButton(this Builder b, Component parent, string icon)
    {
        var button = b.RoundButton<VelButton>(parent, icon, 72).Named("StaffButton");
        var staff = button.Object.Add<StaffButton>();
        staff.Button = button;
        button.Object.SetActive(false);
        return staff;
    }
}
