using System.Text.Json.Nodes;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>What is sold, also before the backend has told it.</summary>
public class CatalogueTests
{
    private const string Cache = "LocalPackageCache";

    [Fact]
    public void A_damaged_list_of_the_last_run_gives_way_to_the_one_that_came_with_the_game()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.RunUntil(() => Preferences.Has(Cache), 60);
        var cache = JsonNode.Parse(Preferences.GetText(Cache))!;
        cache["Packages"]!.AsArray().Insert(0, null);
        Preferences.Set(Cache, cache.ToJsonString());
        Preferences.Flush();
        game.IsOnline = false;
        game.Kill();
        game.Seconds(2);
        Assert.Equal((true, false), (game.Get<IPaymentManager>().GetPackage("gems_50") != null, Preferences.Has(Cache)));
    }

    [Fact]
    public void Whoever_asks_for_packages_says_which()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var payments = game.Get<IPaymentManager>();
        Assert.StartsWith("appReferenceId must be defined", Assert.Throws<ArgumentException>(() => payments.GetPackage("")).Message);
        Assert.StartsWith("Category filter cannot be empty", Assert.Throws<ArgumentException>(() => payments.GetPackages("")).Message);
    }
}
