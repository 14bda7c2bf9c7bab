/*
 * Shows gifts as cards in a window, lets the player take one, and builds the templates for all of
 * it. OnStart makes a card for each gift in the popup data and ties its button to OnSelected,
 * which gives the rewards, runs the completing action and lets the other cards shrink before the
 * window closes. Register has to run before the window is shown. The templates also set
 * LayoutRoot, selectionButton and Rewards, on which OnStart and Init rely.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Map.PickOne;

public sealed class SelectableRewardPopupData(List<SelectableRewardGroupInfo> infoList, Action completeAction)
    : PopupData(nameof(SelectableRewardPopup))
{
    public List<SelectableRewardGroupInfo> InfoList => infoList;
    public Action CompleteAction => completeAction;
}

/// <summary>Several gifts, and the player takes one.</summary>
public sealed class SelectableRewardPopup : GamePopup<SelectableRewardPopupData>
{
    private const float ShrinkSeconds = 0.25f;

    [Inject] private readonly FlyingRewards _rewards = null!;

    private readonly List<SelectableRewardPopupItem> _items = [];
    /// <summary>
    /// Set by the first choice and not reset, so one window gives one gift at most.
    /// </summary>
    private bool _isChosen;

    public RectTransform LayoutRoot { get; set; } = null!; // set by the template

    protected override void OnStart()
    {
        foreach (var info in Data.InfoList)
        {
            var item = SelectableRewardTemplates.Item.Create(LayoutRoot);
            item.Init(info.Rewards);
            // The loop variable is new in each round, so each button reports its own card.
            item.selectionButton.Clicked.Add(() => OnSelected(item));
            _items.Add(item);
        }
    }

    /// <summary>The gift is given and the basket goes in one call, so no save knows the one without the other.</summary>
    private void OnSelected(SelectableRewardPopupItem chosen)
    {
        // The window stays open for a while after a choice, and further clicks in that time must
        // not give a second gift.
        if (_isChosen) return;
        _isChosen = true;
        _rewards.Give(chosen.rewardList, chosen.Transform.Position, LogConstants.EARNED_RESOURCES_FROM_MAPITEM);
        Data.CompleteAction();
        foreach (var item in _items.Where(item => item != chosen)) item.Transform.ScaleTo(0, ShrinkSeconds).Eased(Ease.InBack).On(item);
        // Twice 0.25 is half a second: the other cards are gone after the first half, and the
        // chosen one stands alone for the second.
        Tween.Delay(ShrinkSeconds * 2, () =>
        {
            CloseIfOpen(); // the player may have been faster
        }).On(this);
    }
}

/// <summary>One of the gifts.</summary>
public sealed class SelectableRewardPopupItem : Component
{
    private const float Single = 190;
    /// <summary>
    /// Two of these take 248 of the card's 322, while two at the single size would need 380.
    /// </summary>
    private const float Several = 124;

    public VelButton selectionButton { get; set; } = null!; // both are set by the template
    public Row Rewards { get; set; } = null!;
    public IReadOnlyList<ExchangeData> rewardList { get; private set; } = [];

    public void Init(List<ExchangeData> rewards)
    {
        // The icons are made from the same list that OnSelected gives later, so the card shows
        // what the player gets.
        rewardList = rewards.CloneExchangeList();
        var size = rewardList.Count == 1 ? Single : Several;
        foreach (var reward in rewardList) SelectableRewardTemplates.Reward(size).Create(Rewards.Transform).Init(reward);
    }
}

/// <summary>The window and its cards.</summary>
public static class SelectableRewardTemplates
{
    /// <summary>In one gift: a card has no room for more.</summary>
    internal const int MostRewards = 2;

    /// <summary>The window is as wide as these.</summary>
    internal const int MostCards = 3;

    public static Template<SelectableRewardPopupItem> Item { get; } = new(nameof(SelectableRewardPopupItem), b =>
    {
        var card = b.Card(b.New<RectTransform>("Card").Sized(322, 316), 322, 316).At(Align.MiddleCenter);
        // The component sits on the card's parent, so scaling the item shrinks the card with
        // everything on it.
        var item = card.Transform.Parent!.Object.Add<SelectableRewardPopupItem>();
        b.Glow(card, 140).CenteredAt(Align.UpperCenter, 0, -138);
        item.Rewards = b.Row(card, 10).CenteredAt(Align.UpperCenter, 0, -138);
        item.selectionButton = b.Button(card, ButtonColor.Green, "verb.take", 252, 92).CenteredAt(Align.LowerCenter, 0, 4)
            .Named("TakeButton");
        return item;
    });

    /// <summary>
    /// Made anew at each call because the size is part of it, whereas Item is built once.
    /// </summary>
    public static Template<RewardUIElement> Reward(float size) => new(nameof(RewardUIElement), b =>
    {
        var root = b.New<RectTransform>("Reward").Sized(size, size);
        var element = root.Object.Add<RewardUIElement>();
        element.Parts = b.CountedGift(root, size);
        return element;
    });

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(SelectableRewardPopup), b =>
    {
        // Three cards of 322 take 966 of this width; a higher MostCards needs a wider window.
        var popup = b.Popup<SelectableRewardPopup>(1110, 576, "pickone.title", RibbonColor.Gold, footer: false);
        popup.Rect().CenteredAt(Align.MiddleCenter, 0, -120); // the basket stands on it
        var window = popup.Frame().Window;
        b.WorldPicture(window, "gift-basket", 330).CenteredAt(Align.UpperCenter, 0, 150).Transform.MoveToBack();
        // Moved to the back after the basket, so the sunburst ends up behind it.
        b.Picture(window, Pictures.Ui("sunburst"), 1300).CenteredAt(Align.UpperCenter, 0, -40).Transform.MoveToBack();
        b.Text(popup.Body, TextStyle.Hint, "pickone.text", 900, 44);
        var row = b.Row(popup.Body, 20);
        row.Padding = new(0, 0, 0, 40);
        popup.LayoutRoot = row.RectTransform;
        return popup;
    });
}
