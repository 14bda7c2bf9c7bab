using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Quests.Detail;

/// <summary>What the quest brings, at the foot of the panel.</summary>
public sealed class StoryQuestDetailUIRewardsArea : Component
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    /// <summary>As many as are shown.</summary>
    public IReadOnlyList<AmountParts> RewardItems { get; set; } = []; // set by the template

    /// <summary>False if there is nothing to show.</summary>
    public bool Init(List<ExchangeData> rewards)
    {
        var shown = SelectShown(rewards);
        for (var i = 0; i < RewardItems.Count; i++)
        {
            RewardItems[i].Root.Object.SetActive(i < shown.Count);
            if (i >= shown.Count) continue;
            _inventoryInfoProvider.SetNamedIcon(RewardItems[i].Icon, shown[i]);
            RewardItems[i].Text.Text = shown[i].Value.ToString(CultureInfo.InvariantCulture);
        }

        return shown.Count > 0;
    }

    /// <summary>Experience always has a place among them, and stands last.</summary>
    private List<ExchangeData> SelectShown(List<ExchangeData> rewards)
    {
        var experience = rewards.Find(reward => reward is { Type: ExchangeType.Score, SubType: ScoreType.Experience });
        var others = rewards.Where(reward => reward != experience);
        var places = RewardItems.Count;
        return experience == null ? [.. others.Take(places)] : [.. others.Take(places - 1), experience];
    }
}
