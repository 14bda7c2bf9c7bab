/*
 * Runs the economy for tests with stubbed neighbours, small JSON tables and a folder that plays
 * the device's disk. A test calls Start, changes amounts through Set or the exchanges, and may
 * then end the game with Close or Kill and call Start again on what the disk holds. The clock is
 * carried over in _away, together with the seconds the player stayed out, so that growth over time
 * can be checked. Content changed by With takes effect at the next Start. Dispose ends the running
 * game before it removes the folder.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Tests.Map;
using BrindleCove.Support.Saves;

namespace BrindleCove.Game.Tests.Economy;

/// <summary>The real economy with little content, on a device that outlives the game.</summary>
internal sealed class EconomyGame : IDisposable
{
    public const int Wood = 1001;
    public const int Planks = 1011;
    public const int Bread = 1012;

    /// <summary>
    /// Keyed by collection and read by Start; With replaces a whole entry and merges nothing. The
    /// tests reckon with these numbers: an energy base of 50, 100 seconds for one more, and a first
    /// stage that adds 5. In rewards and costs t, st and v are type, sub-type and value, so 3,
    /// 1001, 10 is 10 wood.
    /// </summary>
    private readonly Dictionary<string, string> _content = new()
    {
        ["Settings"] = """{"Settings":[{"Name":"Energy.Base.Max.Value","A":"50"},{"Name":"Energy.Add.Duration","A":"100"}]}""",
        ["ExperienceTargets"] = """
            {"ExperienceTargets":[
            {"Level":1,"Experience":10,"RewardGroups":[{"GroupKey":"a","Rewards":[{"t":2,"st":1,"v":100}]}]},
            {"Level":2,"Experience":20,"RewardGroups":[{"GroupKey":"a","Rewards":[{"t":2,"st":1,"v":200},{"t":2,"st":4,"v":5}]}]},
            {"Level":3,"Experience":30,"RewardGroups":[{"GroupKey":"a","Rewards":[{"t":2,"st":1,"v":300}]}]}]}
            """,
        ["ResourceItems"] = """
            {"ResourceItemInfos":[{"Type":1001,"Category":"Raw","GemValue":5},{"Type":1011,"Category":"Crafted"},{"Type":1012,"Category":"Farm"}]}
            """,
        ["ResourceItemRewardConvertInfos"] = "{}",
        ["RanchItems"] = "{}",
        ["RewardPacks"] = """{"RewardPacks":[{"Id":1,"Name":"Pine","Rewards":[{"Probability":100,"Rewards":[{"t":3,"st":1001,"v":2}]}]}]}""",
        ["EnergyCapacityStageInfos"] = """
            {"EnergyCapacityStageInfos":[{"Stage":1,"CapacityIncrease":5,"UpgradeRequirements":[{"t":3,"st":1001,"v":10},{"t":2,"st":1,"v":50}]}]}
            """,
        ["InventoryStageInfos"] = """
            {"InventoryStageInfos":[{"Stage":1,"Capacity":75,"UpgradeRequirements":[{"t":3,"st":1011,"v":10},{"t":2,"st":1,"v":50}]},{"Stage":2,"Capacity":100}]}
            """,
    };

    /// <summary>
    /// Owned here and passed from one game to the next; Kill swaps it for a copy.
    /// </summary>
    private DeviceFolder _device = new();
    private StartedFramework? _framework;
    /// <summary>
    /// Seconds that the next game's clock has to skip: the time at which the last one ended plus
    /// the time away. Zero for the first start.
    /// </summary>
    private double _away;

    /// <summary>
    /// Throws before Start and between an end and the next Start, since there is no framework then.
    /// </summary>
    public TestLoop Game => _framework!.Game;
    public SignalBus Signals => _framework!.Project.Signals;

    public ExchangeManager Exchanges => Get<ExchangeManager>();

    /// <summary>
    /// Resolves anew at each call. What a test got before a restart belongs to the game that ended,
    /// so ask again afterwards.
    /// </summary>
    public T Get<T>() => Contexts.Of("Test").Resolve<T>();

    /// <summary>
    /// The tutorial stub reads it whenever it is asked, so a test may switch it while the game
    /// runs.
    /// </summary>
    public bool IsInLesson { get; set; }

    /// <summary>Goods that a level lets the player make.</summary>
    public Dictionary<int, List<int>> Recipes { get; } = [];

    /// <summary>The test group that gets other rewards for its levels.</summary>
    public string LevelRewardGroup { get; init; } = "";

    /// <summary>What the player lacked when they were sent to the bank.</summary>
    public object? ShortOf { get; private set; }

    /// <summary>The data of the popup that the player sees.</summary>
    public BasePopupData? Popup => (Get<PopupManager>().CurrentPopup.Alive() ?? Get<PopupManager>().Aside)?.Data;

    public int Count(int type, int subType) => Get<InventoryManager>().GetValue(type, subType);
    public int Coins => Count(ExchangeType.Score, ScoreType.Coin);
    public int Energy => Count(ExchangeType.Score, ScoreType.Energy);

    /// <summary>
    /// Puts the amount itself, not a difference, straight into the inventory, past the exchange
    /// manager.
    /// </summary>
    public void Set(int type, int subType, int value) => Get<InventoryManager>().SetValue(type, subType, value);

    /// <summary>Changes content before the next start.</summary>
    public EconomyGame With(string collection, string json)
    {
        _content[collection] = json;
        return this;
    }

    /// <param name="install">Binds what a test adds.</param>
    public EconomyGame Start(Action<SceneBuilder>? install = null)
    {
        _framework = new StartedFramework(
            _device.Path, content: content => content.WithBuilt("inventory-thumbnails").Add("collections", _content)
                .SetRemoteValue("level_rewards_group", LevelRewardGroup),
            install: container =>
            {
                Installer.Install<TimersInstaller>(container);
                Installer.Install<EconomyInstaller>(container);
            },
            scene: builder =>
            {
                builder.Container.Bind<TooltipComponent>().AsInstance(builder.Tooltip(builder.New<Canvas>("Remarks")));
                // Neighbour.Of stands in for a whole interface; the pairs name a member and the
                // function that answers it from the call's arguments.
                builder.Container.Bind<ITutorialManager>().AsInstance(
                    Neighbour.Of<ITutorialManager>((nameof(ITutorialManager.IsAnyTutorialActive), _ => IsInLesson)));
                builder.Container.Bind<IBankPopupOpener>().AsInstance(
                    Neighbour.Of<IBankPopupOpener>((nameof(IBankPopupOpener.Open), arguments => ShortOf = arguments[1])));
                builder.Container.Bind<ITaskHintHelper>().AsInstance(Neighbour.Of<ITaskHintHelper>());
                builder.Container.Bind<ITweenManager>().AsInstance(
                    Neighbour.Of<ITweenManager>((nameof(ITweenManager.CreateRewardTweenToTarget), ArriveAtOnce)));
                builder.Container.Bind<IHudController>().AsInstance(
                    Neighbour.Of<IHudController>((nameof(IHudController.IsHudAreaHidden), _ => false)));
                builder.Container.Bind<ITutorialHand>().AsInstance(Neighbour.Of<ITutorialHand>());
                builder.Container.Bind<IBuffManager>().AsInstance(Neighbour.Of<IBuffManager>());
                builder.Container.Bind<IMapPlacementDataManager>().AsInstance(Neighbour.Of<IMapPlacementDataManager>());
                builder.Container.Bind<IExpeditionManager>().AsInstance(Neighbour.Of<IExpeditionManager>());
                builder.Container.Bind<INavigationManager>().AsInstance(Neighbour.Of<INavigationManager>());
                builder.Container.BindSelf<MetaManager>().AsComponent().Single();
                // A key without an entry in Recipes unlocks nothing instead of throwing.
                builder.Container.Bind<IBuildingInfoManager>().AsInstance(Neighbour.Of<IBuildingInfoManager>(
                    (nameof(IBuildingInfoManager.GetUnlockedRecipes), arguments => Recipes.GetValueOrDefault((int)arguments[0]!, []))));
                builder.Container.BindSelf<Stories>().AsObject().Single();
                builder.Container.BindSelf<RecipeQuests>().AsObject().Single();
                builder.Container.BindSelf<GoodsInReach>().AsObject().Single();
                builder.Container.Bind<IRestorationManager>().AsInstance(Neighbour.Of<IRestorationManager>());
                builder.Container.Bind<IAnimalBuildingManager>().AsInstance(Neighbour.Of<IAnimalBuildingManager>());
                builder.Container.Bind<IStoryQuestManager>().AsInstance(Neighbour.Of<IStoryQuestManager>());
                builder.Container.Bind<IMapEventManager>().AsInstance(Neighbour.Of<IMapEventManager>());
                builder.Container.Bind<IGoodsFinder>().AsInstance(Neighbour.Of<IGoodsFinder>());
                builder.Container.Bind<IExchangeLook>().AsInstance(new Ribbon());
                EconomyTemplates.Register();
                Installer.Install<EconomySceneInstaller>(builder.Container);
                install?.Invoke(builder);
                builder.Container.BindSelfAndInterfaces<TaskHandlersManager>().AsComponent().Single().Eager();
                builder.Container.BindSelfAndInterfaces<TaskNotifyService>().AsComponent().Single().Eager();
            });
        // Has to come before UntilReady: the start itself reckons what grew in the meantime, so it
        // must already see the later time.
        Game.Clock.Skip(_away);
        _framework.UntilReady();
        Get<GemOffers>().AreOn = true;
        return this;
    }

    /// <summary>Waits until everything that has changed is on the disk.</summary>
    public void Save()
    {
        // Stays null until the callback comes, so RunUntil can tell a pending save from a failed
        // one, which then fails the assertion.
        bool? answer = null;
        Get<DataManager>().SyncData(false, isSuccess => answer = isSuccess);
        Game.RunUntil(() => answer != null);
        Assert.True(answer);
    }

    /// <summary>As the player closes it.</summary>
    public EconomyGame Close(double secondsAway = 0)
    {
        // The framework is disposed on the folder that the next Start will use, so whatever it
        // writes on its way out is found there.
        End(secondsAway);
        return this;
    }

    /// <summary>Nobody gets to save: what goes on is the disk as it is now.</summary>
    public EconomyGame Kill(double secondsAway = 0)
    {
        var left = _device;
        // The copy has to be taken before End. Anything the game writes while it is disposed lands
        // in the old folder, which is thrown away afterwards.
        _device = left.Copy();
        End(secondsAway);
        left.Dispose();
        return this;
    }

    public void Dispose()
    {
        _framework?.Dispose();
        _device.Dispose();
    }

    private void End(double secondsAway)
    {
        // Read before the framework and its clock go. A game that ends at 30 seconds and is away
        // for 480 gives 510 for the next Start to skip.
        _away = Game.Clock.Real + secondsAway;
        _framework!.Dispose();
        _framework = null;
    }

    private static object? ArriveAtOnce(object?[] arguments)
    {
        // Runs whatever callbacks the tween was given within the call, so that rewards arrive
        // without a flight to wait for. The null is what the stubbed member returns.
        foreach (var arrived in arguments.OfType<Action>()) arrived();
        return null;
    }

    /// <summary>A decoration that brings its picture's name and its own.</summary>
    private sealed class Ribbon : IExchangeLook
    {
        public int Type => ExchangeType.DecorationItem;
        public int? SubType => 7;

        public string GetSpriteName(int subType) => "Ribbon_Red";
        public string GetNameTranslationKey(int subType) => "decoration.ribbon";

        public bool TrySetIcon(Image image, ExchangeData exchange)
        {
            // One pixel is enough, as a test can tell the picture by its name, Ribbon_Red.
            image.Sprite = Sprite.Of(new Texture2D(1, 1), GetSpriteName(exchange.SubType));
            return true;
        }
    }
}
