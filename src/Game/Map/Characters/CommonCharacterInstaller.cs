/*
 * Registers the character templates and binds what the people on the map need: managers as
 * services, helpers such as StrollingPlaces as single plain objects. The helpers get their
 * partners by injection, so StrollingPlaces relies on FacesInSight and on the character and move
 * managers being bound here too.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Characters.Figures;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Map.Characters.Movement;

namespace BrindleCove.Game.Map.Characters;

/// <summary>The people on the map.</summary>
public sealed class CommonCharacterInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => CharacterTemplates.Register();

    public override void InstallBindings()
    {
        BindService<CharacterInfoManager>();
        BindService<CharacterFigureManager>();
        BindService<CharacterItemManager>();
        BindService<CharacterAnimationManager>();
        BindService<CharacterManager>();
        BindService<CharacterInteractionManager>();
        BindService<CharacterMoveManager>();
        BindService<CharacterLastStateManager>();
        Container.BindSelfAndInterfaces<Acquaintances>().AsObject().Single();
        Container.BindSelf<FacesInSight>().AsObject().Single();
        Container.BindSelf<FiguresInSight>().AsObject().Single();
        // DefaultIdleBehaviour asks for this one optionally. Without the binding it would raise no
        // error, but lock itself under NotMainScene, and nobody would stroll.
        Container.BindSelf<StrollingPlaces>().AsObject().Single();
        Container.BindSelf<HomeComers>().AsObject().Single();
        Container.BindSelf<CharacterModelFactory>().AsObject().Single();
        Container.BindSelfAndInterfaces<Awakening>().AsObject().Single().Eager();
    }
}
