/*
 * Starts the framework with a few small islands and builds a scene in which the map's own services
 * are real and many of their neighbours are stubs. The constructor hands over three steps, for
 * content, installers and scene, and returns when the game is ready. Tests steer the stubs through
 * the public properties, which are read at each call, so a change counts without a new start. With
 * people, navigation, clouds and characters are real too; without them, stubs and FakeClouds take
 * their place.
 */
using System.Collections;
using BrindleCove.Backend;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Encounters;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Voyages;
using BrindleCove.Game.Map;
using BrindleCove.Game.Map.Ambience;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Navigation.Reachability;
using BrindleCove.Game.Map.RemoteItems;
using BrindleCove.Game.Map.Respawn;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Dialogues;

namespace BrindleCove.Game.Tests.Map;

/// <summary>The real services of the map on small islands, with quiet neighbours.</summary>
internal sealed class IslandGame : IDisposable
{
    private readonly StartedFramework _framework;
    private readonly bool _withPeople;

    /// <param name="islands">Those that exist. The first one of all is always there, if only empty.</param>
    /// <param name="dataFolder">None: an empty one that is gone afterwards.</param>
    /// <param name="picture">The size of the picture to draw; none draws nothing.</param>
    /// <param name="content">Changes the content before the game starts.</param>
    /// <param name="backend">None: as usual.</param>
    /// <param name="withPeople">People walk about, and fog lies where they can't.</param>
    /// <param name="bind">More services of the scene.</param>
    public IslandGame(SmallIsland[] islands, string? dataFolder = null, Vector2I? picture = null, Action<TestContent>? content = null,
        BackendOptions? backend = null, bool withPeople = false, Action<Container>? bind = null)
    {
        // Has to be set before the framework is made, because the scene step reads it in
        // BindPeopleAndFog.
        _withPeople = withPeople;
        // A "Tutorial" of the caller's own is kept. Otherwise an empty one goes in front: "Base"
        // alone becomes "Tutorial" and "Base".
        if (!islands.Any(island => island.Definitions.Index == "Tutorial")) islands = [new("Tutorial", 0), .. islands];
        _framework = new StartedFramework(
            dataFolder,
            content: folder =>
            {
                AddContent(folder, islands);
                if (withPeople) AddPeople(folder);
                // Comes last, so the caller's change finds the islands and people already in the
                // folder.
                content?.Invoke(folder);
            },
            install: container =>
            {
                Installer.Install<TimersInstaller>(container);
                Installer.Install<EconomyInstaller>(container);
            },
            scene: builder =>
            {
                Build(builder);
                bind?.Invoke(builder.Container);
            },
            picture: picture,
            backend: backend);
        // Lets a test use Map and Get right after the constructor.
        _framework.UntilReady();
    }

    /// <summary>
    /// Bound only in a game without people; with them the real clouds answer, and filling these
    /// sets changes nothing.
    /// </summary>
    public FakeClouds Clouds { get; } = new();
    /// <summary>
    /// Looked up whenever the stub is asked whether a quest is finished. Nobody is told when an id
    /// is added, so whatever reacts to an event has to be set going by the test.
    /// </summary>
    public HashSet<int> FinishedQuests { get; } = [];
    public HashSet<int> ActiveQuests { get; } = [];

    /// <summary>The value of every buff.</summary>
    public float Buff { get; set; }

    /// <summary>Asked whenever somebody wants to know what can be cleared on the player's level.</summary>
    public Func<bool> IsLevelReady { get; set; } = () => true;

    /// <summary>The scene after a finished quest of the first island.</summary>
    public CutsceneInfo? SceneSoFar { get; set; }

    /// <summary>The cells on the way to whatever nobody can reach.</summary>
    public List<Vector2I> WayThroughFog { get; } = [];
    public TestLoop Loop => _framework.Game;
    public ProcessedMap Map => Get<MapLoadManager>().GetActiveMap()!;

    public T Get<T>() => Contexts.Of("Test").Resolve<T>();

    /// <summary>Runs a routine of the game to its end.</summary>
    public void Run(IEnumerator body)
    {
        // The routine needs frames to go on, so the loop runs until it has ended, for 30 seconds
        // at most.
        var routine = Routine.Start(body);
        Loop.RunUntil(() => !routine.IsRunning, maxSeconds: 30);
        // A routine that failed has stopped running too. Its error is thrown here, or the test
        // would go on as if all were well; the first error stays inside with its own stack.
        if (routine.Error != null) throw new InvalidOperationException(routine.Error.Message, routine.Error);
    }

    public MapItem? ItemAt(int x, int y) => Map.MapItemsController.GetMapItemAtCell(new(x, y));

    /// <summary>Looks at a cell as the map's camera does.</summary>
    public void LookAt(float x, float y, float zoom)
    {
        var eye = new SceneObject("Eye") { Tag = "MainCamera" };
        eye.Transform.Rotation = MapConstants.CameraLookRotation;
        // The map lies flat in x and z, so the y of a cell becomes z and the height stays 0.
        eye.Transform.Position = new(x, 0, y);
        eye.Add<Camera>().OrthographicSize = zoom;
    }

    public void Dispose() => _framework.Dispose();

    private static void AddContent(TestContent content, SmallIsland[] islands)
    {
        content.WithBuilt("world", "ground_base", "ground_tutorial", "ground_treasureisland");
        foreach (var island in islands) island.AddTo(content);
        // With two dollar signs only doubled braces are filled in, and single ones stay part of
        // the JSON. "Base" with order 1 gives {"TemplateName":"Base","Order":1,"IsPlayable":true}.
        var infos = islands.Select(island => $$"""{"TemplateName":"{{island.Definitions.Index}}","Order":{{island.Definitions.OrderId}},"IsPlayable":true}""");
        // Only level 1 and one kind of item, the pine, are described here; a test that needs more
        // brings it through the content parameter.
        content.Add("collections", new()
        {
            ["MapInfos"] = $$"""{"Maps":[{{string.Join(',', infos)}}]}""",
            ["ExperienceTargets"] = """{"ExperienceTargets":[{"Level":1,"Experience":100,"RewardGroups":[{}]}]}""",
            ["MapItems"] = """{"MapItemInfos":[{"Type":50,"SubType":"Pine","EnergyRequirement":10,"BaseRewards":[{"t":2,"st":1,"v":100},{"t":3,"st":30,"v":3}]}]}""",
        });
    }

    private static void AddPeople(TestContent content)
    {
        // Each character needs a bundle of its own, and the goat is added by hand because the list
        // of characters is used without it.
        content.WithBuilt(
            ["characters", "character-item-prefabs", .. CharacterManager.CharacterList.Append("Goat").Select(CharacterManager.BundleOf)]);
        // Goes into the same "collections" as the tables of AddContent, but under other names. Of
        // the four people only Tobo has a place to appear: cell (2, 2), tied to quest 28.
        content.Add("collections", new()
        {
            ["CharacterInfos"] = """
                {"CharacterInfos":[{"Id":1,"TemplateName":"Maren","Preferences":["Chest"]},{"Id":2,"TemplateName":"Arlen","Preferences":["Chest"]},
                {"Id":3,"TemplateName":"Tobo","Preferences":["Chest"],"CharacterBaseSpawnInfo":{"SpawnQuestId":28,"X":2,"Y":2}},{"Id":4,"TemplateName":"DreamMaren"}]}
                """,
            ["CharacterItemInfos"] = """{"CharacterItemInfos":[{"AnimationName":"Carry","ItemName":"Basket"}]}""",
        });
    }

    private void Build(SceneBuilder builder)
    {
        // These two work through static methods and not through the container, so they run again
        // for each game in the process and have to bear it.
        MapLayers.Define();
        MapTemplates.Register();
        var container = builder.Container;
        Installer.Install<MapSceneInstaller>(container);
        container.BindSelf<BackgroundMusicComponent>().AsComponent().Single().Eager();
        BindPeopleAndFog(container);
        // These are given no answers. A neighbour whose answer matters to the map is bound further
        // down, with the method named.
        BindNeighbours(
            container, typeof(IMapInteractionManager), typeof(IRespawnManager),
            typeof(ICameraController), typeof(ICameraLastStateManager), typeof(ICameraFreezer),
            typeof(IMapItemRemoveManager), typeof(ISailManager),
            typeof(IMapSideQuestManager), typeof(IDialogueManager), typeof(IMapEventManager), typeof(IStoryQuestAutoCompleteManager));
        // An answer is a method's name with a function of the call's arguments. The name is plain
        // text, so the compiler won't notice when the method is renamed. The lambda asks
        // IsLevelReady at each call, so a test may exchange it at any time.
        container.Bind<IMapItemRequirementChecker>().AsInstance(
            Neighbour.Of<IMapItemRequirementChecker>(("IsLevelRequirementReady", _ => IsLevelReady())));
        // No building is ever finished, unlocked or in need of something.
        container.Bind<IRestorationManager>().AsInstance(Neighbour.Of<IRestorationManager>(
            ("IsRestorationFinished", _ => false), ("IsSpecificExchangeNeededForRestoration", _ => false), ("IsUnlocked", _ => false)));
        container.Bind<IRemoteMapItemsManager>().AsInstance(
            Neighbour.Of<IRemoteMapItemsManager>(("IsAlteredMapItemCompleted", _ => false)));
        container.BindSelfAndInterfaces<MapItemQuestVisibilityUpdater>().AsObject().Single().Eager();
        container.Bind<IEarlyGameAbTestManager>().AsInstance(Neighbour.Of<IEarlyGameAbTestManager>(("IsOppositeQuestline", _ => false)));
        // The same number for whichever buff is asked for.
        container.Bind<IBuffManager>().AsInstance(Neighbour.Of<IBuffManager>(("GetBuff", _ => Buff)));
        // The first argument of the call is the quest's id. The list of finished quests depends on
        // SceneSoFar alone: none gives an empty list, otherwise it holds one quest of "Tutorial"
        // that ends in that scene. Ids in FinishedQuests don't show up in it.
        container.Bind<IStoryQuestManager>().AsInstance(Neighbour.Of<IStoryQuestManager>(
            ("IsFinished", quest => FinishedQuests.Contains((int)quest[0]!)), ("IsActive", quest => ActiveQuests.Contains((int)quest[0]!)),
            ("GetFinishedQuests",
                _ => SceneSoFar == null ? []
                    : new List<StoryQuestInfo> { new() { MapIndex = "Tutorial", PostCutsceneName = SceneSoFar.Name } })));
        // Whatever name is searched for, SceneSoFar is found, or null. A command counts as one for
        // characters by the end of its name: "MoveCharacter" would, "Wait" would not.
        container.Bind<ICutsceneManager>().AsInstance(Neighbour.Of<ICutsceneManager>(
            ("FindCutsceneInfo", _ => SceneSoFar),
            ("GetCommandExecutorType", command => ((string)command[0]!)
                .EndsWith("Character", StringComparison.Ordinal) ? typeof(ICharacterStateExecutor) : typeof(object))));
        container.BindSelf<MapItemOnClickTweenReferences>().AsComponent().Single();

        TransitionScreen.AddTo(builder);
        container.BindSelfAndInterfaces<TaskHandlersManager>().AsComponent().Single().Eager();
        container.BindSelfAndInterfaces<TaskNotifyService>().AsComponent().Single().Eager();
        container.BindSelf<UntoldScenes>().AsObject().Single();
        Installer.Install<ExpeditionsInstaller>(container);
    }

    private void BindPeopleAndFog(Container container)
    {
        container.BindSelfAndInterfaces<ExchangeManagerWrapper>().AsComponent().Single().Eager();
        // What is stubbed in this branch has to come from the installers below in the other one. A
        // service that both kinds of game need must be bound before this line or in both branches.
        if (!_withPeople)
        {
            BindNeighbours(container, typeof(INavigationManager), typeof(ICharacterManager), typeof(ICharacterLastStateManager),
                typeof(IItemReachabilityManager));
            container.Bind<ICloudManager>().AsInstance(Clouds);
            return;
        }

        CharacterTemplates.Register();
        BindNeighbours(container, typeof(IEncounterProgress), typeof(IMapFxManager));
        // Says that no scene is playing or waiting, so nothing is held up by one.
        container.Bind<ICutscenePlayQueue>().AsInstance(
            Neighbour.Of<ICutscenePlayQueue>(("IsPlaying", _ => false), ("IsWaitingPlaying", _ => false)));
        container.BindSelf<ClearingLocks>().AsObject().Single();
        container.BindSelf<ItemRemoval>().AsObject().Single();
        container.BindSelf<Obstacles>().AsObject().Single();
        container.BindSelfAndInterfaces<UnlockManager>().AsComponent().Single().Eager();
        // Every search gets the cells that WayThroughFog holds at that moment, whatever start and
        // goal it was given.
        container.Bind<IRevealPathSearcher>()
            .AsInstance(Neighbour.Of<IRevealPathSearcher>(("FindPath", _ => new PathSearchResult(WayThroughFog))));
        Installer.Install<NavigationInstaller>(container);
        Installer.Install<CloudsInstaller>(container);
        Installer.Install<CommonCharacterInstaller>(container);
    }

    private static void BindNeighbours(Container container, params Type[] services)
    {
        foreach (var service in services)
        {
            // The service is known only at run time, so the generic method is closed by
            // reflection. It is found by name alone, which would throw if there were a second
            // public Of.
            var make = typeof(Neighbour).GetMethod(nameof(Neighbour.Of))!.MakeGenericMethod(service);
            // The outer null stands for the missing object of a static method; the inner one is
            // the single argument, the list of answers, so the stub has none.
            container.Bind(service).AsInstance(make.Invoke(null, [null])!);
        }
    }
}
