using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Buildings.HudShortcuts;

/// <summary>What the shortcuts add to the main scene: a plank at the lower left.</summary>
public static class ShortcutScene
{
    private const float Height = 124;
    private const float ArrowPlace = 88;
    private const float First = 206;
    private const float Distance = 122;

    /// <summary>The plank begins beyond the edge of the screen.</summary>
    private const float Left = -28;

    public static ShortcutArea AddTo(SceneBuilder b, HudController hud)
    {
        var area = b.HudArea<ShortcutArea>(hud, HudAreaType.Shortcuts, 520, Height).At(Align.LowerLeft, 0, 24);
        area.Widths = (142, 532);
        var plank = b.Slice(area, "header-plate", area.Widths.Folded, Height).At(Align.LowerLeft, Left, 0);
        area.Plank = plank.RectTransform;
        area.Shortcuts =
            [b.Shortcut<MerchantShortcut>(plank, 0), b.Shortcut<CargoPortShortcut>(plank, 1), b.Shortcut<TavernShortcut>(plank, 2)];
        // It stays where it is: a second click must not hit what has come out of the plank
        var arrow = b.Group(plank, "Arrow").Sized(92, 92).CenteredAt(Align.MiddleLeft, ArrowPlace, 4);
        area.Button = b.PictureButton<VelButton>(arrow, Pictures.Ui("arrow-button"), 92).Named("ShortcutsButton")
            .CenteredAt(Align.MiddleCenter);
        area.NotifText = b.Badge(arrow, "", 44);
        plank.Object.SetActive(false); // until an island stands
        return area;
    }

    private static T Shortcut<T>(this Builder b, Component plank, int place) where T : HudShortcut
    {
        var button = b.PictureButton<VelButton>(plank, Pictures.Ui("round"), 108).Named(typeof(T).Name)
            .CenteredAt(Align.MiddleLeft, First + (place * Distance), 4);
        var shortcut = button.Object.Add<T>();
        shortcut.Button = button;
        shortcut.Picture = b.Picture(button, null, 74).CenteredAt(Align.MiddleCenter, 0, 5);
        shortcut.NotifText = b.Badge(button, "", 42);
        shortcut.Object.SetActive(false);
        return shortcut;
    }
}
