using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;

namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>The chest closes the market. Whoever has taken what was in it still has customers there, and goes on with them.</summary>
internal sealed class WayBackToMarket
{
    private const float SecondsBetweenLooks = 0.1f;

    /// <summary>A lesson or a scene that was waiting for the windows to go has begun by then.</summary>
    private const int LooksAround = 4;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly QuietMoment _quietMoment = null!;

    /// <summary>As soon as the windows have gone. If anything else comes first, the player stays with that.</summary>
    public void Begin(MapItemDefinition market) => Look(market, LooksAround);

    private void Look(MapItemDefinition market, int looks) => Tween.Delay(SecondsBetweenLooks, () =>
    {
        if (_popupManager.CurrentPopup.Alive() is MerchantPopup { IsClosing: true } or AnimatedRewardPopup) Look(market, looks);
        else if (!_quietMoment.IsCalm || IsLeft(market)) return;
        else if (looks > 0) Look(market, looks - 1);
        else _popupManager.Queue(new MerchantPopupData(market));
    });

    /// <summary>The window would wait for the end of the voyage, and open on another island.</summary>
    private bool IsLeft(MapItemDefinition market) =>
        _expeditionManager.IsChangingExpedition() || _mapLoadManager.GetActiveMapIndex() != market.MapIndex;
}
