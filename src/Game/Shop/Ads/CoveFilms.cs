using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Shop.Ads.Popup;

namespace BrindleCove.Game.Shop.Ads;

/// <summary>Pella praises her turnips. Nobody pays for it, and nothing leaves the machine.</summary>
public sealed class CoveFilms : IAdProvider
{
    [Inject] private readonly PopupManager _popupManager = null!;

    public bool IsRewardAdAvailable() => true;

    public bool ShowRewardAd(Action onReward) => _popupManager.Show(new FilmPopupData(onReward)) != null;
}
