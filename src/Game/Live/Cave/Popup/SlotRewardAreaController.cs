using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>Below the hollows: what came back, or a few words.</summary>
public sealed class SlotRewardAreaController : Component
{
    private const float WidthOfOne = 296;
    private const float WidthOfEach = 198;

    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    public LocalizedLabelUI Title { get; set; } = null!; // both are set by the template
    public IReadOnlyList<AmountParts> Rewards { get; set; } = [];

    /// <summary>Nothing came back: the words.</summary>
    public void ShowRewards(IReadOnlyList<ExchangeData> rewards)
    {
        Title.Object.SetActive(rewards.Count == 0);
        for (var i = 0; i < Rewards.Count; i++)
        {
            Rewards[i].Root.Object.SetActive(i < rewards.Count);
            if (i >= rewards.Count) continue;
            _inventoryInfoProvider.SetIcon(Rewards[i].Icon, rewards[i]);
            Rewards[i].Text.Text = string.Create(CultureInfo.InvariantCulture, $"+{rewards[i].Value}");
        }

        this.Rect().SetSize(this.Rect().Rect.Size with { X = Math.Max(WidthOfOne, rewards.Count * WidthOfEach) });
        if (rewards.Count > 0) Transform.Punch(new(0.08f, 0.08f, 0), 0.3f, 3);
    }

    public void ShowTitle() => ShowRewards([]);
}
