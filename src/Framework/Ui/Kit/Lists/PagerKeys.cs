using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Kit.Lists;

/// <summary>The left and right key do what the arrows at the sides do, while the window is on top and the player sees it.</summary>
internal sealed class PagerKeys : Component
{
    private BasePopup _window = null!; // set by OnStart

    public PagerParts Pager { get; set; } = null!; // set by the template

    protected override void OnStart() => _window = Object.GetAbove<BasePopup>()!;

    protected override void OnUpdate()
    {
        if (Input.KeyDown(Key.Right)) Click(Pager.Next);
        else if (Input.KeyDown(Key.Left)) Click(Pager.Previous);
    }

    private void Click(VelButton arrow)
    {
        if (_window.PopupManager.Hears(_window) && arrow.Object.ActiveInHierarchy) arrow.OnSubmit();
    }
}
