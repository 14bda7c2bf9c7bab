/*
 * Registers the clan classes that do their work without a screen, so that others can have them
 * injected. Services go in through BindService, the rest as single objects that are bound
 * directly.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Company.Clans.Board;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Emblems;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.News;
using BrindleCove.Game.Company.Clans.Search;

namespace BrindleCove.Game.Company.Clans;

/// <summary>All of clans that isn't seen.</summary>
public sealed class ClansInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        // Bound to its interface as well, since ClanStaff asks for IMemberAccessController and not
        // for this class.
        Container.BindSelfAndInterfaces<ClanMemberAccessController>().AsObject().Single();
        Container.BindSelf<ClanDirectory>().AsObject().Single();
        Container.BindSelfAndInterfaces<ClanMediator>().AsObject().Single();
        // What a service needs first it names itself in GetDependencies, as ClanHelpManager does
        // with this one.
        BindService<ClanPayments>();
        BindService<ClanJoinController>();
        BindService<ClanManager>();
        BindService<ClanMemberAvatarUpdater>();
        BindService<ClanAtlasManager>();
        BindService<FriendClanInfoManager>();
        Container.BindSelf<ClanMessageBox>().AsObject().Single();
        BindService<ClanMessageManager>();
        BindService<ClanReportManager>();
        BindService<ClanCounterManager>();
        BindService<ClanBoard>();
        BindService<ClanDeeds>();
        BindService<ClanBoardGifts>();
        BindService<ClanHelpManager>();
        BindService<ClanRewardableActionManager>();
        BindService<ClanChatManager>();
    }
}
