using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards.Track;

namespace BrindleCove.Game.Live.Cascades.Progress;

/// <summary>The current stage of a track, over the cards of all stages.</summary>
public sealed class MilestoneProgressBar : Component
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    public GoalBar Slider { get; set; } = null!; // these are set by the template
    public Image TokenIcon { get; set; } = null!;
    public RewardStop RewardArea { get; set; } = null!;

    public void SetTokenIcon(ExchangeData tokenType) => _inventoryInfoProvider.SetIcon(TokenIcon, tokenType);

    public void SetProgress(int currentProgress, int targetProgress)
    {
        Slider.Set(currentProgress / (float)Math.Max(1, targetProgress));
        Slider.Text.Text = string.Create(CultureInfo.InvariantCulture, $"{currentProgress}/{targetProgress}");
    }

    /// <summary>All stages are finished: there is nothing left to count.</summary>
    public void SetProgressComplete()
    {
        Slider.Set(1);
        Slider.Text.Object.SetActive(false);
    }
}
