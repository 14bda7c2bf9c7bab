using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Quests.Side;

/// <summary>The chest of an island's wishes, below the quests.</summary>
public static class SideQuestScene
{
    public static void AddTo(SceneBuilder b, HudController hud)
    {
        var area = b.HudArea<MapSideQuestsArea>(hud, HudAreaType.MapSideQuest, 300, 96).CenteredAt(Align.LowerLeft, 172, 74);
        var plate = b.Slice(area, "counter", 290, 72).CenteredAt(Align.MiddleCenter);
        area.ViewArea = plate.Object;
        area.MapSideQuestsButton = plate.Object.Add<VelButton>();
        b.Picture(plate, Pictures.Ui("reward-chest-closed"), 92).CenteredAt(Align.MiddleLeft, 40, 4);
        area.TaskSlider = b.GoalBar(plate, 184, 38).CenteredAt(Align.MiddleCenter, 38, 2);
    }
}
