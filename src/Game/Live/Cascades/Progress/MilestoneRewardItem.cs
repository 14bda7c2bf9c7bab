using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Cascades.Progress;

/// <summary>The card of one stage.</summary>
public sealed class MilestoneRewardItem : Component
{
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public Image PanelBackground { get; set; } = null!; // all of these are set by the template
    public StepBadge MilestoneNumber { get; set; } = null!;
    public ResourceRewardArea RewardArea { get; set; } = null!;
    public Glow Glow { get; set; } = null!;
    public Image CheckmarkIcon { get; set; } = null!;
    public Label MissingText { get; set; } = null!;

    /// <param name="rewards">What it pays.</param>
    /// <param name="chest">In it stand several, and one can look into it.</param>
    /// <param name="index">From 0.</param>
    /// <param name="missing">Tokens until it is finished; 0 if it isn't the current one.</param>
    /// <param name="isCompleted">It has paid.</param>
    /// <param name="focusedRoot">In front of the neighbours.</param>
    public void Init(IReadOnlyList<ExchangeData> rewards, Sprite chest, int index, int missing, bool isCompleted, RectTransform focusedRoot)
    {
        var isActive = missing > 0;
        SetBackground(isActive, isCompleted);
        MilestoneNumber.Show(index + 1, isCompleted);
        Glow.Object.SetActive(!isCompleted);
        CheckmarkIcon.Object.SetActive(isCompleted);
        MissingText.Object.SetActive(isActive);
        MissingText.Text =
            _localizationManager.GetLocalizedString("cascade.missing", "count", missing.ToString(CultureInfo.InvariantCulture));
        RewardArea.Initialize(rewards, chest, isCompleted, focusedRoot);
    }

    private void SetBackground(bool isActive, bool isCompleted) =>
        PanelBackground.Sprite = Pictures.Ui(isCompleted ? "inset" : isActive ? "card-chosen" : "card");
}
