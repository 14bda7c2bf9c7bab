/*
 * Builds the HUD button that leads to the clan and hands its parts to ClanArea, which is bound as
 * IClanArea. ClanDoor, a second entry in the dock, takes its name from the area, so the area's
 * name has to be set first. PopUp stands apart: it animates a badge that already exists.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Emblems;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Dock;

namespace BrindleCove.Game.Company.Clans.Hud;

/// <summary>How the way to the neighbours looks, left of the settings.</summary>
internal static class ClanAreaScene
{
    private const float Size = 104;
    private const float FromRight = 196;
    private const float FromTop = 70;
    private const int AfterEvents = 75;

    public static void AddTo(SceneBuilder b, HudController hud)
    {
        // Size + 16 gives 120 for a button of 104, which leaves 8 units around it on each side.
        var area = b.HudArea<ClanArea>(hud, HudAreaType.Clan, Size + 16, Size + 16).CenteredAt(Align.UpperRight, -FromRight, -FromTop);
        b.Container.Bind<IClanArea>().AsInstance(area);
        area.NameKey = "clan.info.title";
        area.Button = b.PictureButton<VelButton>(area, Pictures.Ui("round-neighbours"), Size).CenteredAt(Align.MiddleCenter)
            .Named("ClanButton");
        area.Flag = b.Icon(area.Button, "clan", 74).CenteredAt(Align.MiddleCenter, 0, 3).Object;
        area.ClanEmblem = b.Emblem(area.Button, 76).CenteredAt(Align.MiddleCenter, 0, 3);

        var locked = b.Icon(area.Button, "clan", 74).CenteredAt(Align.MiddleCenter, 0, 3);
        locked.ShowGrey(opacity: 0.7f);
        b.Icon(locked, "lock", 50).CenteredAt(Align.MiddleCenter, 0, -2);
        area.LockedArea = locked.Object;
        var banner = b.Slice(area.Button, "ribbon-small-purple", 136, 50, 0.5f).CenteredAt(Align.LowerCenter, 0, 2);
        banner.TakesTouches = true; // many click on what they can read
        area.BannerArea = banner.Object;
        area.LevelLockedText = b.Text(banner, TextStyle.On(Ink.OnPurple, 21).OneLine, "", 96, 32).At(Align.MiddleCenter, 0, 4);

        area.NotifText = b.Badge(area.Button, "", 44);
        // The badge is hidden through the parent of its label, as hiding the label alone would
        // leave the rest of it. The locked picture and the banner aren't in this list.
        foreach (var part in (SceneObject[])[area.Flag, area.ClanEmblem.Object, area.NotifText.Transform.Parent!.Object])
            part.SetActive(false);

        var door = b.DockButton<ClanDoor>(hud, HudAreaType.Clan, "clan", AfterEvents);
        door.NameKey = area.NameKey;
        door.Parts.Button.Named("ClanDoorButton");
    }

    /// <summary>Draws the eye once, when there is a number again.</summary>
    public static void PopUp(SceneObject badge)
    {
        badge.Transform.LocalScale = Vector3.Zero;
        // Grows from 0 to 1.15 in 0.18 s, then settles at 1 in 0.1 s; the second step waits for
        // the first, so they don't pull at the same scale.
        badge.Transform.ScaleTo(1.15f, 0.18f).Eased(Ease.OutQuad).On(badge.Transform)
            .OnComplete(() => badge.Transform.ScaleTo(1, 0.1f).On(badge.Transform));
    }
}
