/*
 * Checks the services that stand in for parts of the game, once by the answers they give and once
 * by how they yield to a real service. The first test asks three interfaces of a started TestGame.
 * The second builds a scene of its own, in which StandInsInstaller runs after RealAccounts is
 * bound, and looks at which of the two is resolved.
 */
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.StandIns;
using BrindleCove.Game.Map.Items.Definitions;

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
        // Wrong answers alone are listed, so a failure names each by its label and the value that
        // came. Equals compares the boxed values and not the boxes.
        Assert.Empty(answers.Where(answer => !Equals(answer.Answer, answer.Expected)).Select(answer => $"{answer.What}: {answer.Answer}"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_stand_in_gives_way_to_a_real_service_and_needs_no_list()
    {
        using var loop = TestLoop.Start();
        Scenes.Define("Main", builder =>
        {
            builder.Container.Bind<ISocialApiManager>().To<RealAccounts>();
            Installer.Install(builder.Container, new StandInsInstaller(typeof(LastingStandIn<>), GameParts.Usual));
        });
        Scenes.Load("Main");
        loop.Frames(1);
        Assert.IsType<RealAccounts>(Contexts.Of("Main").Resolve<ISocialApiManager>());
    }

    private sealed class RealAccounts : ISocialApiManager
    {
        /// <summary>
        /// Written with empty accessors, the event fulfils the interface without a field behind it,
        /// and no listener is ever called.
        /// </summary>
        public event Action<VendorType> OnVendorLoggedIn
        {
            add { }
            remove { }
        }

        public ServiceState ServiceState => ServiceState.Ready;
        public bool IsReady() => true;
        public bool IsAnyVendorConnected() => true;
        public bool IsApiInjected(VendorType vt) => true;
        public void StartVendorConnection(VendorType vt, bool isSwitch, Action? onComplete, bool showLoading) { }
    }
}
