/*
 * Checks the list of packages on sale: where it comes from at the start, how a sent package
 * becomes one of the game's own, and which packages a player may see. Some tests feed
 * PackageCatalogue directly through UpdatePackages and ask again through it or IPaymentManager;
 * the price tests build a package by hand. The cache test edits the stored list between two runs,
 * so it must flush before it kills the game. Read turns short texts such as "9.99 USD" into vendor
 * prices for the conversion test.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Services.PaymentService;
using BrindleCove.Framework.Backend.TestGroups;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Catalogue;
using Package = BrindleCove.Game.Shop.Payments.Package;
using Sent = BrindleCove.Framework.Backend.Services.PaymentService.Package;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>What is sold, also before the backend has told it.</summary>
public class CatalogueTests
{
    /// <summary>
    /// The preference under which the game keeps its package list between runs.
    /// </summary>
    private const string Cache = "LocalPackageCache";

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // an earlier version has kept it
    public void A_useless_list_of_the_last_run_gives_way_to_the_one_that_came_with_the_game(bool isDamaged)
    {
        // Needs a first run that has written the cache, as the test spoils a real list rather than
        // inventing one.
        using var game = TestGame.Start(options => options.Island = "Base");
        game.RunUntil(() => Preferences.Has(Cache), 60);
        var cache = JsonNode.Parse(Preferences.GetText(Cache))!;
        // A null entry keeps the JSON readable, so the damage shows in the list and not in the
        // parsing. The other case leaves the packages intact and changes just the version.
        if (isDamaged) cache["Packages"]!.AsArray().Insert(0, null);
        else cache["Version"] = 1;
        Preferences.Set(Cache, cache.ToJsonString());
        Preferences.Flush();
        // Offline, the backend can't replace the list, so gems_50 has to come from the one that
        // shipped with the game. The spoiled cache must be gone as well.
        game.IsOnline = false;
        game.Kill();
        game.Seconds(2);
        Assert.Equal((true, false), (game.Get<IPaymentManager>().GetPackage("gems_50") != null, Preferences.Has(Cache)));
    }

    /// <summary>Of several prices in dollars the last one counts. The player's payments are whole dollars, rounded up.</summary>
    [Theory]
    [InlineData("self", "", "free", 0)]
    [InlineData("self", "30.9 2", "30 of 2/2", 0)]
    [InlineData("google", "9.99 USD, 4.99 USD, 5 EUR", "x for USD 4.99", 5)]
    [InlineData("google", "10 USD", "x for USD 10", 10)]
    [InlineData("google", "5 EUR", "x for ", 0)]
    public void A_package_costs_what_its_vendor_asks(string vendor, string prices, string price, int dollars)
    {
        // An empty text gives no prices at all, which is the free case.
        var read = prices.Split(", ", StringSplitOptions.RemoveEmptyEntries).Select(Read);
        var offer = new VendorPackage { vendorItemId = "x", prices = [.. read] };
        // In the "self" cases both vendors carry the offer, so these rows also show that the
        // game's own price wins over the store's.
        var sent = new Sent { id = 1, vendors = new() { self = vendor == "self" ? offer : null, google = offer } };
        var package = sent.ConvertPackage(PaymentConstants.VendorIdGoogle);
        // Tells the three kinds apart in one text. 30.9 of the game's own currency is cut to 30,
        // while 4.99 dollars count as 5 and 10 dollars stay 10. A price in euros alone leaves the
        // price text empty and the dollars at 0.
        Assert.Equal(price, package switch
        {
            { IsInGame: true, IsFree: true, InGamePrice: null, StoreReferenceId: null } => "free",
            { IsInGame: true, IsFree: false, InGamePrice: { } own, StoreReferenceId: null } => $"{own.Amount} of {own.Type}/{own.SubType}",
            _ => $"{package.StoreReferenceId} for {package.PelkoVendorInfo?.LocalizedPriceString}",
        });
        // The sent package sets no limits, so these are the values that stand for no limit.
        Assert.Equal((dollars, int.MaxValue, 999_999_999, -1),
            (package.GetUsdPriceAsInt(), package.BuyLimit, package.MaxAppVersion, package.MaxShowUpUser));
    }

    /// <summary>
    /// Both ends of the version range belong to it: "now" starts and ends at the running version.
    /// Each other package misses by one thing, its first version, its last version or its group.
    /// </summary>
    [Fact]
    public void Only_what_is_meant_for_this_version_and_this_player_is_sold()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (catalogue, version) = (game.Get<PackageCatalogue>(), VersionHelper.getGameVersion());
        var group = game.Get<TestGroupManager>().GetWispTestGroup().ToString();
        catalogue.UpdatePackages(
        [
            Meant("now", version, version, group), Meant("later", version + 1, version + 2, group),
            Meant("before", version - 2, version - 1, group), Meant("for others", version, version, "nobody"),
        ]);
        Assert.Equal(["now"], catalogue.Packages.Select(package => package.AppReferenceId));

        static Package Meant(string name, int from, int to, string group) =>
            new() { AppReferenceId = name, MinAppVersion = from, MaxAppVersion = to, TestGroups = [group] };
    }

    /// <summary>
    /// The package is free, so the purchases need no balance, and it names several test groups so
    /// that the player's group doesn't hide it.
    /// </summary>
    [Fact]
    public void What_was_bought_as_often_as_it_may_be_is_sold_no_more()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var payments = game.Get<IPaymentManager>();
        game.Get<PackageCatalogue>().UpdatePackages(
        [
            new()
            {
                AppReferenceId = "twice",
                Category = "Gifts",
                TestGroups = ["A", "B", "C", "D"],
                BuyLimit = 2,
                IsInGame = true,
                IsFree = true,
                Items = [new("2", "2", 1, 1, PackageItemOperationType.Add)],
            },
        ]);
        // With a limit of 2 the package is found after 0 and 1 purchases and hidden after 2.
        // Asking with includeLimitReached finds it in all three rounds, which is also how the loop
        // gets hold of it to buy.
        for (var bought = 0; bought <= 2; bought++)
        {
            Assert.Equal((bought < 2, bought < 2 ? 1 : 0), Find(includeLimitReached: false));
            Assert.Equal((true, 1), Find(includeLimitReached: true));
            payments.BuyPackage(payments.GetPackage("twice", includeLimitReached: true)!);
        }

        (bool IsFound, int InCategory) Find(bool includeLimitReached) =>
            (payments.GetPackage("twice", includeLimitReached) != null, payments.GetPackages("Gifts", includeLimitReached).Count);
    }

    /// <summary>In gems, in money, and before the store has told its price.</summary>
    [Theory]
    [InlineData(75, 0, "100")]
    [InlineData(0, 7.5, "$10.00")]
    [InlineData(0, 0, "-")]
    public void Before_a_quarter_was_taken_off_a_package_cost_a_third_more(int gems, double dollars, string before)
    {
        // Gems make it an in-game package, dollars give it a store price, and with neither there
        // is no price to work from.
        var package = new Package
        {
            IsInGame = gems > 0,
            InGamePrice = gems > 0 ? new("2", "2", gems) : null,
            StoreVendorInfo = dollars > 0 ? new() { LocalizedPrice = (decimal)dollars } : null,
        };
        using var game = TestGame.Start(options => options.Island = "Base"); // its money is written as in America, wherever it runs
        // The present price is what remains after 25 percent, so it is divided by 0.75: 75 gems
        // become 100 and $7.50 becomes $10.00.
        Assert.Equal(before, package.GetPreDiscountPriceString(25, "en"));
    }

    /// <summary>
    /// An empty name or category is refused with an exception instead of an empty answer. Just the
    /// start of the message is compared, since ArgumentException may add the parameter's name to
    /// it.
    /// </summary>
    [Fact]
    public void Whoever_asks_for_packages_says_which()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var payments = game.Get<IPaymentManager>();
        Assert.StartsWith("appReferenceId must be defined", Assert.Throws<ArgumentException>(() => payments.GetPackage("")).Message);
        Assert.StartsWith("Category filter cannot be empty", Assert.Throws<ArgumentException>(() => payments.GetPackages("")).Message);
    }

    /// <summary>
    /// Expects an amount and a code with one space between. The invariant culture reads the point
    /// as a decimal point on any machine.
    /// </summary>
    private static VendorPackagePrice Read(string price) => new()
    {
        amount = float.Parse(price.Split(' ')[0], CultureInfo.InvariantCulture),
        currency = new() { type = "2", code = price.Split(' ')[1] },
    };
}
