using BrindleCove.Framework.Ui.Tooltips;

namespace BrindleCove.Game.Buildings.Upgrade.Popup;

/// <summary>One step in the row: what it brings, and whether it is done, the next one, or still far.</summary>
public sealed class BuildingUpgradeBuffItemsContainer : Component
{
    private const float DoneAlpha = 0.55f;

    public RectTransform Card { get; set; } = null!; // all are set by the template
    public SceneObject NextGround { get; set; } = null!;
    public SceneObject OtherGround { get; set; } = null!;
    public StageStar Star { get; set; } = null!;
    public SceneObject Tick { get; set; } = null!;

    /// <summary>From the step before.</summary>
    public SceneObject Arrow { get; set; } = null!;
    public Component BuffRoot { get; set; } = null!;

    /// <param name="step">From 0.</param>
    /// <param name="stage">How far the building is.</param>
    /// <param name="steps">All of them.</param>
    /// <param name="bubble">Explains what a step brings.</param>
    public void Init(int step, int stage, IReadOnlyList<BuildingUpgradeInfo> steps, BubbleInfoComponent bubble)
    {
        Star.Show(StageStar.NumberOf(step + 1));
        NextGround.SetActive(step == stage);
        OtherGround.SetActive(step != stage);
        Tick.SetActive(step < stage);
        Arrow.SetActive(step > 0);
        if (step == 0) this.Sized(Card.Rect.Width, this.Rect().Rect.Height); // no room for an arrow
        foreach (var buff in steps[step].Buffs)
        {
            var item = BuildingUpgradeTemplates.Buff.Create(BuffRoot.Transform);
            item.Bubble = bubble;
            item.Init(buff);
            if (step < stage) item.Icon.ShowGrey(opacity: DoneAlpha);
        }
    }
}
