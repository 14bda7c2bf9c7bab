/*
 * Tests each row of the WildLifeInfoCollection table on its own and yields a mistake for each
 * condition that fails, so one animal may be reported more than once. The name is held against
 * WildLifeTemplates, then come the speed and the way points, which depend on whether GoesRound
 * holds for that name.
 */
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Wildlife;

namespace BrindleCove.ContentTools.Checks.Islands;

/// <summary>Every animal is one that somebody has drawn, lives where it is seen, and has places to be at and a way to get there.</summary>
public sealed class AnimalRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content) =>
        content.Table<WildLifeInfoCollection>().WildlifeList.SelectMany(Check);

    private static IEnumerable<Mistake> Check(WildLifeInfo animal)
    {
        if (!WildLifeTemplates.Names.Contains(animal.AnimalName))
            yield return Wrong($"there is no animal \"{animal.AnimalName}\", only {string.Join(", ", WildLifeTemplates.Names)}.");
        else if (animal.MapIndex != MapTypeHelper.BaseMapIndex && WildLifeTemplates.NamesAtHome.Contains(animal.AnimalName))
            yield return Wrong($"\"{animal.AnimalName}\" is only ever seen on \"{MapTypeHelper.BaseMapIndex}\".");
        if (animal.Speed <= 0) yield return Wrong("its \"Speed\" must be above 0.");
        // Equal way points count once: a DragonShadow with the same place written twice has 1
        // place, not 2, and is reported below.
        var (goesRound, places) = (WildLifeTemplates.GoesRound(animal.AnimalName), animal.WayPoints.Distinct().Count());
        if (!goesRound && places > 0)
            yield return Wrong("leave out its \"WayPoints\". Giraffes keep to their meadow, and dolphins to the \"WaterSpawnAreas\".");
        if (goesRound && places == 0) yield return Wrong("its \"WayPoints\" need one place at least.");
        if (animal.AnimalName == WildLifeTemplates.DragonShadow && places == 1)
            yield return Wrong("its \"WayPoints\" need a second place. It is only seen on its way.");

        Mistake Wrong(string cure) => Mistake.InTable<WildLifeInfoCollection>($"AnimalId {animal.AnimalId}", cure);
    }
}
