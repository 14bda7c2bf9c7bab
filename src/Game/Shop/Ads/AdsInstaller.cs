using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Shop.Ads.Popup;

namespace BrindleCove.Game.Shop.Ads;

/// <summary>Films that pay, as long as the main scene lives.</summary>
public sealed class AdsInstaller : FeatureInstaller
{
    public override void RegisterTemplates()
    {
        FilmPopup.Register();
        RewardedAdConfirmationPopup.Register();
    }

    public override void AddToHud(SceneBuilder b, HudController hud) => RewardedAdHudScene.AddTo(b, hud);

    public override void InstallBindings()
    {
        Container.Bind<IAdProvider>().To<CoveFilms>().AsObject().Single();
        Container.BindSelf<RewardedAdsModel>().AsObject().Single();
        BindService<RewardedAdInfoManager>();
        BindService<AdActivationManager>();
        BindService<RewardedAdHudManager>();
    }
}
