/*
 * Registers the islands feature with the game: window templates and one kind of map building, its
 * HUD entries, and its container bindings. Two small adapters follow, which tell exchange and
 * decoration code about the event that is being played. Both ask MapEventManager on each call and
 * keep no state, so their answers change as soon as the current event does.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Live.Islands;

public sealed class IslandsInstaller : FeatureInstaller
{
    /// <summary>The building with which the story of an event's island ends.</summary>
    private const string GreatBuilding = "MapItem.EventChange";

    /// <summary>The pictures of islands are round and fill their ring.</summary>
    private const float PictureSize = 76;

    public override void RegisterTemplates()
    {
        EventTemplates.Register();
        // A row of this kind becomes a restorable building first; the behaviour is then added to
        // that same item and is handed its arrow here.
        Templates.AddKind(GreatBuilding, (builder, row) =>
        {
            var item = builder.NewRestorable(row);
            item.AddBehaviour<EventChangeItemBehaviour>().EventChangeMapGuideTemplate = ArrowTemplates.WorldArrowPrefab;
            return item;
        });
    }

    public override void AddToHud(SceneBuilder b, HudController hud)
    {
        b.DockButton<EventArea>(hud, HudAreaType.Event, "gift", 0, ScoreType.EventToken).Parts.Picture.Sized(PictureSize, PictureSize);
        b.QuestList<EventQuestsArea>(hud);
    }

    public override void InstallBindings()
    {
        BindService<EventInfoManager>();
        BindService<MapEventManager>();
        BindService<CleanUpService>();
        BindService<UntrackableInviteFriendsTrigger>();
        // Single matters for these: MapEventManager and the popups work on the same progress,
        // quests and tokens. With a second EventProgress, a reader would miss the event that the
        // manager has opened.
        Container.BindSelf<EventProgress>().AsObject().Single();
        Container.BindSelf<EventQuests>().AsObject().Single();
        Container.BindSelf<EventTokens>().AsObject().Single();
        Container.BindSelf<EventTravel>().AsComponent().Single();
        Container.BindSelf<EventFarewell>().AsObject().Single();
        Container.BindSelf<EventOutlook>().AsObject().Single();
        // Eager ones are created without waiting for anybody to inject them.
        Container.BindSelfAndInterfaces<EventNotices>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<EventScenes>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<EventOnChart>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<EventTokenLook>().AsObject().Single();
        Container.BindSelfAndInterfaces<IslandDecorations>().AsObject().Single();
        // The guides are made anew for each use, so nothing one of them remembers reaches the
        // next.
        Container.Bind<IEventQuestGuide>().To<EventQuestGuide>().AsObject().PerUse();
        Container.Bind<IEventRewardTrackGuide>().To<EventRewardTrackGuide>().AsObject().PerUse();
    }
}

/// <summary>The token looks as its event says.</summary>
public sealed class EventTokenLook : IExchangeLook
{
    [Inject] private readonly MapEventManager _mapEventManager = null!;

    public int Type => ExchangeType.Score;
    public int? SubType => ScoreType.EventToken;

    public bool TrySetIcon(Image image, ExchangeData exchange)
    {
        // Without a current event the name is empty, so the image stays untouched and the caller
        // learns that no icon was set.
        if (_mapEventManager.GetCurrentEventTokenName() is not { Length: > 0 } name) return false;
        image.Sprite = Pictures.Icon(name);
        return true;
    }
}

/// <summary>Decorations among the gifts of the island that is there.</summary>
public sealed class IslandDecorations : IDecorationSource
{
    [Inject] private readonly MapEventManager _mapEventManager = null!;

    public DecorationItemCategory Category => DecorationItemCategory.Event;
    /// <summary>
    /// Looks through the current event's reward track for a decoration with this number as its
    /// subtype; between events it is false.
    /// </summary>
    public bool Gives(int decorationType) => _mapEventManager.IsEventContainsReward(ExchangeType.DecorationItem, decorationType);
}
