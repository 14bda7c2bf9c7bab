/*
 * Registers the templates for decorations, their slots and the popup, and binds the classes that
 * work with them. The two steps are overrides of FeatureInstaller; neither calls the other.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Decorations.Items;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Decorations.Slots;

namespace BrindleCove.Game.Decorations;

public sealed class DecorationsInstaller : FeatureInstaller
{
    public override void RegisterTemplates()
    {
        DecorationItemTemplates.Register();
        DecorationSlotTemplates.Register();
        DecorationPopupTemplate.Register();
    }

    public override void InstallBindings()
    {
        BindService<DecorationManager>();
        BindService<DecorationItemTemplateManager>();
        BindService<DecorationItemIconProvider>();
        BindService<MainDecorationItemInteractionHandler>();
        BindService<DecorationGifts>();
        // Bound only as itself, while the four below are bound under their interfaces too, so that
        // DecorationLook, for example, also answers for IExchangeLook and IDecorationEnergy.
        Container.BindSelf<DecorationFilters>().AsObject().Single();
        Container.BindSelfAndInterfaces<DecorationLook>().AsObject().Single();
        Container.BindSelfAndInterfaces<FreeStands>().AsObject().Single();
        Container.BindSelfAndInterfaces<HaveDecorationItemTaskHandler>().AsObject().Single();
        Container.BindSelfAndInterfaces<PlaceDecorationTaskHandler>().AsObject().Single();
    }
}
