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
    private static readonly HashSet<string> Long =
    [
        nameof(FirstIslandLessonsTests), nameof(KilledProcessTests), nameof(MovingWorldTests), nameof(CarelessPlayerTests), nameof(DeliveryTests),
        nameof(KillTests), nameof(FirstIslandTests), nameof(GameStartTests), nameof(LargeFarmTests), nameof(OrderDrawingTests), nameof(CutsceneTests),
    ];

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections) =>
        testCollections.OrderByDescending(collection => Long.Contains(collection.DisplayName.Split('.')[^1]));
}
