using BrindleCove.Framework.Ui.Tooltips;

namespace BrindleCove.Game.Buildings.Upgrade.Popup;

/// <summary>One step in the row: what it brings, and whether it is done, the next one, or still far.</summary>
public sealed class BuildingUpgradeBuffItemsContainer : Component
{
    public RectTransform ItemRectTransform { get; set; } = null!; // all are set by the template
    public SceneObject ActiveBuffBg { get; set; } = null!;
    public SceneObject BuffsBg { get; set; } = null!;
    public StageStar StageObj { get; set; } = null!;
    public SceneObject TickObj { get; set; } = null!;

    /// <summary>From the step before.</summary>
    public SceneObject Arrow { get; set; } = null!;
    public Component BuffRoot { get; set; } = null!;

    /// <param name="buffOrder">Which step it is, from 0.</param>
    /// <param name="currentBuildingStage">How far the building is.</param>
    /// <param name="steps">All of them.</param>
    /// <param name="bubble">Explains what a step brings.</param>
    public void Init(int buffOrder, int currentBuildingStage, IReadOnlyList<BuildingUpgradeInfo> steps, BubbleInfoComponent bubble)
    {
        StageObj.Show(StageStar.NumberOf(buffOrder + 1));
        ActiveBuffBg.SetActive(buffOrder == currentBuildingStage);
        BuffsBg.SetActive(buffOrder != currentBuildingStage);
        TickObj.SetActive(buffOrder < currentBuildingStage);
        Arrow.SetActive(buffOrder > 0);
        if (buffOrder == 0) this.Sized(ItemRectTransform.Rect.Width, this.Rect().Rect.Height); // no room for an arrow
        foreach (var buff in steps[buffOrder].Buffs)
        {
            var item = BuildingUpgradeTemplates.Buff.Create(BuffRoot.Transform);
            item.Bubble = bubble;
            item.Init(currentBuildingStage, buffOrder, buff);
        }
    }
}
