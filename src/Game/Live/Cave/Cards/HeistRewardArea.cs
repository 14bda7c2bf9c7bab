using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Live.Cave.Cards;

/// <summary>A gift that lies under the cards, and how many of its cards have been found.</summary>
public sealed class HeistRewardArea : Component
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    private ExchangeData _reward = null!; // set by Init
    private int _lastOpenedCardIndex = -1;

    public Image Ground { get; set; } = null!; // these are set by the template
    public AmountParts Reward { get; set; } = null!;
    public IReadOnlyList<HeistRewardAreaItem> RewardAreaItems { get; set; } = [];

    public void Init(ExchangeData reward, Sprite areaItemIcon)
    {
        _reward = reward;
        _inventoryInfoProvider.SetIcon(Reward.Icon, reward);
        Reward.Text.Text = reward.Value.ToString(CultureInfo.InvariantCulture);
        foreach (var item in RewardAreaItems) item.Init(areaItemIcon);
        Listen<HeistCardOpenedSignal>(OnCardOpened);
    }

    private void OnCardOpened(HeistCardOpenedSignal signal)
    {
        if (signal.Card.Reward != _reward || _lastOpenedCardIndex == RewardAreaItems.Count - 1) return;
        RewardAreaItems[++_lastOpenedCardIndex].SetVisible(true);
        if (_lastOpenedCardIndex == RewardAreaItems.Count - 2) Ground.Sprite = Pictures.Ui("card-chosen"); // one more card wins
    }
}

/// <summary>The place of one card.</summary>
public sealed class HeistRewardAreaItem : Component
{
    private static readonly Color Missing = Color.White.WithAlpha(0.35f);

    public Image Icon { get; set; } = null!; // set by the template

    public void Init(Sprite icon)
    {
        Icon.Sprite = icon;
        SetVisible(false);
    }

    public void SetVisible(bool isActive)
    {
        Icon.Color = isActive ? Color.White : Missing;
        if (isActive) Icon.Transform.Punch(new(0.3f, 0.3f, 0), 0.3f, 3);
    }
}
