/*
 * Connects the clan windows to the game in three steps: their templates are registered, the clan
 * area is added to the HUD, and the classes behind the windows are bound for injection. The tabs
 * and popups receive ClanPrice, ClanWait and the like through their Inject fields, so a class they
 * ask for has to be bound.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Company.Clans.Hud;
using BrindleCove.Game.Company.Clans.Popup.Board;
using BrindleCove.Game.Company.Clans.Popup.Forms;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Members;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Company.Clans.Popup.Search;
using BrindleCove.Game.Company.Clans.Popup.Shared;
using BrindleCove.Game.Company.Clans.Popup.Talk;
using BrindleCove.Game.Company.Clans.Search;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Company.Clans.Popup;

/// <summary>All of clans that is seen.</summary>
public sealed class ClanWindowsInstaller : FeatureInstaller
{
    /// <summary>
    /// A window can be opened by its path once its templates are registered here. Tabs such as
    /// ClanCreateTab are not among them, as they are taken from a static Template property.
    /// </summary>
    public override void RegisterTemplates()
    {
        ClanHomeTemplates.Register();
        ClanBoardTemplates.Register();
        ClanSearchTemplates.Register();
        ClanFormTemplates.Register();
        ClanMembersTemplates.Register();
        ClanNoticeTemplates.Register();
    }

    public override void AddToHud(SceneBuilder b, HudController hud) => ClanAreaScene.AddTo(b, hud);

    public override void InstallBindings()
    {
        // The guide is made anew for each use, unlike the single objects below, which their users
        // share.
        Container.Bind<IClanGuide>().To<ClanGuide>().AsObject().PerUse();
        Container.BindSelf<ClanNews>().AsObject().Single();
        Container.BindSelf<ClanErrorHandler>().AsObject().Single();
        // ClanWait is bound as a component, while its neighbours are plain objects. The create tab
        // and the edit popup both begin their waiting on it.
        Container.BindSelf<ClanWait>().AsComponent().Single();
        Container.BindSelf<ClanQuestions>().AsObject().Single();
        Container.BindSelf<ClanEntrance>().AsObject().Single();
        Container.BindSelf<ClanSearch>().AsObject().Single();
        BindService<ClanPrice>();
        Container.BindSelf<ChatLineReader>().AsObject().Single();
        Container.BindSelf<EnergyCollection>().AsObject().Single();
        Container.BindSelf<MemberNames>().AsObject().Single();
        Container.BindSelf<MemberDeeds>().AsObject().Single();
    }
}
