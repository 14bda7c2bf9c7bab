/*
 * Fills the capsule below the mouth with the rewards of a call and sets the reply. ShowRewards
 * switches between title and amounts, ShowTitle clears both, and ShowReply turns a call into a
 * topic and then into a sentence. Which sentences were used is kept in the injected state saver,
 * not here.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Live.Cave.Calls;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>Below the mouth: what the cave says, and what came back.</summary>
public sealed class SlotRewardAreaController : Component
{
    private const float WidthOfOne = 296;
    private const float WidthOfEach = 198;
    private const string ReplyPrefix = "cave.reply.";

    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly SlotPopupSessionStateSaver _stateSaver = null!;

    public LocalizedLabelUI Title { get; set; } = null!; // these are set by the template
    public Label Reply { get; set; } = null!;
    public IReadOnlyList<AmountParts> Rewards { get; set; } = [];

    /// <summary>Without any, the title stands there.</summary>
    public void ShowRewards(IReadOnlyList<ExchangeData> rewards)
    {
        Title.Object.SetActive(rewards.Count == 0);
        for (var i = 0; i < Rewards.Count; i++)
        {
            // Entries beyond the number of rewards are hidden, so a shorter answer leaves nothing
            // of a longer one before it.
            Rewards[i].Root.Object.SetActive(i < rewards.Count);
            if (i >= rewards.Count) continue;
            _inventoryInfoProvider.SetIcon(Rewards[i].Icon, rewards[i]);
            Rewards[i].Text.Text = string.Create(CultureInfo.InvariantCulture, $"+{rewards[i].Value}");
        }

        // One reward alone would need 198, so the minimum of 296 holds; two give 396 and three
        // 594.
        this.Rect().SetSize(this.Rect().Rect.Size with { X = Math.Max(WidthOfOne, rewards.Count * WidthOfEach) });
        if (rewards.Count > 0) Transform.Punch(new(0.08f, 0.08f, 0), 0.3f, 3);
    }

    public void ShowTitle()
    {
        ShowRewards([]);
        Reply.Text = "";
    }

    /// <summary>There is a word for each answer, and none twice until the game ends. When all are said, nothing stands there.</summary>
    public void ShowReply(SlotCall call)
    {
        // Finding a sentence also marks it as told, so "other" is asked only when the topic has
        // nothing new and something came back.
        var sentence = FindNews(FindTopic(call)) ?? (call.Rewards.Count > 0 ? FindNews("other") : null);
        Reply.Text = sentence == null ? "" : _localizationManager.GetLocalizedString(sentence);
        Reply.Transform.Punch(new(0.06f, 0.06f, 0), 0.3f, 3);
    }

    private string? FindNews(string topic) =>
        _stateSaver.FindNews(_localizationManager.GetLocalizationKeysWithPrefix(ReplyPrefix + topic + ".") ?? []);

    private static string FindTopic(SlotCall call)
    {
        if (call.IsHeist) return "cards";
        if (call.IsTriple) return "three";
        if (call.Rewards.Count == 0) return "nothing";
        // Picks that brought no reward are left out, then the lowest weight decides: of 5 and 40,
        // the pick with 5 is spoken of. At least one pick must match a reward here.
        var rarest = call.Picks.Where(pick => call.Rewards.Any(pick.Reward.GetTuple().IsSameType)).MinBy(pick => pick.Weight)!.Reward;
        return string.Create(CultureInfo.InvariantCulture, $"{rarest.Type}.{rarest.SubType}");
    }
}
