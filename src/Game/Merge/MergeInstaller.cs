using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Looks;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.Game.Story.Guides;
using BrindleCove.MergeGame.Defaults;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.Game.Merge;

public sealed class MergeInstaller : FeatureInstaller
{
    public override void RegisterTemplates()
    {
        BoardTemplates.Add(MergeUtils.TemplateFolder, new MergeBoardLooks());
        Scenes.Define(MergeTableScene.Name, MergeTableScene.Build);
        NetLoft.Register();
    }

    public override void InstallBindings()
    {
        BindService<MergeInfoManager>();
        BindService<MergeAtlasManager>();
        BindService<MergeEnergyManager>();
        BindService<MergeEventManager>();
        BindService<MergeCascadeSignalManager>();
        BindService<MergeOrderManager>();
        BindService<SceneInterruptManager>();
        BindService<MiniGameManager>();
        BindService<MergeLaunchManager>();
        Container.BindSelf<MergeGameController>().AsObject().Single();
        Container.Bind<IMergeGuide>().To<MergeGuide>().AsObject();
    }
}
