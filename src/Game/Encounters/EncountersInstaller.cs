/*
 * Makes encounters known to the game: RegisterTemplates adds the map item kind and the popup's
 * templates, and InstallBindings binds the services and helpers that they rely on.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Encounters.Popup;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Encounters;

public sealed class EncountersInstaller : FeatureInstaller
{
    /// <summary>See <see cref="MapItemBuilder"/>. Whoever looks different once they are helped has two "stages".</summary>
    public const string Kind = "MapItem.Encounter";

    public override void RegisterTemplates()
    {
        Templates.AddKind(Kind, (b, row) =>
        {
            var item = b.NewMapItem(row);
            item.AddBehaviour<EncounterFXDirector>();
            // Without stage roots there are no looks to switch between, so such an item goes
            // without the behaviour and keeps its one look.
            if (item.StageRoots.Count > 0) item.AddBehaviour<VisualStateItemBehaviour>().VisualRoots.AddRange(item.StageRoots);
            return item;
        });
        EncounterPopupTemplates.Register();
    }

    public override void InstallBindings()
    {
        BindService<MainEncounterManager>();
        BindService<EncounterInteractionHandler>();
        // Single gives everybody who asks the same instance.
        Container.BindSelf<Likings>().AsObject().Single();
        Container.BindSelf<TurnPayment>().AsObject().Single();
        Container.BindSelfAndInterfaces<CompleteEncounterTaskHandler>().AsObject().Single();
        Container.BindSelfAndInterfaces<PotionLook>().AsObject().Single();
    }
}
