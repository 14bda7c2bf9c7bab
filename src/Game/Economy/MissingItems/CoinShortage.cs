using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Economy.MissingItems;

/// <summary>For whoever can't pay in coins: how many are missing, and the way to the market, where they are earned.</summary>
public sealed class CoinShortage
{
    [Inject] private readonly ExchangeRequiredAmountChecker _requiredAmountChecker = null!;
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;

    /// <summary>
    /// Lets a button say what it does or, in grey, how many coins are missing. It may be pressed all the same: then
    /// <see cref="ShowWay"/> or <see cref="Tell"/>.
    /// </summary>
    public void Label(VelButton button, string text, int price)
    {
        var missing = Missing(price);
        var face = button.Face();
        face.Color = missing > 0 ? ButtonColor.Grey : ButtonColor.Green;
        face.Label.Text = missing > 0 ? _localizationManager.GetLocalizedString("coins.short", Amount(missing)) : text;
        face.Icon?.Object.SetActive(price > 0 && missing == 0); // the words say it, and need the room
        face.Verb?.Object.SetActive(missing == 0);
    }

    public bool IsShort(int price) => Missing(price) > 0;

    /// <summary>These are coins, and gems don't buy them: the player hasn't asked for such offers.</summary>
    public bool MustEarn(ExchangeData missing) => missing is { Type: ExchangeType.Score, SubType: ScoreType.Coin }
        && !_resourceItemManager.IsItemBuyableWithGem(missing.Type, missing.SubType);

    /// <summary>Closes what is open and points at the market.</summary>
    public void ShowWay(int price)
    {
        _popupManager.HideActivePopups();
        _taskHintHelper.ShowMapItem(MapItemType.MerchantBuilding, null);
        Tell(price);
    }

    /// <summary>Where the player is in the middle of something: it stays open.</summary>
    public void Tell(int price) => _tooltip.AnimateShow("coins.short.earn", Amount(Missing(price)));

    private int Missing(int price) => _requiredAmountChecker.GetMissingAmount(ExchangeType.Score, ScoreType.Coin, price);

    private string[] Amount(int missing) => ["amount", _localizationManager.GetLocalizedNumber(missing)];
}
