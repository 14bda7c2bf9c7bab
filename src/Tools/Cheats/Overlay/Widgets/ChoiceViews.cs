/*
 * Ties switches, buttons and lists of options to their cheat arguments. SetTarget calls the base
 * first, which stores the argument and at once runs RefreshView, and only then adds its listener,
 * so the first filling comes before anyone listens. After that the listener carries a change from
 * widget to argument, and RefreshView carries it back.
 */
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Tools.Cheats.Overlay.Widgets;

public sealed class CheatArgumentViewBool : CheatArgumentView<CheatArgumentBool>
{
    public Toggle Toggle { get; set; } = null!; // set by the builder

    public override void SetTarget(CheatArgumentBool argument)
    {
        base.SetTarget(argument);
        Toggle.Changed.Add(isOn => Target.Value = isOn);
    }

    public override void RefreshView()
    {
        base.RefreshView();
        if (Toggle.IsOn != Target.Value) Toggle.SetQuietly(Target.Value);
    }
}

public sealed class CheatArgumentViewButton : CheatArgumentView<CheatArgumentButton>
{
    [Inject] private readonly PopupManager _popupManager = null!;

    public Button Button { get; set; } = null!; // set by the builder

    public override void SetTarget(CheatArgumentButton argument)
    {
        base.SetTarget(argument);
        Button.Clicked.Add(Press);
    }

    private void Press()
    {
        // Without a callback a press does nothing.
        if (Target.Callback is { } callback) _popupManager.DoOrTell(callback);
    }
}

public sealed class CheatArgumentViewDropdown : CheatArgumentView<CheatArgumentDropdown>
{
    public Dropdown Dropdown { get; set; } = null!; // set by the builder

    public override void SetTarget(CheatArgumentDropdown argument)
    {
        base.SetTarget(argument);
        Dropdown.Changed.Add(argument.Choose);
    }

    public override void RefreshView()
    {
        base.RefreshView();
        // Options come before the selection, because Selected is an index into them.
        Dropdown.Options = [.. Target.Options];
        Dropdown.SetQuietly(Target.Selected);
    }
}

/// <summary>The same choice with all its options in sight.</summary>
public sealed class CheatArgumentViewOptions : CheatArgumentView<CheatArgumentDropdown>
{
    public List<Toggle> Options { get; } = [];

    public override void SetTarget(CheatArgumentDropdown argument)
    {
        base.SetTarget(argument);
        for (var i = 0; i < Options.Count; i++)
        {
            // A for loop has one i for all its listeners; without this copy each toggle would
            // later choose Options.Count.
            var index = i;
            Options[i].Changed.Add(isOn =>
            {
                // Going from option 0 to 2, only the toggle that turns on chooses.
                if (isOn) Target.Choose(index);
            });
        }
    }

    public override void RefreshView()
    {
        base.RefreshView();
        for (var i = 0; i < Options.Count; i++)
            if (Options[i].IsOn != (i == Target.Selected)) Options[i].SetQuietly(i == Target.Selected);
    }
}
