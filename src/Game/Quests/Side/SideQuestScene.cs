/*
 * Lays the side quest counter into the HUD: a plate with the shut chest, a caption and a goal bar.
 * The area gets the plate as both its view and its button, and the bar as its slider.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Quests.Side;

/// <summary>The chest of an island's wishes, below the quests.</summary>
public static class SideQuestScene
{
    public static void AddTo(SceneBuilder b, HudController hud)
    {
        var area = b.HudArea<MapSideQuestsArea>(hud, HudAreaType.MapSideQuest, 300, 96).CenteredAt(Align.LowerLeft, 172, 74);
        var plate = b.Slice(area, "counter", 290, 92).CenteredAt(Align.MiddleCenter);
        area.ViewArea = plate.Object;
        area.MapSideQuestsButton = plate.Object.Add<VelButton>();
        b.Picture(plate, Pictures.Ui("reward-chest-closed"), 92).CenteredAt(Align.MiddleLeft, 40, 4);
        var name = b.Text(plate, TextStyle.Counter.Sized(25).OneLine, "sidequests.here", 186, 32).CenteredAt(Align.MiddleCenter, 38, 21);
        // Longer translations shrink from 25 towards 16 to stay on the one line.
        name.TargetLabel!.FitFontSize = (16, 25);
        area.TaskSlider = b.GoalBar(plate, 184, 32).CenteredAt(Align.MiddleCenter, 38, -15);
    }
}
