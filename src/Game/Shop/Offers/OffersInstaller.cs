/*
 * Joins the offer features to the game: their popup templates, their two dock buttons, and their
 * objects and services. The three overrides do not call each other.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Shop.Offers.Chain;
using BrindleCove.Game.Shop.Offers.Chain.Popup;
using BrindleCove.Game.Shop.Offers.Help;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Game.Shop.Offers.Present;
using BrindleCove.Game.Shop.Offers.Special;

namespace BrindleCove.Game.Shop.Offers;

/// <summary>Baskets, presents, a helping hand and the gangway.</summary>
public sealed class OffersInstaller : FeatureInstaller
{
    /// <summary>
    /// Popups are looked up by name among the templates. MultipleOfferPopup, for one, logs an error
    /// and hides itself when it finds none.
    /// </summary>
    public override void RegisterTemplates()
    {
        OfferTemplates.Register();
        ChainOfferTemplates.Register();
    }

    public override void AddToHud(SceneBuilder b, HudController hud)
    {
        b.DockButton<OfferArea>(hud, HudAreaType.Offer, "basket", 80).NameKey = "hud.name.baskets";
        b.DockButton<ChainOfferArea>(hud, HudAreaType.ChainOffer, "task-travel", 81).NameKey = "chain.offer.name";
    }

    public override void InstallBindings()
    {
        // Single gives everybody the same object. That matters for WaitingPresents, whose cards
        // are shared: ComplementaryOfferManager picks out its own by their type.
        Container.BindSelf<SpecialOfferChoice>().AsObject().Single();
        Container.BindSelf<ComplementaryOfferHandler>().AsObject().Single();
        Container.BindSelf<WaitingPresents>().AsObject().Single();
        BindService<SpecialOfferManager>();
        BindService<SpecialOfferTriggerManager>();
        BindService<PopOfferManager>();
        BindService<ComplementaryOfferManager>();
        BindService<ChainOfferManager>();
        BindService<ChainOfferCompensationGiver>();
        BindService<ChainOfferAutoPopupShower>();
    }
}
