using BrindleCove.Game.Hud.Dock;

namespace BrindleCove.Game.Quests.List;

/// <summary>Shares the left edge of the screen with the buttons below the list, which move as rows come and go.</summary>
public sealed class QuestListRoom : Component
{
    public BaseQuestsArea Area { get; set; } = null!; // all of these are set by the scene
    public ScreenDock Dock { get; set; } = null!;
    public float Top { get; set; }
    public float FullHeight { get; set; }

    protected override void OnStart() => Dock.KeepLeftBelow(FindEnd);

    protected override void OnLateUpdate()
    {
        var (view, height) = (this.Rect(), FullHeight - Dock.HeightOfLeft);
        if (view.Rect.Height != height) view.SetSize(view.Rect.Size with { Y = height });
    }

    private float FindEnd() => Area.IsShown() ? Top + Math.Min(this.Rect().Rect.Height, Area.Rows.View.Content.Rect.Height) : 0;
}
