using System.Globalization;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Encounters.Popup;

/// <summary>What helps without a turn. Whoever has none left can buy some, if they want <see cref="GemOffers"/>.</summary>
public sealed class EncounterPotions : Component
{
    internal const string AmountKey = "Encounter.Potion.ActionAmount";
    private const string NamedKey = "Encounter.Named.";
    private const string Potion = "potion";
    private const string Cookie = "cookie";

    /// <summary>The pictures of all that helps. The shop has packs of each.</summary>
    internal static readonly IReadOnlyList<string> AllPictures = [Potion, Cookie];

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private EncounterInfo _info = null!; // set by Init

    public VelButton Button { get; set; } = null!; // this and the following: set by the template
    public Image Icon { get; set; } = null!;
    public SceneObject Badge { get; set; } = null!;
    public Label PotionCountText { get; set; } = null!;
    public SceneObject Plus { get; set; } = null!;

    /// <summary>Hit points, without a direction.</summary>
    public int ActionAmount => _configurationManager.GetIntConfiguration(AmountKey, 0);

    /// <param name="picture">Of what helps.</param>
    /// <param name="text">What is said of it.</param>
    internal static string FindKey(string picture, string text) => $"encounter.{picture}s.{text}";

    internal static string PictureFor(EncounterInfo info) => info.PlayerActionType == PlayerActionType.SaveAnimals ? Cookie : Potion;

    private string Picture => PictureFor(_info);
    private int Left => _inventoryManager.GetValue(ExchangeType.PowerUp, PowerUpType.EncounterPotion);

    public void Init(EncounterInfo info)
    {
        _info = info;
        Icon.Sprite = Pictures.Icon(Picture);
        Show();
    }

    public void Show()
    {
        Object.SetActive(!_info.TakesOneTurn && (Left > 0 || _gemOffers.AreOn));
        PotionCountText.Text = Left.ToString(CultureInfo.InvariantCulture);
        Badge.SetActive(Left > 0);
        Plus.SetActive(Left == 0);
    }

    /// <returns>False: none was taken. The player sees the shop, or was told what it is.</returns>
    public bool TryTake()
    {
        if (Left < 1)
        {
            _popupManager.Show(new EncounterPotionShopPopupData(Picture, ActionAmount));
            return false;
        }

        // It is dear, and the button is only a picture: the first touch of each picture says what it is.
        var named = NamedKey + Picture;
        if (!_playerPreferences.Has(named))
        {
            _playerPreferences.Set(named, 1);
            _tooltip.AnimateShow(FindKey(Picture, "use"), ["amount", ActionAmount.ToString(CultureInfo.InvariantCulture)]);
            return false;
        }

        var spent = new ExchangeData(ExchangeType.PowerUp, PowerUpType.EncounterPotion, -1);
        if (!_exchangeManagerWrapper.ProcessAtomic(spent, LogConstants.ENCOUNTER_SPEND_POWERUP)) return false;
        LogManager.LogAction(LogConstants.ENCOUNTER_SPEND_POWERUP, 0);
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(Transform.Position, new(spent));
        return true;
    }
}
