/*
 * Puts the machine player together: its area is added to the HUD, and its classes are bound in the
 * container that hands them out by injection. Apart from the manager, which goes in as a service,
 * they are bound as single instances, so that the handlers that refer to one another work on the
 * same objects and state.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Hud;
using BrindleCove.Tools.Bot.Hud;
using BrindleCove.Tools.Bot.Jobs;
using BrindleCove.Tools.Bot.Quests;
using BrindleCove.Tools.Bot.Remarks;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Tools.Bot;

/// <summary>The machine player and its bar.</summary>
public sealed class BotInstaller : FeatureInstaller
{
    public override void AddToHud(SceneBuilder b, HudController hud) => AutoPlayAreaScene.AddTo(b, hud);

    public override void InstallBindings()
    {
        BindService<AutoPlayManager>();
        Container.BindSelf<AutoPlayState>().AsObject().Single();
        Container.BindSelf<ItemNames>().AsObject().Single();
        // Bound as a component rather than a plain object, since its class derives from Component
        // and starts routines.
        Container.BindSelf<AutoPlayUtils>().AsComponent().Single();
        Container.BindSelf<AutoPlayToolTipHandler>().AsObject().Single();
        Container.BindSelf<AutoPlayPopupHandler>().AsObject().Single();
        Container.BindSelf<AutoPlayCutsceneHandler>().AsObject().Single();
        Container.BindSelf<AutoPlayQuestHandler>().AsObject().Single();
        Container.BindSelf<EventPay>().AsObject().Single();
        Container.BindSelf<AutoPlayTaskController>().AsObject().Single();
        Container.BindSelf<AutoPlayJobController>().AsObject().Single();
        Container.BindSelf<AutoPlayFailureHandler>().AsObject().Single();
        Container.BindSelf<AutoPlayReportHandler>().AsObject().Single();
    }
}
