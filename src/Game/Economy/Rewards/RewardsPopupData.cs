using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Economy.Rewards;

/// <summary>A popup that gives rewards, and why it gives them: one reason for each, or a single one for all.</summary>
public abstract class RewardsPopupData(string name, string templateName, int queuePriority) : PopupData(name, templateName, queuePriority, null, null)
{
    public IReadOnlyList<int> ExchangeLogConstants { get; init; } = [];
    public IReadOnlyList<int> ExchangeReasonItemIds { get; init; } = [];

    /// <summary>The key of the title.</summary>
    public required string TranslationKey { get; init; }

    /// <summary>The action that the log notes when it opens.</summary>
    public int? OpenLogConstant { get; init; }

    protected List<SubmitData> WithReasons(IEnumerable<ExchangeData> rewards) =>
        [.. rewards.Select((reward, i) => new SubmitData(reward, Of(ExchangeLogConstants, i), Of(ExchangeReasonItemIds, i)))];

    private static int Of(IReadOnlyList<int> reasons, int index) => index < reasons.Count ? reasons[index] : reasons.FirstOrDefault();
}
