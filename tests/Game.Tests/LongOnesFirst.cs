using BrindleCove.Game.Tests.Buildings;
using BrindleCove.Game.Tests.Map.Moving;
using BrindleCove.Game.Tests.Map.Touch;
using BrindleCove.Game.Tests.Start;
using BrindleCove.Game.Tests.Story;
using BrindleCove.Game.Tests.Tutorial;
using Xunit.Abstractions;

[assembly: TestCollectionOrderer("BrindleCove.Game.Tests." + nameof(BrindleCove.Game.Tests.LongOnesFirst), "BrindleCove.Game.Tests")]

namespace BrindleCove.Game.Tests;

/// <summary>Classes run side by side. One that takes long and begins last would run alone at the end.</summary>
public sealed class LongOnesFirst : ITestCollectionOrderer
{
    /// <summary>The longest first.</summary>
    private static readonly List<string> Long =
    [
        nameof(UsualPathLessonsTests), nameof(OtherPathLessonsTests), nameof(CarelessPlayerTests), nameof(KillTests), nameof(MovingWorldTests),
        nameof(LargeFarmTests), nameof(KilledProcessTests), nameof(RestartTests), nameof(FirstIslandTests), nameof(OldSaveTests), nameof(DeliveryTests), nameof(OrderDrawingTests),
        nameof(GameStartTests), nameof(CutsceneTests),
    ];

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections) =>
        testCollections.OrderBy(collection => Long.IndexOf(collection.DisplayName.Split('.')[^1]) is var place and >= 0 ? place : Long.Count);
}
