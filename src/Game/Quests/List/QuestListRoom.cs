using BrindleCove.Game.Hud.Dock;

namespace BrindleCove.Game.Quests.List;

/// <summary>Shares the left edge of the screen with the buttons below the list, which move as rows come and go.</summary>
public sealed class QuestListRoom : Component
{
    /// <summary>Rows grow and glow a little beyond their places.</summary>
    private const float Overhang = 40;

    /// <summary>Below a longer list, where the next row would lie behind the buttons.</summary>
    private const float ShortOverhang = 6;

    public BaseQuestsArea Area { get; set; } = null!; // all of these are set by the scene
    public ScreenDock Dock { get; set; } = null!;
    public float Top { get; set; }
    public float FullHeight { get; set; }

    protected override void OnStart() => Dock.KeepLeftBelow(FindEnd);

    protected override void OnLateUpdate()
    {
        var (view, height) = (this.Rect(), FullHeight - Dock.HeightOfLeft);
        if (view.Rect.Height != height) view.SetSize(view.Rect.Size with { Y = height });
        var isLong = Area.Rows.View.Content.Rect.Height > height;
        Area.Rows.View.Viewport.Object.Get<RectMask>()!.Padding = new(-Overhang, -Overhang, -Overhang, isLong ? -ShortOverhang : -Overhang);
    }

    private float FindEnd() => Area.IsShown() ? Top + Math.Min(this.Rect().Rect.Height, Area.Rows.View.Content.Rect.Height) : 0;
}
