/*
 * Builds the card of one stage and the popup that holds the row of cards, and hands their parts to
 * the components that fill them later. The popup creates one Card per stage, while Register files
 * the popup's own template under its class name, the same name that its data passes on. Card sizes
 * and the number in sight are shared by the layout here and the popup's scrolling, so they must
 * change together.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Rewards.Peek;
using BrindleCove.Game.Economy.Rewards.Track;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Cascades.Progress;

/// <summary>How the stages of a track look.</summary>
public static class MilestoneTemplates
{
    public const int CardsInSight = 5;

    private const float CardWidth = 236;
    private const float CardHeight = 360;
    private const float Gap = 22;
    /// <summary>
    /// The root is this much taller than the card, which stands at its bottom. The badge, 74 high
    /// and centred 4 above the card's edge, rises 41 and so fits into the 44.
    /// </summary>
    private const float BadgeRoom = 44;

    public static Template<MilestoneRewardItem> Card { get; } = new("Milestone", b =>
    {
        var root = b.New<MilestoneRewardItem>("Milestone").Sized(CardWidth, CardHeight + BadgeRoom);
        var card = root.PanelBackground = b.Card(root, CardWidth, CardHeight).At(Align.LowerCenter);
        root.Glow = b.Glow(card, 106).CenteredAt(Align.MiddleCenter, 0, 8);
        root.RewardArea = card.Object.Add<ResourceRewardArea>();
        root.RewardArea.Reward = b.CountedGift(card, 128);
        root.RewardArea.Reward.Root.CenteredAt(Align.MiddleCenter, 0, 8);
        // Same place as the single gift: ResourceRewardArea shows one of the two and hides the
        // other.
        root.RewardArea.RewardChest = b.PeekableReward(card, 128).CenteredAt(Align.MiddleCenter, 0, 8);
        root.RewardArea.RewardChest.TargetText.Object.SetActive(false);
        root.CheckmarkIcon = b.Icon(card, "check", 66).CenteredAt(Align.LowerCenter, 0, 50);
        root.MissingText = b.Label(card, TextStyle.Heading.Sized(27).Colored(Ink.Enough).OneLine, "", CardWidth - 30, 40)
            .CenteredAt(Align.LowerCenter, 0, 48);
        root.MilestoneNumber = b.StepBadge(card, 74);
        root.MilestoneNumber.Root.CenteredAt(Align.UpperCenter, 0, 4);
        return root;
    });

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(MilestoneRewardsPopup), b =>
    {
        var popup = b.Popup<MilestoneRewardsPopup>(1380, 690, footer: false);
        var window = popup.Frame().Window;
        popup.TitleText = popup.Frame().Title.Object.Add<LocalizedLabelUI>();
        var slider = b.GoalBar(window, 770, 50).CenteredAt(Align.UpperCenter, 0, -128);
        popup.ProgressBar = slider.Object.Add<MilestoneProgressBar>();
        popup.ProgressBar.Slider = slider;
        popup.ProgressBar.TokenIcon = b.Icon(slider, "echo", 88).CenteredAt(Align.MiddleLeft);
        // Five cards and four gaps: 5 * (236 + 22) - 22 = 1268, within the popup's width of 1380.
        popup.RewardItems = b.ScrollList(
            window, (CardsInSight * (CardWidth + Gap)) - Gap, CardHeight + BadgeRoom, Gap, horizontal: true).At(Align.LowerCenter, 0, 70);
        popup.FocusedRoot = b.Group(window, "LookedInto").Filling();
        popup.ProgressBar.RewardArea = b.RewardStop(slider).CenteredAt(Align.MiddleRight);
        return popup;
    });
}
