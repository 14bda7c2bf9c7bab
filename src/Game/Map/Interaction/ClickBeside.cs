using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>
/// The island stays bright round a small window, so a click beside it is meant for what lies there. It ends the window and does that at
/// once: nobody clicks twice. On mere ground it only ends the window. So it does on what has a price or a condition: that stands
/// everywhere, and nobody pays to leave a window. Windows that don't use this, such as those of ruins and of the ship, only end.
/// </summary>
public sealed class ClickBeside
{
    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly ItemTaps _itemTaps = null!;

    /// <inheritdoc cref="CameraExtensions.FindMeant"/>
    public Hit? FindHit() => _cameraController.GetCamera().FindMeant(_inputWrapper.GetTouchPosition());

    /// <summary>A button of the screen or over the map, which the window has covered without anybody seeing it.</summary>
    public Button? FindButton() => FindTouched().Select(part => part.GetAbove<Button>())
        .FirstOrDefault(button => button != null && button.Object.GetAbove<BasePopup>() == null);

    /// <summary>Ends a little box in a window. A button of the window that was touched beside it does what it says.</summary>
    /// <param name="ground">Lies under the box, over all the window.</param>
    /// <param name="close">Ends the box.</param>
    /// <param name="opener">Has opened the box, so a click on it only ends that. None: it is gone.</param>
    public void Leave(Button ground, Action close, Button? opener)
    {
        var touched = FindTouched();
        var button = touched.Count > 1 && touched[0] == ground.Object ? touched[1].GetAbove<Button>() : null;
        close();
        if (button != opener) button?.OnSubmit();
    }

    /// <summary>Call it when a large window leaves. If something opens now, that comes when the window has gone.</summary>
    /// <param name="about">What the window was about: a click on that is one on ground.</param>
    public void Repeat(MapItem about)
    {
        if (FindButton() is { } button) button.OnSubmit();
        else if (FindHit() is { } hit) Click(hit, about);
    }

    /// <summary>The same for a small one, which has looked for buttons there itself.</summary>
    /// <param name="hit">What lies there.</param>
    /// <param name="about">See <see cref="Repeat"/>.</param>
    public void Click(Hit hit, MapItem? about)
    {
        if (hit.Collider.Object.Get<ClickableBoxCollider>() is { } part) part.Click();
        else if (hit.Collider.Object.Get<MapItemCollider>()?.MapItem is not { } item || item == about
            || _itemTaps.HasPrice(item)) return;
        else
        {
            if (!_mapInteractionManager.IsMapItemLocked(item)) _soundManager.PlaySoundIfExists(IMapInteractionManager.TapSound);
            _itemTaps.Tap(item);
        }
    }

    /// <summary>The front one first.</summary>
    private List<SceneObject> FindTouched()
    {
        var touched = new List<SceneObject>();
        EventSystem.AllUiAt(_inputWrapper.GetTouchPosition(), touched);
        return touched;
    }
}
