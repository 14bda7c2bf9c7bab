namespace BrindleCove.Game.Quests.List;

/// <summary>Lets rows be seen whole, and cuts a list that is too long.</summary>
public sealed class QuestListRoom : Component
{
    /// <summary>Rows grow and glow a little beyond their places.</summary>
    private const float Overhang = 40;

    /// <summary>Below a longer list, where the next row would lie behind the buttons.</summary>
    private const float ShortOverhang = 6;

    public BaseQuestsArea Area { get; set; } = null!; // both are set by the scene
    public float FullHeight { get; set; }

    protected override void OnLateUpdate()
    {
        var isLong = Area.Rows.View.Content.Rect.Height > FullHeight;
        Area.Rows.View.Viewport.Object.Get<RectMask>()!.Padding = new(-Overhang, -Overhang, -Overhang, isLong ? -ShortOverhang : -Overhang);
    }
}
