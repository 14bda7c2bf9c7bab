/*
 * Decides in which order xunit begins the test collections: the listed long ones, then those not
 * listed, and SharedTablesTests last. OrderTestCollections has ClassOf take the class name out of
 * each display name and PlaceOf turn it into a number, and sorts by that.
 */
using BrindleCove.Game.Tests.Bank;
using BrindleCove.Game.Tests.Buildings.Farming;
using BrindleCove.Game.Tests.Buildings.Trade;
using BrindleCove.Game.Tests.Company;
using BrindleCove.Game.Tests.Company.Clans;
using BrindleCove.Game.Tests.Live;
using BrindleCove.Game.Tests.Live.Islands;
using BrindleCove.Game.Tests.Map;
using BrindleCove.Game.Tests.Map.Moving;
using BrindleCove.Game.Tests.Map.People;
using BrindleCove.Game.Tests.Map.Touch;
using BrindleCove.Game.Tests.Merge;
using BrindleCove.Game.Tests.Start;
using BrindleCove.Game.Tests.Story;
using BrindleCove.Game.Tests.Tutorial;
using Xunit.Abstractions;

[assembly: TestCollectionOrderer("BrindleCove.Game.Tests." + nameof(BrindleCove.Game.Tests.LongOnesFirst), "BrindleCove.Game.Tests")]

namespace BrindleCove.Game.Tests;

/// <summary>
/// All cases run side by side. One that takes long and begins last would run alone at the end, and <see cref="SharedTablesTests"/> looks at
/// what the others have left.
/// </summary>
public sealed class LongOnesFirst : ITestCollectionOrderer
{
    /// <summary>The classes of the longest cases, the longest first.</summary>
    private static readonly List<string> Long =
    [
        nameof(MergeWeeksTests), nameof(KilledProcessTests), nameof(RestartTests), nameof(WindTests), nameof(SeasonTests),
        nameof(UsualPathLessonsTests), nameof(AuntStoryTests), nameof(MovingWorldTests), nameof(OtherPathLessonsTests),
        nameof(OldSaveTests), nameof(ContentServerTests), nameof(LargeFarmTests), nameof(ClanLifeTests),
        nameof(BroughtPresentTests), nameof(GreetingTests), nameof(OrderDrawingTests), nameof(HarbourBookTests),
        nameof(PageChangeTests), nameof(ClanWindowTests), nameof(PeoplePictureTests), nameof(IslandTests),
        nameof(CarelessPlayerTests), nameof(TidesTests), nameof(FirstIslandTests), nameof(GangwayTests), nameof(KilledTableTests),
        nameof(MapPictureTests), nameof(TouchPictureTests), nameof(CaveTests),
    ];

    /// <summary>
    /// OrderBy is stable, so collections with the same place keep the order in which they came.
    /// </summary>
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections) =>
        testCollections.OrderBy(collection => PlaceOf(ClassOf(collection)));

    /// <summary>
    /// The 29 listed names get 0 to 28, an unlisted class 29 and SharedTablesTests 30. IndexOf
    /// gives -1 for an unlisted name, which would sort to the front if it were used as it is.
    /// </summary>
    private static int PlaceOf(string name) => name == nameof(SharedTablesTests) ? Long.Count + 1
        : Long.IndexOf(name) is var place and >= 0 ? place
        : Long.Count;

    /// <summary>
    /// Cuts at the first colon, then keeps what follows the last dot: "Test collection for
    /// BrindleCove.Game.Tests.Live.SeasonTests" gives "SeasonTests". It has to equal a nameof,
    /// which has no namespace.
    /// </summary>
    private static string ClassOf(ITestCollection collection) => collection.DisplayName.Split(':')[0].Split('.')[^1];
}
