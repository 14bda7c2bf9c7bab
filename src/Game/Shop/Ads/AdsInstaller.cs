/*
 * Registers the templates of the film and its confirmation, adds the ad button to the HUD, and
 * binds what stands behind them: the film provider, the consent flow, the counts and the services.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Shop.Ads.Consent;
using BrindleCove.Game.Shop.Ads.Popup;
using BrindleCove.Game.Shop.Ads.Provider;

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
        // Bound in one statement, so that provider and consent module are the same CoveFilms
        // object.
        Container.Bind(typeof(IAdProvider), typeof(IAdConsentModule)).To<CoveFilms>().AsObject().Single();
        // With TestAdsForEveryone false, AdActivationManager picks the test unit only for users
        // who aren't of type Player.
        Container.Bind<AdUnits>().AsInstance(new AdUnits("cove-films", "cove-films-test", TestAdsForEveryone: false));
        Container.BindSelf<AdConsentFlow>().AsObject().Single();
        BindService<AdService>();
        BindService<AdLoadRetryController>();
        BindService<PauseOnConsentListener>();
        Container.BindSelf<RewardedAdsModel>().AsObject().Single();
        BindService<RewardedAdInfoManager>();
        BindService<AdActivationManager>();
        BindService<RewardedAdHudManager>();
    }
}
