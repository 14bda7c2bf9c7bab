using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.StandIns;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Tests.Start;

public class StandInTests
{
    /// <summary>What others build on until the real service comes: a wrong answer would lock the player out somewhere.</summary>
    [Fact]
    public void Whatever_is_not_there_yet_stands_in_nobodys_way()
    {
        using var game = TestGame.Start();
        var item = new MapItemDefinition();
        (string What, object? Answer, object? Expected)[] answers =
        [
            ("ship", game.Get<ISailManager>().IsMapRequirementMet("Base"), true),
            ("bed", game.Get<IFarmManager>().IsFarm(item), false),
            ("save-progress button", game.Get<ISocialApiManager>().ServiceState, ServiceState.Disabled),
        ];
        Assert.Empty(answers.Where(answer => !Equals(answer.Answer, answer.Expected)).Select(answer => $"{answer.What}: {answer.Answer}"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_stand_in_gives_way_to_a_real_service_and_needs_no_list()
    {
        using var loop = TestLoop.Start();
        Contexts.DefineProject(builder => builder.Container.Bind<IGoldPassManager>().To<EndlessSeason>());
        Scenes.Define("First", builder => _ = builder.Container);
        Scenes.Load("First");
        loop.Frames(1);
        Scenes.Define("Main", builder =>
        {
            builder.Container.Bind<IMapEventManager>().To<EndlessEvent>();
            Installer.Install(builder.Container, new StandInsInstaller(typeof(StandIn<>), GameParts.Usual));
        });
        Scenes.Load("Main");
        loop.Frames(1);

        var services = Contexts.Of("Main");
        Assert.Equal("Event_Always", services.Resolve<IMapEventManager>().GetCurrentEventMapName());
        Assert.True(services.Resolve<IGoldPassManager>().IsEventActive());
    }

    private abstract class Real : IService
    {
        public ServiceState ServiceState => ServiceState.Ready;
        public bool IsReady() => true;
    }

    private sealed class EndlessEvent : Real, IMapEventManager
    {
        public string GetCurrentEventMapName() => "Event_Always";
        public bool IsQuestCompleted(int questId) => false;
        public bool IsQuestInActivatedState(int questId) => false;
    }

    private sealed class EndlessSeason : Real, IGoldPassManager
    {
        public bool IsEventActive() => true;
    }
}
