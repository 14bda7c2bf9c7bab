/*
 * Tells the container what makes up the map as data and as scene. RegisterTemplates hands over to
 * MapTemplates, while InstallBindings binds the managers through BindService and the plain helper
 * classes under their own type, as single objects. Classes such as MainMapPlacementDataManager and
 * IslandNames have injected fields that ask for types bound here.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map;

/// <summary>The island as data and as scene. People and clouds have installers of their own; touch and camera share one.</summary>
public sealed class MapSceneInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => MapTemplates.Register();

    public override void InstallBindings()
    {
        BindService<MapInfoManager>();
        // It injects MapInfoManager, MapClearDataManager and MapInPlay by their classes, so the
        // bindings of those three belong with this one.
        BindService<MainMapPlacementDataManager>();
        BindService<MapClearDataManager>();
        BindService<EssentialMapItemsManager>();
        BindService<MainMapItemCustomStateDataManager>();
        BindService<MetaManager>();
        BindService<MapItemInfoManager>();

        Container.BindSelf<IslandNames>().AsObject().Single();
        Container.BindSelf<MapWords>().AsObject().Single();
        Container.BindSelf<OwedRewards>().AsObject().Single();
        Container.BindSelf<MapInPlay>().AsObject().Single();
        BindService<MapLoadManager>();
        BindService<MapItemTemplateManager>();
        BindService<StaticItemAtlasManager>();
        BindService<MapZoomWrapper>();
        BindService<MapSortingManager>();
        BindService<MapMaterialReferences>();
        Container.BindSelf<ItemPortraits>().AsObject().Single();
    }
}
